#include "city/windows/building_window.h"

#include "army/barrack_win.h"
#include "army/mech_plant_win.h"
#include "city/building_manager.h"
#include "city/research/university_win.h"
#include "city/speed_up/accelerate_win.h"
#include "city/speed_up/work_row.h"
#include "city/windows/castle_info_win.h"
#include "city/windows/res_building_info_win.h"
#include "config/tips.h"
#include "items/workshop/workshop_win.h"
#include "shell/windows/question.h"
#include "trade/market_win.h"

namespace {

struct WindowOfType {
  uint32_t building_type;
  const char* path;
  int32_t title;  // an MB_TEXT with a placeholder for the level
};
constexpr WindowOfType kWindows[] = {
    {BuildingSort::CASTLE, CastleInfoWin::kPath, MB_TEXT::CASTLE_TITLE},
    {BuildingSort::UNIVERSITY, UniversityWin::kPath, MB_TEXT::UNIVERSITY_TITLE},
    {BuildingSort::WAREHOUSE, WareHouseInfoWin::kPath, MB_TEXT::WAREHOUSE_TITLE},
    {BuildingSort::BARRACK, BarrackWin::kPath, MB_TEXT::BARRACK_TITLE},
    {BuildingSort::WORKSHOP, WorkshopWin::kPath, MB_TEXT::WORKSHOP_TITLE},
    {BuildingSort::MARKET, MarketWin::kPath, MB_TEXT::MARKET_TITLE},
    {BuildingSort::MECHPLANT, MechPlantWin::kPath, MB_TEXT::MECH_PLANT_TITLE},
    {BuildingSort::SteelFactory, ResBuildingInfoWin::kPath, MB_TEXT::STEEL_TITLE},
    {BuildingSort::OilRefinery, ResBuildingInfoWin::kPath, MB_TEXT::OIL_TITLE},
    {BuildingSort::SiliconRefinery, ResBuildingInfoWin::kPath, MB_TEXT::SILICON_TITLE},
    {BuildingSort::MINT, ResBuildingInfoWin::kPath, MB_TEXT::MINTE_TITLE},
};

const WindowOfType& Find(uint32_t building_type) {
  static constexpr WindowOfType kNone{0, "", 0};
  for (const WindowOfType& window : kWindows) {
    if (window.building_type == building_type) return window;
  }
  return kNone;
}

}  // namespace

const char* BuildingWindowPath(uint32_t building_type) { return Find(building_type).path; }

void OpenBuildingWindow(const BuildingStateInfo& building) {
  const char* const path = BuildingWindowPath(building.ExcelID);
  if (!*path) return;
  if (Object* window = PelmCmn::OpenWindow(path)) window->Call("InitialData", building);
}

void AskToCancelWork(const BuildingStateInfo& building, Ref<Window> closes) {
  const auto cancel = [event = building.EventID, closes] {
    BuildingManager::instance().CancelBuild(event);
    if (closes) closes->DismissPanel();
  };
  PopConfirmWin::instance().AskToStop(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_CANCEL_BUILDING),
                                      Runs(building.EventID, te_type_building), cancel);
}

void SpeedUpWork(const BuildingStateInfo& building) {
  OpenWindow<AccelerateWin>().InitialData(building.BuildEndTime,
                                          static_cast<uint32_t>(building.BuildTotalTime),
                                          building.EventID, te_type_building);
}

void BuildingWindow::InitialData(const BuildingStateInfo& unit) {
  now_unit = unit;
  SetTitle(PelmCmn::FormatTip(Find(unit.ExcelID).title, unit.Level));
  building_info_panel->InitialBuildingData(unit);
}

void BuildingWindow::Refresh() {
  const auto* plot = BuildingManager::instance().FindBuilding(now_unit.ExcelID, now_unit.AutoID);
  if (!plot) return;
  if (plot->state.BuildState == BuildState::EMPTY) return DismissPanel();  // the building is gone
  InitialData(plot->state);
}

void BuildingWindow::UpgradeBuilding() {
  BuildingManager::instance().ReqBuild(now_unit.ExcelID, now_unit.AutoID);
  DismissPanel();
}

void BuildingWindow::InstantUpgradeBuilding() {
  BuildingManager::instance().ReqInstantBuild(now_unit.ExcelID, now_unit.AutoID);
}

void BuildingWindow::CancelUpgrade() { AskToCancelWork(now_unit, this); }

void BuildingWindow::SpeedUp() { SpeedUpWork(now_unit); }
