#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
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

// A total stays at its top instead of wrapping.
inline void AddUpToTop(uint32_t& total, uint64_t more) {
  total = static_cast<uint32_t>(std::min<uint64_t>(total + more, UINT32_MAX));
}
