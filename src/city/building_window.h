// What every building's window shares: title, diamonds, and the panel through which the building
// goes up. One that shows nothing else is a layout of this class; others derive from it. The table
// in the .cpp knows them all.
#pragma once
#include "city/building_info_panel.h"
#include "city/building_state.h"
#include "shell/window.h"

class BuildingWindow : public Window {
 public:
  // When it opens, when its work was sped up, and when its building is done.
  virtual void InitialData(const BuildingStateInfo& unit);
  void DismissPanel() override;

  // What the panel's buttons do.
  virtual void UpgradeBuilding();
  virtual void InstantUpgradeBuilding();
  void CancelUpgrade();
  void SpeedUp();

  Field<Label> diamond_label;
  Field<BuildingInfoPanel> building_info_panel;
  BOOST_DESCRIBE_CLASS(BuildingWindow, (Window), (InitialData, diamond_label, building_info_panel),
                       (), ())

 protected:
  BuildingStateInfo now_unit;

 private:
  void BuildFinish(uint32_t AutoID);
};

// The window of a building's type; "" for one that has none.
const char* BuildingWindowPath(uint32_t building_type);
void OpenBuildingWindow(const BuildingStateInfo& building);
