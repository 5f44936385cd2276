#include "store/api_base.h"

#include <random>

#include "config/numbers.h"
#include "config/tips.h"
#include "engine/platform/log.h"
#include "engine/platform/platform.h"
#include "engine/platform/trace.h"
#include "login/account/account.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "protocol/store.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "store/recharge_manager.h"

namespace {

int32_t NoNativeSide(const char* function) {
  engine::Trace(FormatText("null func: {0}", function));
  return 0;
}

// Splits a text at its first space. Without a space there is no second part.
std::pair<std::string, std::optional<std::string>> FirstWord(const std::string& text) {
  const size_t space = text.find(' ');
  if (space == std::string::npos) return {text, std::nullopt};
  return {text.substr(0, space), text.substr(space + 1)};
}

}  // namespace

int32_t APIBase::do_init(const std::string&, const std::string&) { return NoNativeSide("do_init"); }
int32_t APIBase::do_cmd(const std::string&, const std::string&) { return NoNativeSide("do_cmd"); }
int32_t APIBase::do_setcallback(const std::string&, const std::string&) {
  return NoNativeSide("do_setcallback");
}

// Keeps only the first bridge, even if the login scene is loaded again.
void APIBase::Created() {
  const Component* const first = engine::FindComponent(typeid(*this));
  !first || first == this ? object().Keep() : object().Destroy();
}

void APIBase::Start() {
  if (engine::RunsOn() == engine::Device::kIphone) {
    do_init(object().name(), "CallbackFromPlugin");
    engine::Trace("**** do_init in device ...");
  }
  StartAlerts();
}

// `rest` may hold an account, a credential or a device id. Each is enough to log in as the player,
// so these are never logged.
void APIBase::CallbackFromPlugin(const std::string& str) {
  const auto [keyword, rest] = FirstWord(str);
  if (keyword == "prompt") return;
  if (keyword == "Login_OK") {
    TakeLogin(rest.value_or(""));
  } else if (keyword == "Login_Canceled") {
    m_bLogin = false;
  } else if (keyword == "Logout_OK") {
    m_bLogin = false;
    if (engine::Find("SceneManager")) StartLogin();
  } else if (keyword == "buy_err") {
    engine::Log(FormatText("IAP err:{0}", rest.value_or("")));
    LoadingManager::instance().HideLoading();
  } else if (keyword == "buy_rst") {
    if (rest) SendIAPReceipt(*rest);
  } else if (keyword == "uuid") {
    if (!rest) return;
    engine::Trace("**** apibase->UUID");
    CommonData::NowOpenUDID = *rest == "null" ? "" : *rest;
    PelmCmn::SendMessage("LoginManager", "LoginWithMac");
  } else {
    engine::Log(FormatText("unknown rst:{0}", keyword));
  }
}

// `account` is a name, a word that means nothing here, and a password, which may contain spaces.
void APIBase::TakeLogin(const std::string& account) {
  const auto [name, behind] = FirstWord(account);
  const auto password = FirstWord(behind.value_or("")).second;
  if (!password) return;
  m_bLogin = true;
  CommonData::player_online_info.AccountName = name;
  CommonData::player_online_info.AccountPass = *password;
  PelmCmn::SendMessage("LoginManager", "StartLogin");
}

std::string APIBase::getGUID() {
  std::random_device chance;
  std::string guid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
  for (char& digit : guid)
    if (digit == 'x') digit = "0123456789abcdef"[chance() % 16];
  return guid;
}

void APIBase::SendIAPReceipt(const std::string& receipt) { RechargeManager::CheckReceipt(receipt); }

void APIBase::OpenChargeMoneyWin(int32_t DiamondNum) {
  recharge_diamond_num = DiamondNum;
  Send(CTS_GAMECMD_GET_PAY_SERIAL_T{});
}

void APIBase::cbGetPaySerial(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_PAY_SERIAL_T>(body);
  if (reply.nRst1 != 0) return;
  const Body serial = reply.szPaySerial3;
  do_cmd("buy",
         FormatText("{0} {1} ", recharge_diamond_num, CommonData::player_online_info.AccountID)
             .append(serial.begin(), serial.end()));
}

void APIBase::cbRechargeDiamond(Body body) {
  const auto credit = DataConvert::ByteToStruct<STC_GAMECMD_RECHARGE_DIAMOND_T>(body);
  CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  AddSaturated(player.Diamond, uint64_t{credit.nAddedDiamond2} + credit.nGiftDiamond3);
  AddSaturated(player.TotalDiamond, credit.nAddedDiamond2);
  player.Vip = credit.nVip4;
  AddSaturated(player.VipPoint, credit.nAddedVipPoint5);
  PlayerInfoManager::instance().RefreshPlayerDataUI();
  PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(MB_TEXT::RECHARGE_SUCCESS, credit.nAddedDiamond2,
                                             credit.nGiftDiamond3, credit.nAddedVipPoint5));
}
