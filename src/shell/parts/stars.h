// A quality as a row of stars: two points make a full star, and an odd one half a star at the end.
#pragma once
#include <cstdint>

#include "shell/engine_names.h"

namespace PelmCmn {

// The list's template is the star, of any size. The stars are 10 units apart, those of crystals 9.
void ShowEquipStar(List& star_obj, int32_t quality);
void ShowCrystalStar(List& star_obj, int32_t quality);

}  // namespace PelmCmn
