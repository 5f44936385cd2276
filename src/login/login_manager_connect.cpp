#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/platform/platform.h"
#include "engine/platform/settings.h"
#include "login/account/account.h"
#include "login/account/credential_store.h"
#include "login/login_manager.h"
#include "login/sliding_panel.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "protocol/login.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

void LoginManager::Connect(func then) {
  LoadingManager::instance().ShowLoading();
  ConnectOKCallBack = then;
  sent_on = false;
  TcpMsger::instance().BeginConnectServer();
}

void LoginManager::StartLogin() {
  // Use the saved name, not one that was typed but never logged in.
  std::string& account = CommonData::player_online_info.AccountName;
  account = engine::settings::Text("AccountName");
  switch (engine::RunsOn()) {
    case engine::Device::kDevelopment:
      if (account.empty()) return CreateAccount();
      break;
    case engine::Device::kAndroid:
    case engine::Device::kIphone:
      if (account.empty()) return CreateAccountWithUDID();
      break;
    case engine::Device::kOther:
      return;
  }
  inner_account_btn->Show();  // another way in, if the saved login is refused
  Connect(&LoginManager::StartLoginCallBack);
}

void LoginManager::StartLoginCallBack() {
  CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  player.AccountPass = CredentialStore::Load();
  if (player.AccountPass.empty() && HasPassword(player.AccountName)) {
    // The password was not saved, or is in a keyring that stays locked.
    LoadingManager::instance().HideLoading();
    account_input_name->SetText(player.AccountName);
    ShowAccountPanel();
    account_panel->on_end = [this](Tween&) { account_input_pass->Offer(); };
    return;
  }
  // An account without a password can log in even if the keyring was lost.
  if (player.AccountPass.empty()) player.AccountPass = PasswordCredential("");
  SendLogin();
}

void LoginManager::ShowAccountPanel() { SlideIn(*account_panel); }
void LoginManager::DismissAccountPanel() { SlideOut(*account_panel); }

void LoginManager::InputLogin() {
  const std::string account = account_input_name->text();
  if (account.empty()) {
    return WarnWithTip(MB_TEXT::ACCOUNT_EMPUTY);
  }
  CommonData::player_online_info.AccountName = account;
  CommonData::player_online_info.AccountPass = PasswordCredential(account_input_pass->text());
  Connect(&LoginManager::InputLoginCallBack);
}

void LoginManager::InputLoginCallBack() { SendLogin(); }

void LoginManager::StartLoginUDIDCallBack() {
  if (!CommonData::NowOpenUDID.empty()) {
    return Send(TTY_CLIENT_LPGAMEPLAY_LOGIN_BY_DEVICEID_T{
        .szDeviceID3 = CommonData::NowOpenUDID,
        .nAppID5 = static_cast<uint32_t>(CommonMB::tables.AppID)});
  }
  CommonData::player_online_info.AccountName.empty() ? CreateAccount() : StartLogin();
}

void LoginManager::SendAndroidID(const std::string& android_id, uint8_t type) {
  CTS_GAMECMD_UPDATE_ANDROID_ID_T request{.nType3 = type};
  DataConvert::SetArray(request.nAndroidIDLen4, request.AndroidID5, android_id);
  Send(request);
}
