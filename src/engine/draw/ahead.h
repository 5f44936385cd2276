// Pictures that must be ready in the very frame in which they come into view.
#pragma once
#include <string_view>

#include "engine/scene/geometry.h"

namespace engine {

// Has art without cuts drawn at this size, in units, after everything that the screen waits for.
void DrawAhead(std::string_view art, Vec size);

float PixelsPerUnit();

}  // namespace engine
