#pragma once

#include "server/core/game.h"

namespace server {

// Items that start a status or bring energy.
void AddUseItems(Game& game);

}  // namespace server
