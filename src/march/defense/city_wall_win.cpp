#include "march/defense/city_wall_win.h"

#include "config/tips.h"

void CityWallWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  SetTitle(PelmCmn::FormatTip(MB_TEXT::CITYWALL_TITLE, unit.Level));
}

void CityWallWin::Refresh() {
  BuildingWindow::Refresh();
  if (defense_tab->on()) defense_panel->RefreshData();
}

void CityWallWin::ChangeTab() {
  if (defense_tab->on()) defense_panel->InitialDefenseData();
}
