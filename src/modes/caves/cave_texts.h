// What the windows of the crystal caves all show of one.
#pragma once
#include <string>

#include "protocol/caves.h"

std::string YieldText(const GlobalMine& cave);  // "5/10m": crystals, and how often
std::string PictureOf(const GlobalMine& cave);  // it grows with the level
std::string TimeUntil(int64_t end);             // "1m5s", and "0s" when it is over
