#include "shell/windows/banners.h"

#include "shell/scene/sound_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

static constexpr double kLevelSeconds = 2, kBattleSeconds = 1.5;

namespace PelmCmn {

void ShowLevelUpWindow(uint32_t level) {
  OpenPopUp<LevelUpWin>().RevealPanel(level);
  LoadingManager::instance().HideLoading();
}

void ShowBattleResultWin(bool result) {
  if (Object* banner = GetObjFromPrefab(result ? YouWonWin::kPath : YouLostWin::kPath))
    banner->Call("RevealPanel");
}

}  // namespace PelmCmn

void Banner::AppearFor(double seconds) {
  Appear();
  Stop("CloseCountdown");
  Run("CloseCountdown", CloseCountdown(seconds));
}

Routine Banner::CloseCountdown(double seconds) {
  co_await Wait(seconds);
  DismissPanel();
}

void LevelUpWin::Created() { font_position->object().Hide(); }

void LevelUpWin::RevealPanel(uint32_t level) {
  Dismiss<PromptWin>();
  SoundManager::PlayPlayerLevelupMusic();
  pop_title->SetText("Level " + std::to_string(level));
  AppearFor(kLevelSeconds);
}

void LevelUpWin::PlayFontAnim() {
  font_position->object().Show();
  font_position->PlayForward();
}

void YouWonWin::RevealPanel() {
  SoundManager::PlayPlayerLevelupMusic();
  AppearFor(kBattleSeconds);
}

void YouLostWin::RevealPanel() { AppearFor(kBattleSeconds); }
