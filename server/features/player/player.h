#pragma once

#include "server/core/game.h"

namespace server {

// The player's record, the cards of all rulers, and what the city earns.
void AddPlayer(Game& game);

}  // namespace server
