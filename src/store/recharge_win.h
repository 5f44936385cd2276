// The store for diamonds. It fills itself, so any window may open it by its path.
#pragma once
#include "config/tables/store_tables.h"
#include "shell/windows/shortcuts.h"
#include "shell/windows/window.h"

class RechargePackageItem : public Component {
 public:
  void InitialData(const RechargeDiamond& data);
  void BuyDiamond() { StartRecharge(now_diamond_package); }
  static void StartRecharge(const RechargeDiamond& recharge_info);

  Field<Sprite> diamond_num_icon;
  Field<Label> num_label, discount_label, price_label, vip_point_label;
  BOOST_DESCRIBE_CLASS(RechargePackageItem, (),
                       (BuyDiamond, diamond_num_icon, num_label, discount_label, price_label,
                        vip_point_label),
                       (), ())

 private:
  RechargeDiamond now_diamond_package;
};

class RechargeWinApple : public Window {
 public:
  static constexpr const char* kPath = kStorePath;
  static RechargeWinApple& OpenWindow() { return ::OpenWindow<RechargeWinApple>(); }
  void Created() override { InitialData(); }
  void InitialData();
  void Refresh() override { ShowDiamonds(); }
  void OpenVipExplainWin();

  Field<List> package_root;
  Field<RechargePackageItem> best_recharge_item;
  Field<Label> diamond_label, money_label;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(RechargeWinApple, (Window),
                       (InitialData, OpenVipExplainWin, package_root, best_recharge_item,
                        diamond_label, money_label, empty_label),
                       (), ())

 private:
  void ShowDiamonds();
};

// The window of another store. It sells nothing, and nothing opens it.
class RechargeWin91 : public Component {
 public:
  void RevealPanel() { engine::TweenOf(object(), Tween::Kind::kPosition).PlayForward(); }
  void DismissPanel() { object().Destroy(); }
  void StartRecharge() {}
  void OpenVipExplainWin();

  BOOST_DESCRIBE_CLASS(RechargeWin91, (),
                       (RevealPanel, DismissPanel, StartRecharge, OpenVipExplainWin), (), ())
};
