// How far the player has come on the scale of VIP levels, and what each level allows.
#pragma once
#include "config/tables/player_tables.h"
#include "shell/windows/shortcuts.h"
#include "shell/windows/window.h"

class VIPInfoWin : public Window {
 public:
  static constexpr const char* kPath = kVipPath;
  static VIPInfoWin& OpenWindow();
  void Created() override;
  void InitialData();
  void Refresh() override { InitialData(); }
  void ChangePanel() { InitialData(); }
  void UprageVIP() { OpenRechargeWin(); }
  static float CalculateVIP();  // a tenth for each level, fractions of a level included

  Field<CheckBox> vip_tab, desc_tab;
  Field<List> vip_level_obj, vip_desc_obj;
  Field<Object> vip_now_exp;
  Field<Sprite> level_icon;
  Field<Label> level_label, next_level_label, continuous_login_label, next_login_exp_label;
  Field<Slider> vip_exp_slider;
  BOOST_DESCRIBE_CLASS(VIPInfoWin, (Window),
                       (InitialData, ChangePanel, UprageVIP, vip_tab, desc_tab, vip_level_obj,
                        vip_desc_obj, vip_now_exp, level_icon, level_label, next_level_label,
                        continuous_login_label, next_login_exp_label, vip_exp_slider),
                       (), ())

 private:
  void ShowProgress();
};

// The rights of one level. Each has a label "..._label", and most a mark "..._up".
class VIPDescItem : public Component {
 public:
  void InitialData(const VipRightInfo& vip_info);

  Field<Label> vip_label;
  Field<Object> own_mark;
  BOOST_DESCRIBE_CLASS(VIPDescItem, (), (vip_label, own_mark), (), ())
};
