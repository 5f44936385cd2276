#pragma once

#include "server/core/game.h"

namespace server {

// Adds all features of the local server to `game`.
void AddFeatures(Game& game);

}  // namespace server
