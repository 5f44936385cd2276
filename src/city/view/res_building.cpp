#include "city/view/res_building.h"

#include "city/building_manager.h"
#include "city/windows/build_win.h"
#include "city/windows/building_window.h"
#include "config/find.h"
#include "config/tables/city_tables.h"
#include "config/tables/tables.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"

void ResBuilding::InitialData() {
  tile_bg->object().Hide();
  works->Hide();
  walls->Hide();
  time_slider->object().Hide();
  ShowLevel(0);
}

void ResBuilding::ShowLevel(uint32_t level) {
  level_bg->Show(level > 0);
  level_label->SetText(level > 0 ? std::to_string(level) : "");
}

void ResBuilding::OpenPlot() {
  if (!IsOpen()) return BuildingManager::instance().OpenGoldMineWin(object());
  state.Level != 0 || state.IsWorkedOn() ? OpenResBuildingInfoWin() : OpenBuildWin();
}

void ResBuilding::OpenBuildWin() { OpenWindow<BuildWin>().InitialData(state); }

void ResBuilding::OpenResBuildingInfoWin() {
  OpenBuildingWindow(state);
  NewbieQuestManager::HidePromptArrow(BuildingSort::SteelFactory);
}

void ResBuilding::ShowPlot() {
  const bool empty = state.BuildState == BuildState::EMPTY;
  const char* const ground = state.ExcelID == BuildingSort::MINT ? "tile_mint" : "tile_active";
  tile_bg->SetArt(empty ? ground : PelmCmn::GetBuildingIcon(state.ExcelID));
  tile_bg->object().Show();
  walls->Show(!empty);
}

void ResBuilding::InitialTile(uint32_t building_type) {
  if (state.BuildState != BuildState::EMPTY) return;
  state.ExcelID = building_type;
  state.Level = production = capacity = 0;
  time_slider->object().Hide();
  works->Hide();
  ShowPlot();
  ShowLevel(0);
}

void ResBuilding::InitialBuilding(const BuildingUnit& unit) {
  if (!state.IsWorkedOn()) {
    state.BuildState = BuildState::IDLE;
    time_slider->object().Hide();
    works->Hide();
  }
  state.Level = unit.nLevel3;
  state.AutoID = unit.nAutoID1;
  state.ExcelID = unit.nExcelID2;
  ShowPlot();
  ShowLevel(state.Level);
  RefreshProductionCap();
}

void ResBuilding::InitialTimeTe(const TimeTeUnit& event) {
  PlotBuilding::InitialTimeTe(event);
  ShowPlot();
  works->Show(state.BuildState == BuildState::CONSTRUCTION);
}

void ResBuilding::BuildFinish(uint32_t excel_id) {
  state.BuildState = BuildState::IDLE;
  InitialBuilding({state.AutoID, excel_id, state.Level + 1});
  NewbieQuestManager::WhetherCompleteNowQuest();
}

void ResBuilding::CancelBuildRst(uint32_t excel_id) {
  EndCountdown();
  state.BuildState = BuildState::IDLE;
  if (state.Level == 0) DestroyBuildingRst(excel_id);
}

void ResBuilding::DestroyBuildingRst(uint32_t excel_id) {
  state.BuildState = BuildState::EMPTY;
  InitialTile(excel_id);
}

void ResBuilding::ChangeResType(uint32_t res_type) {
  state.ExcelID = res_type;
  ShowPlot();
  RefreshProductionCap();
  NewbieQuestManager::WhetherCompleteNowQuest();
}

void ResBuilding::RefreshProductionCap() {
  const auto& rows = CommonMB::tables.CityResInfo_Map;
  const auto row = rows.find(PairKey(state.ExcelID, state.Level));
  if (row == rows.end()) return;
  production = row->second.Production * 60;
  capacity = row->second.Capacity;
}

void ResBuilding::ShowTimeLeft(int32_t left) {
  PlotBuilding::ShowTimeLeft(left);
  time_label->SetText(PelmCmn::GetFullTimeStrFromSec(left));
}
