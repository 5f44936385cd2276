#include "city/windows/res_building_info_win.h"

#include "city/building_manager.h"
#include "city/windows/change_res_building_win.h"
#include "config/tips.h"
#include "shell/windows/question.h"

void ResBuildingInfoWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  const bool is_mint = unit.ExcelID == BuildingSort::MINT;
  destroy_btn->Show(!is_mint && unit.BuildState == BuildState::IDLE);
  change_btn->Show(!is_mint && unit.Level != 0);
}

void ResBuildingInfoWin::DestroyBuilding() {
  const auto destroy = [slot = now_unit.AutoID, window = Ref<ResBuildingInfoWin>(*this)] {
    BuildingManager::instance().DestroyBuilding(slot);
    if (window) window->DismissPanel();
  };
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_DESTROY_BUILDING),
                                       destroy);
}

void ResBuildingInfoWin::ChangeResBuilding() {
  OpenWindow<ChangeResBuildingWin>().InitialData(now_unit);
}
