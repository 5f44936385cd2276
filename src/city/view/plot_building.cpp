#include "city/view/plot_building.h"

#include "shell/parts/countdown.h"
#include "shell/parts/running.h"

void PlotBuilding::InitialTimeTe(const TimeTeUnit& event) {
  state.ExcelID = event.ExcelID;
  state.EventID = event.EventID;
  state.BuildState = event.BuildState;
  state.BuildEndTime = EndAfter(event.LeftTime);
  state.BuildTotalTime = static_cast<int32_t>(event.TotalTime);
  time_slider->object().Show();
  ShowTimeLeft(0);  // stays like this if the time is already up
  // At its end the bar stays full: only the server says when a building is done.
  StartCountdown(*this, state.BuildEndTime, [this](int32_t left) { ShowTimeLeft(left); });
}

void PlotBuilding::ShowTimeLeft(int32_t left) {
  time_slider->SetSilently(ElapsedFraction(left, state.BuildTotalTime));
}

void PlotBuilding::BuildBeginCountdown(const STC_GAMECMD_BUILD_BUILDING_T& reply) {
  InitialTimeTe({.ExcelID = reply.nExcelID4,
                 .EventID = reply.nEventID2,
                 .AutoID = reply.nAutoID5,
                 .BuildState = reply.nType7,
                 .TotalTime = reply.nUseTime3,
                 .LeftTime = reply.nUseTime3});
}

void PlotBuilding::EndCountdown() {
  time_slider->object().Hide();
  StopCountdown(*this);
}
