#pragma once

#include "server/core/game.h"

// The leaderboards rank all rulers by their numbers of the moment. The others' stars and kills
// follow from their strength; the player's are counted.
namespace server {

// The power of the troops that the player has beaten.
struct Kills {
  uint32_t first_day = 0;  // since when this world counts everybody's
  uint64_t all = 0;
  std::map<uint32_t, uint64_t> by_week{};  // the last two
};

void AddRanks(Game& game);

}  // namespace server
