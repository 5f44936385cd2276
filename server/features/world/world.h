#pragma once

#include "server/core/game.h"

// The player looks at the map, scouts, and moves his city.
namespace server {

void AddWorld(Game& game);

}  // namespace server
