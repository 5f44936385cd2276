#pragma once

#include "server/core/game.h"

// Wearing and fusing pieces of equipment.
namespace server {

void AddEquipment(Game& game);

}  // namespace server
