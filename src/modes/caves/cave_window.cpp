#include "modes/caves/cave_window.h"

#include "config/common_mb.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"
#include "shell/parts/running.h"

std::string YieldText(const GlobalMine& cave) {
  const auto period = static_cast<int32_t>(CommonMB::tables.AllianceCrystal_Cfg.RewardTime);
  return FormatText("{0}/{1}", PelmCmn::GetAllianceCrystalCaveData(cave.nLevel2).Production,
                    PelmCmn::GetSmpTimeStrFromSec(period));
}

std::string PictureOf(const GlobalMine& cave) {
  return FormatText("cave/{0}", std::clamp(cave.nLevel2, 1u, 10u) - 1);
}

void CaveWindow::CountDown(Label& label, int64_t end,
                           std::function<std::string(const std::string&)> line) {
  const auto show = [&label, line](int32_t left) {
    label.SetText(line(PelmCmn::GetTimeStrFromSec(left)));
  };
  StartCountdown(label, end, show, [this, &label, line] {
    label.SetText(line("0s"));
    TimeIsUp();
  });
}

// At once, unless it has just been asked: it may keep answering with a time that has passed.
void CaveWindow::TimeIsUp() {
  constexpr int64_t kPause = 5;
  const auto wait = [](int32_t) {};
  const auto ask = [this] {
    pause_end_ = EndAfter(kPause);
    AskAgain();
  };
  StartCountdown(*this, pause_end_, wait, ask);
}
