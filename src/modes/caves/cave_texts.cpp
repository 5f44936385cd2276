#include "modes/caves/cave_texts.h"

#include "config/common_mb.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "engine/platform/clock.h"
#include "shell/format/format.h"

std::string YieldText(const GlobalMine& cave) {
  const auto period = static_cast<int32_t>(CommonMB::tables.AllianceCrystal_Cfg.RewardTime);
  return FormatText("{0}/{1}", PelmCmn::GetAllianceCrystalCaveData(cave.nLevel2).Production,
                    PelmCmn::GetSmpTimeStrFromSec(period));
}

std::string PictureOf(const GlobalMine& cave) {
  return FormatText("cave/{0}", std::clamp(cave.nLevel2, 1u, 10u) - 1);
}

std::string TimeUntil(int64_t end) {
  const int64_t left = end - engine::UnixNow();
  return left > 0 ? PelmCmn::GetTimeStrFromSec(static_cast<int32_t>(left)) : "0s";
}
