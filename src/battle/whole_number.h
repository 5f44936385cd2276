#pragma once

#include <cstdint>
#include <limits>

// The integer part. Beyond 32 bits it stops at the limit; what is not a number is 0.
inline int32_t WholeNumber(float value) {
  using Limits = std::numeric_limits<int32_t>;
  if (value >= -2147483648.0f && value < 2147483648.0f) return static_cast<int32_t>(value);
  if (value != value) return 0;
  return value < 0 ? Limits::min() : Limits::max();
}
