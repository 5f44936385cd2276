#pragma once

#include <cstdint>

inline namespace GAMECMD {

enum lottery_type : uint32_t {
  lottery_award_none = 0,
  lottery_award_item = 1,
  lottery_award_equipment = 2,
};

// A prize that can be drawn.
struct LotteryUnit {
  uint32_t nChanceType1 = 0;
  uint32_t nAwardType2 = lottery_award_none;
  uint32_t nAwardID3 = 0;
};

}  // namespace GAMECMD
