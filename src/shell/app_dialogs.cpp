#include "shell/app_dialogs.h"

#include "engine/platform.h"
#include "net/tcp_msger.h"
#include "shell/loading_manager.h"
#include "shell/sound_manager.h"

namespace PelmCmn {

void ShowQuitWindow(const std::string& content) {
  auto* window = OpenPopUp<QuitWin>();
  if (!window) return;
  window->RevealPanel(content);
  LoadingManager::instance().HideLoading();
}

void ShowNetErrWindow() {
  auto* window = OpenPopUp<NetErrWin>();
  if (!window) return;
  window->RevealPanel();
  LoadingManager::instance().HideLoading();
  LoadingManager::instance().CmdListClear();
}

void ShowLevelUpWindow(uint32_t level) {
  auto* window = OpenPopUp<LevelUpWin>();
  if (!window) return;
  window->RevealPanel(level);
  LoadingManager::instance().HideLoading();
}

}  // namespace PelmCmn

void QuitWin::RevealPanel(const std::string& content) {
  pop_text->SetText(content);
  Appear();
}

void QuitWin::QuitGame() {
  DismissPanel();
  engine::Quit();
}

void NetErrWin::Reconnect() {
  DismissPanel();
  LoadingManager::instance().ShowLoading();
  TcpMsger::instance().BeginConnectServer();
}

void NetErrWin::QuitGame() {
  DismissPanel();
  engine::Quit();
}

void LevelUpWin::Created() { font_position->object().Hide(); }

void LevelUpWin::RevealPanel(uint32_t level) {
  PelmCmn::SendMessage("PopWindow/PromptWin", "UnRevealPanel");
  SoundManager::PlayPlayerLevelupMusic();
  pop_title->SetText("Level " + std::to_string(level));
  Appear();
  Stop("CloseCountdown");
  Run("CloseCountdown", CloseCountdown());
}

void LevelUpWin::PlayFontAnim() {
  font_position->object().Show();
  font_position->PlayForward();
}

Routine LevelUpWin::CloseCountdown() {
  co_await Wait(2);
  DismissPanel();
}
