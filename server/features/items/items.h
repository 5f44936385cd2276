#pragma once

#include "server/core/game.h"

namespace server {

// The lists of the player's bag, and the shop.
void AddItems(Game& game);

}  // namespace server
