// Pictures that must be ready in the very frame in which they come into view.
#pragma once
#include <string_view>

#include "engine/scene/geometry.h"

namespace engine {

// Has a picture drawn at this size, in units, before it is shown, but after everything that the
// screen waits for. Not for art with borders that keep their size (see Cuts).
void DrawAhead(std::string_view art, Vec size);

float PixelsPerUnit();

}  // namespace engine
