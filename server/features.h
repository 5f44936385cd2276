#pragma once

#include "server/core/game.h"

namespace server {

// Each feature of the game that the local server plays adds itself here.
void AddFeatures(Game& game);

}  // namespace server
