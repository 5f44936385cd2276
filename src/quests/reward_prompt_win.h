#pragma once

#include "shell/engine_names.h"

// The line that tells of a reward. It waits above the main screen and slides in over all windows.
class RewardPromptWin : public Component {
 public:
  void Created() override;
  void ShowRewardWin(const std::string& reward_str, bool auto_close);

  Field<Tween> position_tween;
  Field<Label> pop_text;
  BOOST_DESCRIBE_CLASS(RewardPromptWin, (), (position_tween, pop_text), (), ())

 private:
  Routine CloseCountdown();
};
