// The player's progress towards the next level.
#pragma once
#include <cstdint>

uint32_t NextLevelExp();  // what the next level takes; at the last level, what the player has
float LevelProgress();    // from 0 to 1
