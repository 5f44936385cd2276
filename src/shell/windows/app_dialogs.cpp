#include "shell/windows/app_dialogs.h"

#include "engine/platform/platform.h"
#include "net/tcp_msger.h"
#include "shell/windows/loading_manager.h"

namespace PelmCmn {

void ShowQuitWindow(const std::string& content) {
  OpenPopUp<QuitWin>().RevealPanel(content);
  LoadingManager::instance().HideLoading();
}

void ShowNetErrWindow() {
  OpenPopUp<NetErrWin>().RevealPanel();
  LoadingManager::instance().CmdListClear();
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

void NetErrWin::RevealPanel() {
  LoadingManager::instance().HideLoading();
  Appear();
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
