// The player's way to the next level.
#pragma once
#include <cstdint>

uint32_t NextLevelExp();  // what it takes; at the last level, what the player has
float ShareOfLevel();     // from 0 to 1
