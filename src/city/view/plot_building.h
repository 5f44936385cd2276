// A building on a plot of the city or the farm. It shows its state and never asks the server for
// anything; the manager tells it what happens.
#pragma once
#include "city/building_state.h"
#include "protocol/city.h"
#include "protocol/enums.h"
#include "shell/engine_names.h"

class PlotBuilding : public Component {
 public:
  virtual void InitialBuilding(const BuildingUnit& unit) = 0;  // doesn't stop running work
  virtual void InitialTimeTe(const TimeTeUnit& event);         // work is under way, or was sped up
  void BuildBeginCountdown(const STC_GAMECMD_BUILD_BUILDING_T& reply);
  virtual void BuildFinish(uint32_t excel_id) = 0;  // raises the level by one
  virtual void CancelBuildRst(uint32_t excel_id) = 0;
  const BuildingStateInfo& GetBuildingStateInfo() const { return state; }  // given

  BuildingStateInfo state;

  Field<ProgressBar> time_slider;

 protected:
  virtual void ShowTimeLeft(int32_t left);  // called every second
  void EndCountdown();
};
