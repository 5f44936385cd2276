// What every building's window shares: title, diamonds, and the panel through which the building
// goes up. The table in the .cpp knows them all.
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

// The window of a building's type; "" for one that has none.
const char* BuildingWindowPath(uint32_t building_type);
void OpenBuildingWindow(const BuildingStateInfo& building);

// What the player can do about the work that runs on a building, wherever it is shown.
void AskToCancelWork(const BuildingStateInfo& building, Ref<Window> closes = {});
void SpeedUpWork(const BuildingStateInfo& building);
