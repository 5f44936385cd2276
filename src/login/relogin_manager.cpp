#include "login/relogin_manager.h"

#include "config/tips.h"
#include "login/account/account.h"
#include "login/selected_server.h"
#include "net/tcp_msger.h"
#include "shell/windows/app_dialogs.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "social/chat/chat_manager.h"

void ReLoginManager::StartLogin() {
  constexpr int32_t kTimeout = 3000;  // milliseconds
  auto& loading = LoadingManager::instance();
  // Only on the first attempt: after that, the veil is up for the login, not for a request.
  if (!result_unknown_)
    result_unknown_ = ChatManager::instance().MayHaveLostLine() || loading.awaits_wish();
  loading.ShowLoading();
  TcpMsger::instance().ConnectCaafs(CommonData::select_server.ServerPort, kTimeout);
}

void ReLoginManager::Update() {
  if (std::exchange(TcpMsger::instance().enable_login, false)) SendLogin();
}

void ReLoginManager::LoginRefused(int32_t tip) {
  if (tip == 0) return PelmCmn::ShowNetErrWindow();
  if ((tip == MB_TEXT::NO_ACCOUNT || tip == MB_TEXT::PASS_WRONG) && TryChangedAccount())
    return StartLogin();
  PelmCmn::ShowWarnWindowCallback(PelmCmn::GetWarnErrTipFromMB(tip), PelmCmn::ShowNetErrWindow);
}

void ReLoginManager::LoggedIn() {
  if (std::exchange(result_unknown_, {}).value_or(false)) WarnWithTip(MB_TEXT::NET_REQ_TIMEOUT);
}
