#pragma once

#include "server/core/game.h"

namespace server {

// The player's e-mail address and password, what others see of the player, and gift codes.
void AddAccount(Game& game);

}  // namespace server
