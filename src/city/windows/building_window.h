// What all building windows share: title, diamonds, and the upgrade panel. A table in the .cpp file
// lists them all.
#pragma once
#include "city/building_state.h"
#include "city/windows/building_info_panel.h"
#include "shell/windows/window.h"

class BuildingWindow : public Window {
 public:
  virtual void InitialData(const BuildingStateInfo& unit);
  void Refresh() override;

  // What the panel's buttons do.
  virtual void UpgradeBuilding();
  virtual void InstantUpgradeBuilding();
  void CancelUpgrade();
  void SpeedUp();

  Field<BuildingInfoPanel> building_info_panel;
  BOOST_DESCRIBE_CLASS(BuildingWindow, (Window), (InitialData, building_info_panel), (), ())

 protected:
  BuildingStateInfo now_unit;
};

class WareHouseInfoWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Building/WareHouseInfoWin";

  BOOST_DESCRIBE_CLASS(WareHouseInfoWin, (BuildingWindow), (), (), ())
};

// The path of the window for a building type; "" if it has none.
const char* BuildingWindowPath(uint32_t building_type);
void OpenBuildingWindow(const BuildingStateInfo& building);

// Cancel or speed up the work on a building, from any window that shows it. `closes` is the window
// to close when the player confirms.
void AskToCancelWork(const BuildingStateInfo& building, Ref<Window> closes = {});
void SpeedUpWork(const BuildingStateInfo& building);
