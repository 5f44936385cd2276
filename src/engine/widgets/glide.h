// How dragged things coast, and how they come back when pulled too far.
#pragma once
#include "engine/scene/geometry.h"

namespace engine {

// SpringStep and Coast count in whole milliseconds, so that a glide looks the same at every frame
// rate.
Vec SpringStep(Vec from, Vec to, float strength, double seconds);
// Returns the distance covered while the speed wears off.
Vec Coast(Vec& speed, float strength, double seconds);

// By how much the content has to move to fill the view again, or to lie within it when it fits.
Vec BringInside(const Box& content, const Box& view);

}  // namespace engine
