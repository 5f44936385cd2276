// Days begin at midnight where the server lives, which is where the player does. What is counted by
// the day keeps a moment on it and not its number: so a traveller neither loses nor gains one.
#pragma once

#include <algorithm>
#include <chrono>
#include <ctime>

#include "server/core/game.h"

namespace server {

inline constexpr uint32_t kSecondsADay = 24 * 60 * 60;

// What the clocks there show beyond UTC.
inline int32_t ZoneOffset(uint32_t moment) {
  const std::time_t time = moment;
  std::tm there{};
  localtime_r(&time, &there);
  return static_cast<int32_t>(there.tm_gmtoff);
}

inline int32_t DayNumber(uint32_t moment) {
  const std::chrono::seconds there(int64_t{moment} + ZoneOffset(moment));
  return std::chrono::floor<std::chrono::days>(there).count();
}

// Looked for, since some days have 23 or 25 hours. Zones are quarters of an hour apart.
inline uint32_t NextMidnight(uint32_t moment) {
  constexpr uint32_t kQuarter = 15 * 60;
  uint32_t next = moment / kQuarter * kQuarter;
  do next += kQuarter;
  while (DayNumber(next) == DayNumber(moment));
  return next;
}

// How many have begun since `counted`, which becomes now. Below 0: the clock was set back.
inline int32_t NewDays(const Game& game, uint32_t& counted) {
  return DayNumber(game.Now()) - DayNumber(std::exchange(counted, game.Now()));
}

// None when the computer's clock was set back to before it.
inline uint32_t SecondsSince(const Game& game, uint32_t moment) {
  return game.Now() - std::min(game.Now(), moment);
}

}  // namespace server
