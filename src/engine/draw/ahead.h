// Pictures that must be there in the frame in which they first come into view.
#pragma once
#include <string_view>

#include "engine/scene/geometry.h"

namespace engine {

// Has art without cuts drawn in this size, in units, after all that the screen waits for.
void DrawAhead(std::string_view art, Vec size);

float PixelsPerUnit();

}  // namespace engine
