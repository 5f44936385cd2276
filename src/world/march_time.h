// How long the player's troops would take from the city to a place on the map.
#pragma once
#include <cstdint>
#include <string>

#include "config/march_time.h"

int32_t MarchSecondsTo(uint32_t x, uint32_t y);

// "March time 12m40s", red from an hour on; otherwise white or in the label's own colour.
enum class ShortMarch { kPlain, kWhite };
std::string MarchTimeText(uint32_t x, uint32_t y, ShortMarch look = ShortMarch::kPlain);
