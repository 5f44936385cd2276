#pragma once

#include "server/core/game.h"

// A reward for each day in a row on which the player plays. After a missed day, and after the last
// reward, the calendar begins again; rewards that are not claimed yet keep waiting.
namespace server {

struct Calendar {
  uint32_t last_seen = 0;  // in days of Unix time, for earlier versions
  uint32_t reached = 0;
  std::vector<uint32_t> waiting{};  // a day reached twice is in here twice
  uint32_t last_visit = 0;          // Unix time; earlier versions drop it
};

void AddCalendar(Game& game);

}  // namespace server
