#include "app/trouble.h"

#include "login/login_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

void ShowTrouble(server::LocalServer& server) {
  if (!server.HasTrouble() || !LoginManager::alreadyLoadMB) return;
  if (LoadingManager::instance().shown() || engine::Find(PopWarnWin::kPath)) return;
  PelmCmn::ShowWarnWindow(server.TakeTrouble());
}
