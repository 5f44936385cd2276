// The line that announces a reward. It waits above the main screen and slides in over all windows.
#pragma once
#include "shell/engine_names.h"

class RewardPromptWin : public Component {
 public:
  void Created() override;
  void ShowRewardWin(const std::string& reward_str, bool auto_close);
  void SlideOut() { position_tween->PlayBackward(); }

  Field<Tween> position_tween;
  Field<Label> pop_text;
  Field<Object> close_area;  // a tap here removes a line that stays
  BOOST_DESCRIBE_CLASS(RewardPromptWin, (), (SlideOut, position_tween, pop_text, close_area), (),
                       ())

 private:
  Routine CloseCountdown();
};
