#include "march/defense/city_wall_win.h"

#include "config/tips.h"
#include "player/player_info_manager.h"

void CityWallWin::Created() {
  PlayerInfoManager::instance().RefreshPlayerDataCallBack.Add<&CityWallWin::RefreshTopRes>(*this);
}

void CityWallWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  SetTitle(PelmCmn::FormatTip(MB_TEXT::CITYWALL_TITLE, unit.Level));
  if (defense_tab->on()) defense_panel->RefreshData();
}

void CityWallWin::ChangeTab() {
  if (defense_tab->on()) defense_panel->InitialDefenseData();
}
