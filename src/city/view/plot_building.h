// What stands on a plot of the city or the farm. It shows what the server said of it and asks the
// server for nothing; the manager tells it what happens.
#pragma once
#include "city/building_state.h"
#include "protocol/city.h"
#include "protocol/enums.h"
#include "shell/engine_names.h"

class PlotBuilding : public Component {
 public:
  virtual void InitialBuilding(const BuildingUnit& unit) = 0;  // what the list says; work goes on
  virtual void InitialTimeTe(const TimeTeUnit& event);         // work runs; also after a speed-up
  void BuildBeginCountdown(const STC_GAMECMD_BUILD_BUILDING_T& reply);
  virtual void BuildFinish(uint32_t excel_id) = 0;  // one level more
  virtual void CancelBuildRst(uint32_t excel_id) = 0;
  const BuildingStateInfo& GetBuildingStateInfo() const { return state; }  // given

  BuildingStateInfo state;

  Field<ProgressBar> time_slider;

 protected:
  virtual void ShowTimeLeft(int32_t left);  // every second
  void EndCountdown();
};
