#include "city/smp_build_info_win.h"

#include "protocol/enums.h"

void SmpBuildInfoWin::InitialData(const BuildingStateInfo& state) {
  const BuildingInfo& next = PelmCmn::GetBuildingInfoFromMb(static_cast<int32_t>(state.ExcelID),
                                                            static_cast<int32_t>(state.Level + 1));
  const bool is_castle = state.ExcelID == BuildingSort::CASTLE;
  building_cost->RefreshResource(next, is_castle ? 0 : state.Level + 1);
}
