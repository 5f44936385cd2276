#include "city/windows/smp_build_info_win.h"

#include "city/building_manager.h"

void SmpBuildInfoWin::InitialData(const BuildingStateInfo& state) {
  building_ = state;
  building_cost->RefreshResource(NextLevel(state.ExcelID, state.Level), state);
}

void SmpBuildInfoWin::Refresh() {
  const auto* plot = BuildingManager::instance().FindBuilding(building_.ExcelID, building_.AutoID);
  if (plot) InitialData(plot->state);
}
