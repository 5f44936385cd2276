// The window of a resource building.
#pragma once
#include "city/windows/building_window.h"

class ResBuildingInfoWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Building/ResBuildingInfoWin";
  void InitialData(const BuildingStateInfo& unit) override;
  void DestroyBuilding();
  void ChangeResBuilding();

  Field<Object> destroy_btn, change_btn;
  BOOST_DESCRIBE_CLASS(ResBuildingInfoWin, (BuildingWindow),
                       (DestroyBuilding, ChangeResBuilding, destroy_btn, change_btn), (), ())
};
