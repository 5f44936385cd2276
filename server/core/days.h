// What is counted by the day begins again at midnight, UTC.
#pragma once

#include "server/core/game.h"

namespace server {

inline constexpr uint32_t kSecondsADay = 24 * 60 * 60;

inline uint32_t DayNumber(const Game& game) { return game.Now() / kSecondsADay; }

}  // namespace server
