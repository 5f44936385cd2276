#include "modes/caves/cave_window.h"

#include "config/common_mb.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"

std::string YieldText(const GlobalMine& cave) {
  const auto period = static_cast<int32_t>(CommonMB::tables.AllianceCrystal_Cfg.RewardTime);
  return FormatText("{0}/{1}", PelmCmn::GetAllianceCrystalCaveData(cave.nLevel2).Production,
                    PelmCmn::GetSmpTimeStrFromSec(period));
}

std::string PictureOf(const GlobalMine& cave) {
  return FormatText("cave/{0}", std::clamp(cave.nLevel2, 1u, 10u) - 1);
}

void CountCaveDown(Window& window, Label& label, int64_t end,
                   std::function<std::string(const std::string&)> line) {
  const auto show = [&label, line](int32_t left) {
    label.SetText(line(PelmCmn::GetTimeStrFromSec(left)));
  };
  StartCountdown(label, end, show, [&window, &label, line] {
    label.SetText(line("0s"));
    AskForNews(window, [&window] { window.AskAgain(); });
  });
}
