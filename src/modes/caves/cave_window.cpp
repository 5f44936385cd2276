#include "modes/caves/cave_window.h"

#include "config/common_mb.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "shell/format/format.h"
#include "shell/parts/running.h"

std::string YieldText(const GlobalMine& cave) {
  const auto period = static_cast<int32_t>(CommonMB::tables.AllianceCrystal_Cfg.RewardTime);
  return FormatText("{0}/{1}", PelmCmn::GetAllianceCrystalCaveData(cave.nLevel2).Production,
                    PelmCmn::GetSmpTimeStrFromSec(period));
}

std::string PictureOf(const GlobalMine& cave) {
  return FormatText("cave/{0}", std::clamp(cave.nLevel2, 1u, 10u) - 1);
}

void CaveWindow::TimeIsUp() {
  StopAsking();
  Run("AskAfterPause", AskAfterPause());
}

Routine CaveWindow::AskAfterPause() {
  constexpr int64_t kPause = 5;
  while (engine::UnixNow() < pause_end_) co_await Wait(1);
  pause_end_ = EndAfter(kPause);
  AskAgain();
}
