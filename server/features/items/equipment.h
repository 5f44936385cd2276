#pragma once

#include "server/core/game.h"

// Wearing and fusing the pieces of the bag.
namespace server {

void AddEquipment(Game& game);

}  // namespace server
