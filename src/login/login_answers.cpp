#include "login/login_answers.h"

#include "config/tips.h"
#include "engine/platform/settings.h"
#include "login/account/account.h"
#include "login/login_manager.h"
#include "login/relogin_manager.h"
#include "login/selected_server.h"
#include "net/codec.h"
#include "net/text.h"
#include "player/player_record.h"
#include "protocol/login.h"
#include "shell/scene/scene_hooks.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

namespace {

using namespace MB_TEXT;

bool InGame() { return engine::Find("SceneManager") != nullptr; }

void EnterGame(const TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T& result) {
  LoadingManager::instance().HideLoading();
  CommonData::player_online_info.AccountPass = DataConvert::BytesToStr(result.szPass8);
  SaveAccount();
  engine::settings::SetText("ServerName", CommonData::select_server.ServerName);
  CommonData::AccountBandMac = DataConvert::BytesToStr(result.szDeviceID4);
  if (Object* connection = engine::Find("TcpManager")) connection->Keep();
  engine::ReplaceScene("mainscene");
}

void ResumeGame() {
  LoadingManager::instance().HideLoading();
  scene_hooks.LoggedInAgain();
}

// `tip` says why, or is 0. In the middle of the game, the player is asked how to go on, as there is
// no other way back in.
void RefuseLogin(int32_t tip) {
  InGame() ? engine::FindFirst<ReLoginManager>()->LoginRefused(tip) : WarnWithTip(tip);
}

void LoginResult(const TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T& result) {
  using Result = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T;
  auto* const login = engine::FindFirst<LoginManager>();  // null in the middle of the game
  switch (result.nRst2) {
    case Result::TTY_LOGIN_RST_SUCCEED:
      CommonData::player_online_info.AccountName = DataConvert::BytesToStr(result.szAccount6);
      return InGame() ? ResumeGame() : EnterGame(result);
    case Result::TTY_LOGIN_RST_BADACCOUNT:
      return RefuseLogin(NO_ACCOUNT);
    case Result::TTY_LOGIN_RST_BADPASS:
      return RefuseLogin(PASS_WRONG);
    case Result::TTY_LOGIN_RST_ALREADYINTHIS:
    case Result::TTY_LOGIN_RST_ALREADYINOTHER:
      return RefuseLogin(PLAYER_ALREADY_ONLINE);
    case Result::TTY_LOGIN_RST_NOCHAR:
      return login ? login->ShowCreateCharPanel() : RefuseLogin(0);
    case Result::TTY_LOGIN_RST_GROUP_ERR:
      return login ? login->EnterCorrectServer(result.nRealGroupID9) : RefuseLogin(0);
    default:
      return RefuseLogin(LOGIN_ERR);
  }
}

void CreateCharResult(const TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T& result) {
  using Result = TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T;
  switch (result.nRst2) {
    case Result::TTY_CHAR_CREATE_RST_OK:
      return;  // the login result follows
    case Result::TTY_CHAR_CREATE_RST_NAMEDUP:
    case Result::TTY_CHAR_CREATE_RST_ALREADYEXISTCHAR:
      return PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(CHAR_NAME_DUPLICATE));
    case Result::TTY_CHAR_CREATE_RST_WORLD_FULL:
    case Result::TTY_CHAR_CREATE_RST_POSITION_DUP:
      return PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(SERVER_IS_FULL));
    case Result::TTY_CHAR_CREATE_RST_NAME_INVALID:
      return PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(BAD_CHAR));
    default:
      return WarnWithTip(CREATE_CHAR_ERR);
  }
}

void CreateAccountResult(const TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T& result) {
  using Result = TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T;
  switch (result.nRst2) {
    case Result::TTY_ACCOUNT_CREATE_RST_OK:
      CommonData::player_online_info.AccountName = DataConvert::BytesToStr(result.szAccount4);
      SaveAccount();
      if (auto* login = engine::FindFirst<LoginManager>()) login->ShowCreateCharPanel();
      return;
    case Result::TTY_ACCOUNT_CREATE_RST_DUP:
      return WarnWithTip(ACCOUNT_NAME_EXISTS);
    case Result::TTY_ACCOUNT_CREATE_RST_DEVICE_ID_EXISTS_IN_OTHER_GROUP:
      return WarnWithTip(HAVE_ACCOUNT_IN_GAME);
    default:
      return WarnWithTip(CREATE_ACCOUNT_ERR);
  }
}

}  // namespace

void TakeLoginAnswer(Body answer) {
  switch (answer[0]) {
    case TTY_LPGAMEPLAY_CLIENT_LOGIN_RST:
      return LoginResult(DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T>(answer));
    case TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST:
      return CreateCharResult(
          DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T>(answer));
    case TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST:
      LoadingManager::instance().HideLoading();
      return CreateAccountResult(
          DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T>(answer));
  }
}
