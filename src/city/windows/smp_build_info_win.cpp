#include "city/windows/smp_build_info_win.h"

void SmpBuildInfoWin::InitialData(const BuildingStateInfo& state) {
  building_cost->RefreshResource(NextLevel(state.ExcelID, state.Level), state);
}
