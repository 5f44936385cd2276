#pragma once

#include "server/core/game.h"

namespace server {

// The commander's skills.
void AddSkills(Game& game);

}  // namespace server
