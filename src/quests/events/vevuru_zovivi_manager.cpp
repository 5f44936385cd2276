#include "quests/events/vevuru_zovivi_manager.h"

#include "shell/windows/prefab_name.h"

VevuruZoviviManager::VevuruZoviviManager()
    : RankedEventManager(kDevelopmentMessages, PrefabName::VevuruZoviviWin) {}

void VevuruZoviviManager::GetStatus(bool show) {
  RankedEvent::GetStatus();
  show_win = show;
}

void VevuruZoviviManager::GetStatusRst(Body buff) {
  if (!TakeStatus(buff)) return;
  if (show_win) return RefreshWindow();
  start_event = !IsOver();
}
