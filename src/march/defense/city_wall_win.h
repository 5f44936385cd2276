// The wall as a building, with its guard on a second page. Nothing in the city opens this window.
#pragma once
#include "city/windows/building_window.h"
#include "march/defense/city_defense_panel.h"

class CityWallWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "CityWall/CityWallWin";
  void InitialData(const BuildingStateInfo& unit) override;
  void Refresh() override;
  void RefreshData() { InitialData(now_unit); }  // given
  void ChangeTab();

  Field<Tab> defense_tab;
  Field<CityDefensePanel> defense_panel;
  BOOST_DESCRIBE_CLASS(CityWallWin, (BuildingWindow),
                       (RefreshData, ChangeTab, defense_tab, defense_panel), (), ())
};
