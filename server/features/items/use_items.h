#pragma once

#include "server/core/game.h"

// What is used up out of the bag: boosts, resources, experience, energy, chests, names, portraits.
namespace server {

void AddUseItems(Game& game);

}  // namespace server
