#pragma once

#include "server/core/game.h"

// The workshop's three production lines: items, equipment and diamonds.
namespace server {

void AddWorkshop(Game& game);

}  // namespace server
