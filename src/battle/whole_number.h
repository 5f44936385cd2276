#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

// Conversions from float to int32_t. Values out of range give the nearest limit, NaN gives 0.
constexpr float kInt32Limit = 2147483648.0f;

// Truncates toward zero.
inline int32_t WholeNumber(float value) {
  if (std::abs(value) < kInt32Limit) return static_cast<int32_t>(value);
  if (std::isnan(value)) return 0;
  return value < 0 ? std::numeric_limits<int32_t>::min() : std::numeric_limits<int32_t>::max();
}

// Battles round for every hit, and nearly always a value for which a plain cast will do.
inline bool CanTruncate(float value) { return value >= 0 && value < kInt32Limit; }

inline int32_t RoundUp(float value) {
  if (!CanTruncate(value)) [[unlikely]]
    return WholeNumber(std::ceil(value));
  const auto whole = static_cast<int32_t>(value);
  return whole + (static_cast<float>(whole) < value);
}

inline int32_t RoundDown(float value) {
  if (!CanTruncate(value)) [[unlikely]]
    return WholeNumber(std::floor(value));
  return static_cast<int32_t>(value);
}
