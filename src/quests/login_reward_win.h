// The login calendar: a line for each day, with its rewards.
#pragma once
#include "shell/windows/window.h"

struct LoginReward {
  uint32_t ExcelId = 0, Num = 0;  // both 0 for diamonds
};

class LoginRewardWin : public Window {
 public:
  static constexpr const char* kPath = "VIP/LoginRewardWin";
  enum Claim : uint32_t { kClaimed = 0, kWaiting = 1, kAhead = 2 };

  static LoginRewardWin& OpenWindow();
  static Claim CheckClaim(int32_t day);
  void InitialReward();
  void Refresh() override { InitialReward(); }
  void Start() override;
  void DismissPanel() override;

  Field<Scroll> days_panel;
  Field<List> RewardGrid;
  BOOST_DESCRIBE_CLASS(LoginRewardWin, (Window), (days_panel, RewardGrid), (), ())
};

class LoginRewardLine : public Component {
 public:
  void InitialData(uint32_t vip, uint32_t day, LoginRewardWin::Claim claim);
  void ClaimReward();

  Field<Label> vip_label, day_label;
  Field<Button> claim_btn;
  Field<Object> claimed_obj;
  Field<List> Reward;
  BOOST_DESCRIBE_CLASS(LoginRewardLine, (),
                       (ClaimReward, vip_label, day_label, claim_btn, claimed_obj, Reward), (), ())

 private:
  uint32_t reward_index = 0;
};

class LoginRewardItem : public Component {
 public:
  void InitialData(const LoginReward& data);
  void InitialGemData(uint32_t gem);
  void OpenItenInfoWin();

  Field<Sprite> item_icon;
  Field<Label> item_num;
  BOOST_DESCRIBE_CLASS(LoginRewardItem, (), (OpenItenInfoWin, item_icon, item_num), (), ())

 private:
  LoginReward now_item_data;
};
