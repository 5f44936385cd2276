#include "login/login_manager.h"

#include "config/build_variant.h"
#include "config/load/load.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "config/update/cache_path.h"
#include "config/update/updater.h"
#include "engine/draw/ahead.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"
#include "engine/platform/settings.h"
#include "login/account/credential_store.h"
#include "login/notice_windows.h"
#include "login/selected_server.h"
#include "login/version_gate.h"
#include "net/tcp_msger.h"
#include "player/outside_services.h"
#include "player/player_record.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/app_dialogs.h"
#include "shell/windows/notices.h"
#include "store/advertising.h"

namespace {

TableSource BuiltIn() { return PlainTables(engine::ResourcePath("")); }
TableSource Cached() { return ScrambledTables(PelmCmn::GetCachePath()); }

void RetryAfterWarning(const std::string& text) {
  LoginManager::canLoadMB = LoginManager::atlas_already = false;
  PelmCmn::ShowWarnWindowCallback(text, [] {
    if (auto* updater = engine::FindFirst<MBAutoUpdate>()) updater->Start();
  });
}

}  // namespace

void LoginManager::Created() {
  CommonMB::InitialConfig(BuiltIn());
  CBManager::instance().InitialData();
  MBAutoUpdate::on_current = [] {
    canLoadMB = true;
    if (auto* login = engine::FindFirst<LoginManager>()) login->StartLoadAtlas();
  };
  MBAutoUpdate::on_failure = RetryAfterWarning;
  MBAutoUpdate::on_farewell = PelmCmn::ShowQuitWindow;
  inner_obj->Hide();
}

void LoginManager::Start() {
  LoadUserInfo();
  // The city is shown next. Its ground takes longest to draw: buildings would stand on black.
  engine::DrawAhead("island", engine::ArtSize("island"));
}

void LoginManager::LoadUserInfo() {
  CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  player.AccountName = engine::settings::Text("AccountName");
  CommonData::select_server.ServerName = engine::settings::Text("ServerName");
  CredentialStore::Prepare();
  const bool in_house =
      CommonData::VERSION == VERSION_INNER || CommonData::APP_VERSION == INNER_VERSION;
  inner_account_btn->Show(in_house || player.AccountName.empty());
  term_check_box->SetSilently(!player.AccountName.empty());  // players with an account have agreed
  account_name->object().Show(CommonData::VERSION == VERSION_INNER);
  account_name->SetText(player.AccountName);
}

void LoginManager::Update() {
  if (canLoadMB && atlas_already && !alreadyLoadMB) LoadTables();
  TcpMsger& connection = TcpMsger::instance();
  if (!connection.enable_login || !ConnectOKCallBack || !CredentialStore::Ready()) return;
  connection.enable_login = false;
  (this->*ConnectOKCallBack)();
}

void LoginManager::LoadTables() {
  try {
    CommonMB::InitialVersion(BuiltIn(), Cached());
    if (!CheckVersion()) {
      alreadyLoadMB = true;
      return;
    }
    CommonMB::InitialMB(BuiltIn(), Cached());
  } catch (const TableError& error) {
    engine::Log(error.what());
    LoadTable("warn_err_tips", PlainTables(engine::ResourcePath("MB/Update")));
    return RetryAfterWarning(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::LOAD_MB_ERR));
  }
  if (!ChooseServer(CommonData::select_server.ServerName))
    return RetryAfterWarning("No server is open at the moment. Please try again later.");
  alreadyLoadMB = true;
  SoundManager::PlayLoginMusic();
  InitialServerList();
  CommonData::select_server.ClientVersion = CommonMB::tables.ClientVersion;
  version_label->SetText("v" + CommonMB::tables.ClientVersion);
  StartServicesBeforeLogin();
}

bool LoginManager::CheckVersion() {
  if (CommonData::VERSION == VERSION_INNER || CommonData::VERSION == VERSION_91) return true;
  const Tables& tables = CommonMB::tables;
  switch (CheckVersions(tables.ClientVersion, PelmCmn::GetServerVersionByAppID(tables.AppID))) {
    case Gate::kOpen:
      return true;
    case Gate::kUpdateAvailable:
      ShowNotice("RenewAppWin");
      return true;
    case Gate::kMinorUpdate:
      ShowNotice("RenewLittleVersionWin");
      return true;
    case Gate::kTooOld:
      ShowNotice("RenewVersionWin");
      return false;
    case Gate::kMaintenance:
      ShowNotice("MaintainWin");
      return false;
  }
  return true;
}
