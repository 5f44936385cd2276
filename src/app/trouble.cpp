#include "app/trouble.h"

#include "engine/platform/settings.h"
#include "login/login_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

void RememberPlayer(server::LocalServer& server) {
  namespace settings = engine::settings;
  settings::SetText("AccountName", server.AccountOf(settings::Text("AccountName")));
  if (const std::string home = server.Home(); !home.empty() && !settings::Has("ServerName"))
    settings::SetText("ServerName", home);
}

void ShowTrouble(server::LocalServer& server) {
  if (!server.HasTrouble() || !LoginManager::alreadyLoadMB) return;
  if (LoadingManager::instance().shown() || engine::Find(PopWarnWin::kPath)) return;
  PelmCmn::ShowWarnWindow(server.TakeTrouble());
}
