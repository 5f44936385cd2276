#pragma once

#include "server/core/game.h"

namespace server {

// Ends any work earlier, for diamonds or items.
void AddSpeedUp(Game& game);

}  // namespace server
