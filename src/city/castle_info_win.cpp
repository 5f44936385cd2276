#include "city/castle_info_win.h"

#include "quests/newbie_quest_manager.h"

void CastleInfoWin::Created() {
  NewbieQuestManager::HidePromptArrow(BuildingSort::CASTLE);
  NewbieQuestManager::GuideUprageCastle();
}

void CastleInfoWin::InstantUpgradeBuilding() {
  BuildingWindow::InstantUpgradeBuilding();
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::GuildeCloseWindow();
}

void CastleInfoWin::DismissPanel() {
  BuildingWindow::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}
