#include "city/windows/castle_info_win.h"

#include "city/building_manager.h"
#include "quests/guide/newbie_quest_manager.h"

void CastleInfoWin::Created() {
  NewbieQuestManager::HidePromptArrow(BuildingSort::CASTLE);
  NewbieQuestManager::GuideUprageCastle();
}

void CastleInfoWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  // The castle's picture grows with its level, and is the same here as in the city.
  const std::string& art = BuildingManager::instance().CastleObj->building_bg->art();
  Sprite& picture = *building_info_panel->building_icon;
  if (!art.empty()) picture.SetArt(art);
  picture.object().SetSize({180, 162});  // taller than any other building's
  picture.object().SetPosition(Vec{0, 6});
  NewbieQuestManager::GuideCloseCastle();  // the castle may just have gone up a level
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
