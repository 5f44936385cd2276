#pragma once

#include "server/core/game.h"

namespace server {

// His address and password, what others see of him, and gift codes.
void AddAccount(Game& game);

}  // namespace server
