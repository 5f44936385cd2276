#include "city/plot_building.h"

#include <algorithm>

#include "engine/clock.h"

void PlotBuilding::InitialTimeTe(const TimeTeUnit& event) {
  state.ExcelID = event.ExcelID;
  state.EventID = event.EventID;
  state.BuildState = event.BuildState;
  state.BuildEndTime = static_cast<int32_t>(engine::UnixNow() + event.LeftTime);
  state.BuildTotalTime = static_cast<int32_t>(event.TotalTime);
  time_slider->object().Show();
  Stop("Countdown");
  Run("Countdown", Countdown(state.BuildEndTime));
}

void PlotBuilding::BuildBeginCountdown(const STC_GAMECMD_BUILD_BUILDING_T& reply) {
  InitialTimeTe({.ExcelID = reply.nExcelID4,
                 .EventID = reply.nEventID2,
                 .AutoID = reply.nAutoID5,
                 .BuildState = reply.nType7,
                 .TotalTime = reply.nUseTime3,
                 .LeftTime = reply.nUseTime3});
}

// At its end the bar stays full: only the server says when a building is done.
Routine PlotBuilding::Countdown(int32_t end) {
  int64_t left = std::max<int64_t>(0, end - engine::UnixNow());
  while (left > 0) {
    left = std::max<int64_t>(0, end - engine::UnixNow());
    const auto total = static_cast<float>(state.BuildTotalTime);
    time_slider->SetSilently(total > 0 ? 1 - static_cast<float>(left) / total : 1);
    co_await Wait(1);
  }
}

void PlotBuilding::EndCountdown() {
  time_slider->object().Hide();
  Stop("Countdown");
}
