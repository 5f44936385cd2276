#pragma once

#include "server/core/game.h"

// Looking at the map, scouting, and moving the player's city.
namespace server {

void AddWorld(Game& game);

}  // namespace server
