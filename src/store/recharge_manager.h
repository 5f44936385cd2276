// Buying diamonds: the billing service sells a pack, the server gets the receipt, and only the
// server's push credits it. Until then the service keeps the purchase, and each login reports it.
#pragma once
#include <string>

#include "net/bytes.h"
#include "shell/manager.h"

class RechargeManager : public Manager<RechargeManager> {
 public:
  void Created() override;  // listens to the billing service
  void StartBilling();      // after a login

  static void AwaitCredit();                 // shows the veil, with a longer timeout than usual
  void PurchaseProduct(uint32_t ProductID);  // `ProductID`: the pack's number of diamonds

  static void CheckReceipt(const std::string& receipt);
  static void CheckNewReceipt(const std::string& receipt);  // given
  void PurchaseSuccess(Body body);
  static void RechargeOKConfirm();
  void RequestProductData() {}  // given

  bool can_purchase = false;  // the billing service has answered
  bool request_data = false;  // on an iPhone, the player tried to buy before the service answered

  BOOST_DESCRIBE_CLASS(RechargeManager, (), (), (), ())
};
