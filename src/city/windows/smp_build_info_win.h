// What the next level of a building requires, and nothing else.
#pragma once
#include "city/building_cost.h"
#include "city/building_state.h"
#include "shell/windows/window.h"

class SmpBuildInfoWin : public Window {
 public:
  static constexpr const char* kPath = "KingdomStatus/SmpBuildInfoWin";
  void InitialData(const BuildingStateInfo& state);
  void Refresh() override;

  Field<BuildingCost> building_cost;
  BOOST_DESCRIBE_CLASS(SmpBuildInfoWin, (Window), (building_cost), (), ())

 private:
  BuildingStateInfo building_;
};
