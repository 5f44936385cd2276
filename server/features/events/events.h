#pragma once

#include "server/core/game.h"

// What each event counts. Rounds, boards and the rewards for ranks are in world/events.h.
namespace server {

// What the whole world's production is multiplied by: 1 unless the production event runs.
float ProductionEventBonus(Game& game);

void AddEvents(Game& game);  // calls the two below
void AddDevelopment(Game& game);
void AddArenaEvent(Game& game);

}  // namespace server
