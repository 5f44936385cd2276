#pragma once

#include "server/core/game.h"

// Items that are used up: for boosts, resources, experience, energy, chests, names and portraits.
namespace server {

void AddUseItems(Game& game);

}  // namespace server
