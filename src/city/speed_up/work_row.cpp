#include "city/speed_up/work_row.h"

#include "city/speed_up/accelerate_manager.h"
#include "city/speed_up/accelerate_win.h"
#include "config/tips.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"
#include "shell/windows/question.h"

void CountWorkDown(Component& row, ProgressBar& bar, Label& time, int64_t end, uint32_t total) {
  const auto over = [&bar, &time] {
    bar.Set(1);
    time.SetText("00:00:00");
  };
  const auto show = [&bar, &time, total](int32_t left) {
    bar.Set(ElapsedFraction(left, total));
    time.SetText(PelmCmn::GetFullTimeStrFromSec(left));
  };
  over();
  StartCountdown(row, end, show, over);
}

void OfferSpeedUp(Button& button, int64_t end, uint32_t total, uint64_t event,
                  uint32_t event_type) {
  button.on_click = [=] { OpenWindow<AccelerateWin>().InitialData(end, total, event, event_type); };
}

void OfferStop(Button& button, int32_t question, std::function<bool()> runs,
               std::function<void()> stop) {
  button.on_click = [question, runs = std::move(runs), stop = std::move(stop)] {
    PopConfirmWin::instance().AskToStop(PelmCmn::GetWarnErrTipFromMB(question), runs, stop);
  };
}

std::function<bool()> Runs(uint64_t event, uint32_t event_type) {
  return [=] { return AccelerateManager::instance().owners.at(event_type).end(event) != 0; };
}
