#include "net/logic_deal.h"

#include "net/codec.h"
#include "net/game_logic.h"
#include "net/hooks.h"
#include "net/text.h"
#include "protocol/login.h"
#include "protocol/tip_numbers.h"

namespace LogicDeal {

namespace {

using namespace MB_TEXT;

void EnterGame(const TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T& result) {
  net_hooks.HideLoading();
  net_hooks.SetAccountPass(DataConvert::BytesToStr(result.szPass8));
  net_hooks.SaveAccount();
  net_hooks.SaveServerName();
  net_hooks.SetAccountBandMac(DataConvert::BytesToStr(result.szDeviceID4));
  net_hooks.KeepObject("TcpManager");
  net_hooks.LoadScene("mainscene");
}

void ResumeGame() {
  net_hooks.HideLoading();
  net_hooks.LoggedInAgain();
}

bool InGame() { return net_hooks.ObjectExists("SceneManager"); }

// `tip` says why, or is 0. In the middle of the game, the player is asked how to go on, as there is
// no other way back in.
void RefuseLogin(uint32_t tip) {
  if (InGame()) return net_hooks.SendMessage("ReLoginManager", "LoginRefused", tip);
  net_hooks.ShowWarnWindow(static_cast<int32_t>(tip), false);
}

void LoginResult(const TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T& result) {
  using Result = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T;
  switch (result.nRst2) {
    case Result::TTY_LOGIN_RST_SUCCEED:
      net_hooks.SetAccountName(DataConvert::BytesToStr(result.szAccount6));
      return InGame() ? ResumeGame() : EnterGame(result);
    case Result::TTY_LOGIN_RST_BADACCOUNT:
      return RefuseLogin(NO_ACCOUNT);
    case Result::TTY_LOGIN_RST_BADPASS:
      return RefuseLogin(PASS_WRONG);
    case Result::TTY_LOGIN_RST_ALREADYINTHIS:
    case Result::TTY_LOGIN_RST_ALREADYINOTHER:
      return RefuseLogin(PLAYER_ALREADY_ONLINE);
    case Result::TTY_LOGIN_RST_NOCHAR:
      if (InGame()) return RefuseLogin(0);
      return net_hooks.SendMessage("LoginManager", "ShowCreateCharPanel", {});
    case Result::TTY_LOGIN_RST_GROUP_ERR:
      if (InGame()) return RefuseLogin(0);
      return net_hooks.SendMessage("LoginManager", "EnterCorrectServer", result.nRealGroupID9);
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
      return net_hooks.ShowWarnWindow(CHAR_NAME_DUPLICATE, true);
    case Result::TTY_CHAR_CREATE_RST_WORLD_FULL:
    case Result::TTY_CHAR_CREATE_RST_POSITION_DUP:
      return net_hooks.ShowWarnWindow(SERVER_IS_FULL, true);
    case Result::TTY_CHAR_CREATE_RST_NAME_INVALID:
      return net_hooks.ShowWarnWindow(BAD_CHAR, true);
    default:
      return net_hooks.ShowWarnWindow(CREATE_CHAR_ERR, false);
  }
}

void CreateAccountResult(const TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T& result) {
  using Result = TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T;
  switch (result.nRst2) {
    case Result::TTY_ACCOUNT_CREATE_RST_OK:
      net_hooks.SetAccountName(DataConvert::BytesToStr(result.szAccount4));
      net_hooks.SaveAccount();
      return net_hooks.SendMessage("LoginManager", "ShowCreateCharPanel", {});
    case Result::TTY_ACCOUNT_CREATE_RST_DUP:
      return net_hooks.ShowWarnWindow(ACCOUNT_NAME_EXISTS, false);
    case Result::TTY_ACCOUNT_CREATE_RST_DEVICE_ID_EXISTS_IN_OTHER_GROUP:
      return net_hooks.ShowWarnWindow(HAVE_ACCOUNT_IN_GAME, false);
    default:
      return net_hooks.ShowWarnWindow(CREATE_ACCOUNT_ERR, false);
  }
}

}  // namespace

void DealCmdIn_Logic(Body data) {
  if (intercept) data = intercept(data);
  switch (data.empty() ? 0 : data[0]) {
    case TTY_LPGAMEPLAY_CLIENT_LOGIN_RST:
      return LoginResult(DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T>(data));
    case TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST:
      return CreateCharResult(
          DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T>(data));
    case TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST:
      net_hooks.HideLoading();
      return CreateAccountResult(
          DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T>(data));
    case TTY_LPGAMEPLAY_CLIENT_GAME_CMD:
      return GameLogicMsg::DealCmdIn(data);
  }
}

}  // namespace LogicDeal
