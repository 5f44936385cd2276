#include "app/own_servers.h"

#include "config/update/updater.h"
#include "engine/platform/files.h"
#include "engine/platform/resources.h"
#include "engine/platform/settings.h"
#include "login/login_manager.h"
#include "login/selected_server.h"
#include "net/tcp_msger.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

OwnServers::OwnServers() : game(engine::DataFolder()), tables(engine::ResourcePath("MB/Update")) {
  RememberPlayer(game);
  game.Run();
  TcpMsger::instance().dial = [this](auto&, uint16_t port) { return game.Connect(port); };
  CommonData::own_server = true;
  MBAutoUpdate::server = MBAutoUpdate::inner_server = tables.address();
}

void RememberPlayer(server::LocalServer& server) {
  namespace settings = engine::settings;
  settings::SetText("AccountName", server.AccountOf(settings::Text("AccountName")));
  if (const std::string home = server.Home(); !home.empty() && !settings::Has("ServerName"))
    settings::SetText("ServerName", home);
}

void ShowSaveProblem(server::LocalServer& server) {
  if (!server.HasSaveProblem() || !LoginManager::alreadyLoadMB) return;
  if (LoadingManager::instance().shown() || engine::Find(PopWarnWin::kPath)) return;
  PelmCmn::ShowWarnWindow(server.PopSaveProblem());
}
