#include "city/castle_info_win.h"

#include "city/building_manager.h"
#include "quests/newbie_quest_manager.h"

void CastleInfoWin::Created() {
  NewbieQuestManager::HidePromptArrow(BuildingSort::CASTLE);
  NewbieQuestManager::GuideUprageCastle();
}

void CastleInfoWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  // It grows with its levels, and looks here as it does in the city.
  const std::string& art = BuildingManager::instance().CastleObj->building_bg->art();
  if (!art.empty()) building_info_panel->building_icon->SetArt(art);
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
