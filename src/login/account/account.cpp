#include "login/account/account.h"

#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/platform/settings.h"
#include "login/account/credential_store.h"
#include "login/account/modify_pass_win.h"
#include "login/account/register_account_win.h"
#include "net/md5.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "protocol/login.h"
#include "shell/windows/notices.h"
#include "shell/windows/window.h"

namespace {

// The login that the player has asked to change to; without a name if there is none. While
// `is_trying_change`, the player's record has it, and these hold the former login.
std::string& asked_name = PerLogin<std::string>();
std::string& asked_credential = PerLogin<std::string>();
bool& is_trying_change = PerLogin<bool>();

void AskForChange(uint32_t number, const std::string& name, const std::string& password,
                  const std::string& old) {
  asked_name = name;
  asked_credential = PasswordCredential(password);
  CTS_GAMECMD_REGISTER_ACCOUNT_T request{.nGameCmd2 = number, .szAccount4 = name};
  DataConvert::SetArray(request.nPassLen5, request.szPass6, asked_credential);
  DataConvert::SetArray(request.nOldPassLen7, request.szOldPass8, old);
  Request(request);
}

}  // namespace

std::string PasswordCredential(const std::string& password) {
  return MD5::CalcMD5String(DataConvert::StrToBytes(password));
}

bool HasPassword(const std::string& account) { return account.find('@') != account.npos; }

void SendLogin() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  TTY_CLIENT_LPGAMEPLAY_LOGIN_T login{.szAccount3 = player.AccountName,
                                      .nAppID5 = static_cast<uint32_t>(CommonMB::tables.AppID),
                                      .szDeviceID7 = CommonData::NowOpenUDID};
  DataConvert::SetArray(login.nPassLen8, login.szPass9, player.AccountPass);
  Send(login);
}

void SaveAccount() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  engine::settings::SetText("AccountName", player.AccountName);
  CredentialStore::Save(player.AccountPass);
}

void BindMail(const std::string& mail, const std::string& password, uint32_t number) {
  AskForChange(number, mail, password, "");
}

void ChangePassword(const std::string& password, const std::string& old_password, uint32_t number) {
  AskForChange(number, CommonData::player_online_info.AccountName, password,
               PasswordCredential(old_password));
}

void RegisterAccountRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_REGISTER_ACCOUNT_T>(body).nRst1 == 0) AccountChanged();
}

bool TryChangedAccount() {
  if (asked_name.empty()) return false;
  CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  player.AccountName.swap(asked_name);
  player.AccountPass.swap(asked_credential);
  return is_trying_change = !is_trying_change;
}

void AccountAccepted() {
  const std::string former = std::exchange(asked_name, "");
  if (!std::exchange(is_trying_change, false)) return;
  SaveAccount();
  const bool bound = CommonData::player_online_info.AccountName != former;
  bound ? Dismiss<RegisterAccountWin>() : Dismiss<ModifyPassWin>();
  WarnWithTip(bound ? MB_TEXT::REGISTER_MAIL_ACCOUNT_OK : MB_TEXT::MODIFY_PASS_OK);
}

void AccountChanged() {
  if (asked_name.empty()) return;
  CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  player.BindMail = 1;
  player.AccountName = std::exchange(asked_name, "");
  player.AccountPass = asked_credential;
  SaveAccount();
}
