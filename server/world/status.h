#pragma once

#include "server/core/game.h"

namespace server {

// Starts a timed status of the player's, or makes it last longer.
void GiveStatus(Game& game, uint32_t status, uint32_t seconds);
// Told to those who listen when that has happened, and when it is over.
struct StatusGiven {
  uint32_t status = 0;
};
struct StatusEnded {
  uint32_t status = 0;
};
void EndStatus(Game& game, uint32_t status);  // before its time; nothing if it doesn't run
// What the status adds while it runs, as a fraction; else 0.
float StatusRate(Game& game, uint32_t status);

void AddStatus(Game& game);

}  // namespace server
