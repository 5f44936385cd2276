#include "city/view/city_building.h"

#include "army/barrack_win.h"
#include "city/building_manager.h"
#include "city/windows/building_window.h"
#include "config/tables/item_tables.h"
#include "config/tables/research_tables.h"
#include "config/tables/server_tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/icons.h"
#include "shell/windows/notices.h"
#include "shell/windows/window.h"

namespace {

bool MechPlantIsOpen() { return PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value != 0; }

// Null for the barracks, because there are two.
uint32_t* LevelOf(uint32_t building_type) {
  switch (building_type) {
    case BuildingSort::CASTLE:
      return &BuildingManager::CastleLevel;
    case BuildingSort::UNIVERSITY:
      return &BuildingManager::UniversityLevel;
    case BuildingSort::WAREHOUSE:
      return &BuildingManager::WareHouseLevel;
    case BuildingSort::WORKSHOP:
      return &BuildingManager::WorkShopLevel;
    case BuildingSort::MARKET:
      return &BuildingManager::MarketLevel;
    case BuildingSort::CITYWALL:
      return &BuildingManager::CityWallLevel;
    case BuildingSort::MECHPLANT:
      return &BuildingManager::MechPlantLevel;
  }
  return nullptr;
}

}  // namespace

void CityBuilding::Created() {
  time_slider->object().Hide();
  ShowLevel(false);
}

void CityBuilding::InitialBuilding(const BuildingUnit& unit) {
  if (!state.IsWorkedOn()) {
    state.BuildState = BuildState::IDLE;
    time_slider->object().Hide();
  }
  state.ExcelID = unit.nExcelID2;
  state.Level = unit.nLevel3;
  state.AutoID = unit.nAutoID1;
  ShowLevel(true);
  if (state.ExcelID == BuildingSort::CASTLE) UpdateCastleArt();
  RefreshBuildingLevel();
  RefreshBarrack2();
  RefreshMechPlant();
}

// The largest castle has a dome that rises in front of the warehouse and takes the taps there.
void CityBuilding::UpdateCastleArt() {
  const int size = state.Level < 4 ? 1 : state.Level < 8 ? 2 : 3;
  building_bg->SetArt("castle_" + std::to_string(size));
  object().Child<Object>("dome")->Show(size == 3);
}

void CityBuilding::RefreshBuildingLevel() {
  if (uint32_t* const level = LevelOf(state.ExcelID)) *level = state.Level;
}

void CityBuilding::ShowLevel(bool show) {
  level_bg->object().Show(show);
  level_Label->SetText(show ? std::to_string(state.Level) : "");
}

void CityBuilding::RefreshBarrack2() {
  if (state.AutoID != BarrackSlot::SECOND) return;
  ShowLevel(state.Level > 0);
  building_bg->object().SetAlpha(state.Level > 0 ? 1 : .6f);
}

void CityBuilding::RefreshMechPlant() {
  if (state.ExcelID == BuildingSort::MECHPLANT && !MechPlantIsOpen()) ShowLevel(false);
}

// The first construction of a fixed building is shown as an upgrade, whatever the server calls it.
void CityBuilding::InitialTimeTe(const TimeTeUnit& event) {
  PlotBuilding::InitialTimeTe(event);
  state.BuildState = BuildState::UPGRADE;
}

void CityBuilding::BuildFinish(uint32_t) {
  state.BuildState = BuildState::IDLE;
  InitialBuilding({state.AutoID, state.ExcelID, state.Level + 1});
  NewbieQuestManager::WhetherCompleteNowQuest();
}

void CityBuilding::CancelBuildRst(uint32_t) {
  state.BuildState = BuildState::IDLE;
  EndCountdown();
  RefreshBuildingLevel();
}

// ---- its window

void CityBuilding::OpenBuildingInfoWin() {
  if (state.ExcelID == BuildingSort::MECHPLANT && !MechPlantIsOpen())
    return WarnWithTip(MB_TEXT::MECH_PLANT_OPEN_SOON);
  if (state.IsNewBarracks()) return OpenBuildBarrackWin();
  OpenBuildingWindow(state);
}

void CityBuilding::OpenBuildBarrackWin() {
  const uint32_t castle_level = PelmCmn::GetCastleLevelForBarrack2(2);
  if (BuildingManager::CastleLevel < castle_level) {
    PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(MB_TEXT::UNLOCK_BARRACK_TERMS, castle_level));
  } else if (!state.IsWorkedOn()) {
    OpenWindow<BuildBarrackWin>().InitialData(state);
  }
}

// ---- what it is making

void CityBuilding::ShowMaking(const std::string& icon) {
  produce_obj->Child<Sprite>("Icon")->SetArt(icon);
  produce_obj->Show();
}

void CityBuilding::ShowTrainSoldierIcon(uint32_t excel_id, uint32_t level, bool show) {
  show ? ShowMaking(PelmCmn::GetIconFromSoldierID(excel_id, level)) : produce_obj->Hide();
}

void CityBuilding::ShowProduceMechIcon(uint32_t excel_id, uint32_t level, bool show) {
  ShowTrainSoldierIcon(excel_id, level, show);
}

void CityBuilding::ShowRearchingIcon(uint32_t tech_id, bool show) {
  show ? ShowMaking(PelmCmn::GetTechDescFromMb(tech_id).IconName) : produce_obj->Hide();
}

void CityBuilding::ShowMakeItemIcon(uint32_t excel_id, bool show) {
  show ? ShowMaking(PelmCmn::GetItemInfo(excel_id).IconName) : produce_obj->Hide();
}

void CityBuilding::ShowMakeEquipIcon(uint32_t excel_id) {
  ShowMaking(PelmCmn::GetEquipDesc(excel_id).IconName);
}

void CityBuilding::ShowMakeGemIcon() { ShowMaking(PelmCmn::GetDiamondIconName()); }
