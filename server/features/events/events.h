#pragma once

#include "server/core/game.h"

// What each event counts. Rounds, boards and the rewards for places lie in world/events.h.
namespace server {

// What the whole world's production is multiplied by: 1 while there is no such event.
float ProductionEventBonus(Game& game);

void AddEvents(Game& game);  // the list, the small events, and the two below
void AddDevelopment(Game& game);
void AddArenaEvent(Game& game);

}  // namespace server
