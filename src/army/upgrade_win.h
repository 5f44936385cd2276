// Upgrades troops that the player has to the next better kind. The window closes when the server
// has accepted the order.
#pragma once
#include "army/mech_manager.h"
#include "army/troop_order.h"
#include "shell/windows/window.h"

class UpgradeWin : public Window {
 public:
  void InitialData(uint32_t type, uint32_t level);
  void Refresh() override { troop_order->Refresh(GetPrice(), ShowTroops()); }

  Field<Sprite> from_icon, to_icon;
  Field<Label> from_label, to_label, have_num, next_have_num;
  Field<TroopOrder> troop_order;
  Field<Button> upgrade_btn;
  BOOST_DESCRIBE_CLASS(UpgradeWin, (Window),
                       (from_icon, to_icon, from_label, to_label, have_num, next_have_num,
                        troop_order, upgrade_btn),
                       (), ())

 protected:
  virtual uint32_t NextLevel() const = 0;
  virtual TroopPrice GetPrice() const = 0;

  virtual uint32_t ShowTroops();  // returns how many can be upgraded

  uint32_t now_type = 0, now_level = 0;
};

class UpgradeSoldierWin : public UpgradeWin {
 public:
  static constexpr const char* kPath = "Army/UpgradeSoldierWin";
  void UpgradeSoldier();
  void InstantUpgradeSoldier();

  Field<Button> instant_btn;
  BOOST_DESCRIBE_CLASS(UpgradeSoldierWin, (UpgradeWin),
                       (UpgradeSoldier, InstantUpgradeSoldier, instant_btn), (), ())

 private:
  uint32_t ShowTroops() override;
  uint32_t NextLevel() const override { return now_level + 1; }
  TroopPrice GetPrice() const override {
    return SoldierUpgradePrice(now_type, now_level, NextLevel());
  }
};

class UpgradeMechWin : public UpgradeWin {
 public:
  static constexpr const char* kPath = "Mech/UpgradeMechWin";
  void UpgradeMech();
  BOOST_DESCRIBE_CLASS(UpgradeMechWin, (UpgradeWin), (UpgradeMech), (), ())

 private:
  uint32_t NextLevel() const override { return now_level + MechManager::kLevelStep; }
  TroopPrice GetPrice() const override {
    return MechUpgradePrice(now_type, now_level, NextLevel());
  }
};
