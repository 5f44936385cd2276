#include "login/loading_win.h"

#include "config/update/updater.h"
#include "login/login_manager.h"

void LoadingWin::Start() {
  tween_position->PlayForward();
  progress_bar->Set(0);
}

void LoadingWin::Update() {
  if (LoginManager::alreadyLoadMB) {
    progress_bar->Set(1);
    tween_position->PlayBackward();
  } else if (!LoginManager::canLoadMB && MBAutoUpdate::needUpdateFiles > 0) {
    progress_bar->Set(static_cast<float>(MBAutoUpdate::updatedFiles) /
                      static_cast<float>(MBAutoUpdate::needUpdateFiles));
  }
}
