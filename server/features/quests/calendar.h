#pragma once

#include "server/core/game.h"

// A reward for each day in a row on which the player comes. After a day missed, and after the last
// one, the calendar begins again; what he has not claimed yet keeps waiting.
namespace server {

struct Calendar {
  uint32_t last_seen = 0;  // in days of Unix time, for earlier versions
  uint32_t reached = 0;
  std::vector<uint32_t> waiting{};  // one that was reached twice stands here twice
  uint32_t last_visit = 0;          // a moment, which those drop
};

void AddCalendar(Game& game);

}  // namespace server
