#pragma once

#include "server/core/game.h"

namespace server {

// The commander's skills.
uint32_t SkillLevel(Game& game, uint32_t skill);

void AddSkills(Game& game);

}  // namespace server
