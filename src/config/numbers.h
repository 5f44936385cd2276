#pragma once

#include <cmath>
#include <concepts>
#include <limits>

// Cuts toward zero. A value outside the range gives the nearest end of it, a non-number gives 0.
template <std::integral Int, std::floating_point Float>
Int ToInteger(Float value) {
  using Limits = std::numeric_limits<Int>;
  if (std::isnan(value)) return 0;
  if (value <= static_cast<Float>(Limits::min())) return Limits::min();
  if (value >= static_cast<Float>(Limits::max())) return Limits::max();
  return static_cast<Int>(value);
}

// To the nearest, halves to the even neighbour: 12.5 gives 12, 13.5 gives 14.
template <std::integral Int, std::floating_point Float>
Int RoundToEven(Float value) {
  return ToInteger<Int>(std::nearbyint(value));
}
