// Days begin at midnight in this computer's time zone, which is the player's. Whatever is counted
// by the day stores a moment on that day instead of its number, so that a player who travels to
// another zone neither loses nor gains a day.
#pragma once

#include <algorithm>
#include <chrono>
#include <ctime>

#include "server/core/game.h"

namespace server {

inline constexpr uint32_t kSecondsADay = 24 * 60 * 60;

// How many seconds local time is ahead of UTC.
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

// Searched for, since some days have 23 or 25 hours. Zones are whole quarters of an hour apart.
inline uint32_t NextMidnight(uint32_t moment) {
  constexpr uint32_t kQuarter = 15 * 60;
  uint32_t next = moment / kQuarter * kQuarter;
  do next += kQuarter;
  while (DayNumber(next) == DayNumber(moment));
  return next;
}

// The days begun since `counted`, which is then set to now. Negative if the clock was set back.
inline int32_t NewDays(const Game& game, uint32_t& counted) {
  return DayNumber(game.Now()) - DayNumber(std::exchange(counted, game.Now()));
}

// 0 if the computer's clock was set back to before `moment`.
inline uint32_t SecondsSince(const Game& game, uint32_t moment) {
  return game.Now() - std::min(game.Now(), moment);
}

}  // namespace server
