#pragma once

#include "server/core/game.h"

namespace server {

// Training, upgrades and the hospital.
void AddArmy(Game& game);

}  // namespace server
