// What is counted by the day begins again at midnight, UTC.
#pragma once

#include <algorithm>

#include "server/core/game.h"

namespace server {

inline constexpr uint32_t kSecondsADay = 24 * 60 * 60;

inline uint32_t DayNumber(const Game& game) { return game.Now() / kSecondsADay; }

// None when the computer's clock was set back to before it.
inline uint32_t SecondsSince(const Game& game, uint32_t moment) {
  return game.Now() - std::min(game.Now(), moment);
}

}  // namespace server
