#include "config/build_variant.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/platform/credentials.h"
#include "engine/platform/platform.h"
#include "login/account/account.h"
#include "login/account/new_password.h"
#include "login/login_manager.h"
#include "login/settings/term_win.h"
#include "login/sliding_panel.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/login.h"
#include "shell/format/input_rules.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

namespace {

void SendNewAccount(const std::string& name, const std::string& password) {
  const std::string credential = PasswordCredential(password);
  Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szAccountName3 = name,
                                             .szPass5 = credential,
                                             .szDeviceID7 = CommonData::NowOpenUDID,
                                             .bUseRandomName9 = name.empty(),
                                             .nAppID10 = CommonMB::tables.AppID});
  CommonData::player_online_info.AccountPass = credential;
}

}  // namespace

void LoginManager::ShowCreateAccountPanel() {
  if (CommonData::VERSION == VERSION_INNER) return CreateAccount();
  if (CommonData::VERSION != VERSION_91) SlideIn(*create_account_panel);
}

void LoginManager::DismissCreateAccountPanel() { SlideOut(*create_account_panel); }

void LoginManager::CreateAccount() {
  if (CommonData::VERSION != VERSION_91) Connect(&LoginManager::CreateAccountCallBack);
}

void LoginManager::CreateAccountWithUDID() {
  if (!term_check_box->on()) {
    CreateAccountWithEmail = false;
    return WarnWithTip(MB_TEXT::MUST_AGREE_TERM);
  }
  if (engine::RunsOn() == engine::Device::kAndroid) {
    CommonData::NowOpenUDID = engine::DeviceId();
    return LoginWithMac();
  }
  // The store's bridge looks up the device's id, and then calls LoginWithMac.
  if (!engine::Find("91Manager")) {
    CreateAccountWithEmail = false;
    return;
  }
  PelmCmn::SendMessage("91Manager", "getLoginMacAddress");
  LoadingManager::instance().ShowLoading();
}

void LoginManager::LoginWithMac() {
  const bool with_email = std::exchange(CreateAccountWithEmail, false);
  Connect(with_email ? &LoginManager::CreateAccountManualCallBack
                     : &LoginManager::CreateAccountCallBack);
}

void LoginManager::CreateAccountCallBack() { SendNewAccount("", ""); }

void LoginManager::CreateAccountManual() {
  const std::string &password = manual_pass->text(), &confirmed = confirm_manual_pass->text();
  if (!PelmCmn::CheckMailFormat(manual_account->text()) || !PelmCmn::CheckPassFormat(password) ||
      !PelmCmn::CheckPassFormat(confirmed) || !SamePassword(password, confirmed)) {
    return;
  }
  CreateAccountWithEmail = true;
  CreateAccountWithUDID();
}

void LoginManager::CreateAccountManualCallBack() {
  SendNewAccount(manual_account->text(), manual_pass->text());
}

void LoginManager::OpenTermWin() { OpenWindow<TermWin>(); }
