// Buying diamonds: the billing service sells a pack, the server hears its receipt, and only the
// server's push credits it. Until then the service owns the purchase, and each login reports it.
#pragma once
#include <string>

#include "net/bytes.h"
#include "shell/manager.h"

class RechargeManager : public Manager<RechargeManager> {
 public:
  void Created() override;  // listens to the billing service
  void StartBilling();      // after a login

  static void AwaitCredit();                 // the veil, for longer than other replies may take
  void PurchaseProduct(uint32_t ProductID);  // the pack of so many diamonds

  static void CheckReceipt(const std::string& receipt);
  static void CheckNewReceipt(const std::string& receipt);  // given
  void PurchaseSuccess(Body body);
  static void RechargeOKConfirm();
  void RequestProductData() {}  // given

  bool can_purchase = false;  // the service has answered
  bool request_data = false;  // an iPhone's player asked before that

  BOOST_DESCRIBE_CLASS(RechargeManager, (), (), (), ())
};
