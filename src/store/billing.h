// Stands in for a phone's billing service, with the game's own server only. It takes no money: a
// purchase is a question to the player, and a receipt that stays on the disk until it is consumed.
#pragma once
#include <string>
#include <vector>

#include "net/hooks.h"
#include "shell/manager.h"
#include "shell/windows/pop_up.h"

class Billing : public Manager<Billing> {
 public:
  struct Purchase {
    std::string order{}, product{}, package{}, token{};
    std::string Receipt() const;
  };
  enum Response { kCancelled = 1, kUnavailable = 3, kError = 6 };

  void Connect();
  void QueryInventory(const std::vector<std::string>& products);
  // A product that is still owned is not sold again: `on_purchase` gets the earlier purchase.
  void Buy(const std::string& product);
  void Consume(const std::string& product);

  void Answer(const std::string& product, bool agreed);  // called by BillingWin

  Hook<void()> on_supported;
  Hook<void(const std::string&error)> on_not_supported, on_inventory_failed, on_consume_failed;
  Hook<void(const std::vector<Purchase>& owned)> on_inventory;
  Hook<void(const Purchase&)> on_purchase;
  Hook<void(const std::string& error, Response)> on_purchase_failed;

  BOOST_DESCRIBE_CLASS(Billing, (), (), (), ())
};

class BillingWin : public PopUp {
 public:
  static constexpr const char* kPath = "RechargeWin/BillingWin";
  void RevealPanel(const std::string& product);
  void Agree() { Close(true); }
  void Cancel() { Close(false); }

  Field<Sprite> pack_icon;
  Field<Label> pack_label;
  BOOST_DESCRIBE_CLASS(BillingWin, (PopUp), (Agree, Cancel, pack_icon, pack_label), (), ())

 private:
  void Close(bool agreed);
  std::string product_;
};
