// A quality as a row of stars: two points for a full one, an odd one for a half at the end.
#pragma once
#include <cstdint>

#include "shell/engine_names.h"

namespace PelmCmn {

// The list's template is the star, of any size; the stars stand 10 apart, for crystals 9.
void ShowEquipStar(List& star_obj, int32_t quality);
void ShowCrystalStar(List& star_obj, int32_t quality);

}  // namespace PelmCmn
