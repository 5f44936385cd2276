#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>

// Truncates toward zero. A value out of range gives the nearest limit, NaN gives 0.
template <std::integral Int, std::floating_point Float>
Int ToInteger(Float value) {
  using Limits = std::numeric_limits<Int>;
  if (std::isnan(value)) return 0;
  if (value <= static_cast<Float>(Limits::min())) return Limits::min();
  if (value >= static_cast<Float>(Limits::max())) return Limits::max();
  return static_cast<Int>(value);
}

// Rounds to the nearest integer, and halves to the even one: 12.5 gives 12, 13.5 gives 14.
template <std::integral Int, std::floating_point Float>
Int RoundToEven(Float value) {
  return ToInteger<Int>(std::nearbyint(value));
}

// Adds to a total, which stops at its maximum instead of wrapping around.
inline void AddSaturated(uint32_t& total, uint64_t more) {
  total = static_cast<uint32_t>(std::min<uint64_t>(total + more, UINT32_MAX));
}
