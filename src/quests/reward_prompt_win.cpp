#include "quests/reward_prompt_win.h"

void RewardPromptWin::Created() {
  position_tween->on_end = [](Tween& slide) { slide.object().Show(slide.forward()); };
}

void RewardPromptWin::ShowRewardWin(const std::string& reward_str, bool auto_close) {
  pop_text->SetText(reward_str);
  position_tween->object().Show();
  position_tween->PlayForward();
  close_area->Show(!auto_close);
  if (!auto_close) return;
  Stop("CloseCountdown");
  Run("CloseCountdown", CloseCountdown());
}

Routine RewardPromptWin::CloseCountdown() {
  co_await Wait(1.5);
  SlideOut();
}
