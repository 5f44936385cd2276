#pragma once

#include <cstdint>

// The player's way to the next level.
uint32_t NextLevelExp();  // what it takes; at the last level, what the player has
float ShareOfLevel();     // from 0 to 1
