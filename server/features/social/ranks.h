#pragma once

#include "server/core/game.h"

// The leaderboards rank all rulers by their current numbers. The other rulers' stars and kills
// follow from their strength; the player's are counted.
namespace server {

// The power of the troops that the player has beaten.
struct Kills {
  uint32_t first_day = 0;  // the day from which the other rulers' kills count
  uint64_t all = 0;
  std::map<uint32_t, uint64_t> by_week{};  // the last two weeks
};

void AddRanks(Game& game);

}  // namespace server
