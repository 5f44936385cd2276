#pragma once

#include "server/core/game.h"

namespace server {

// Starts a timed status of the player, or makes it last longer.
void GiveStatus(Game& game, uint32_t status, uint32_t seconds);
// Told to listeners when a status has been given, and when it has ended.
struct StatusGiven {
  uint32_t status = 0;
};
struct StatusEnded {
  uint32_t status = 0;
};
void EndStatus(Game& game, uint32_t status);  // before its time, if it runs
// What the status adds while it runs, as a fraction; 0 otherwise.
float StatusRate(Game& game, uint32_t status);

void AddStatus(Game& game);

}  // namespace server
