#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <stdexcept>

namespace BattleLogic {

// Knuth's subtractive generator. The servers use the same one, so a replay needs no more than the
// battle's seed. Differences of its entries wrap around in 32 bits, and the start value is negative
// for large seeds: both are part of the sequence.
class Random {
 public:
  Random();  // seeded with the time since the system started
  explicit Random(int32_t Seed);

  // From minValue up to but excluding maxValue. If that leaves no choice, nothing is drawn.
  int32_t Next(int32_t minValue, int32_t maxValue) {
    if (maxValue < minValue) throw std::out_of_range("Min value is greater than max value.");
    const uint32_t range = static_cast<uint32_t>(maxValue) - static_cast<uint32_t>(minValue);
    if (range <= 1) return minValue;
    return static_cast<int32_t>(minValue + static_cast<int64_t>(Sample() * range));
  }
  int32_t Next(int32_t maxValue);
  int32_t Next();
  void NextBytes(std::span<uint8_t> buffer);  // given
  double NextDouble() { return Sample(); }

  double Sample() {
    if (++inext >= 56) inext = 1;
    if (++inextp >= 56) inextp = 1;
    return (SeedArray[inext] = Difference(SeedArray[inext], SeedArray[inextp])) * kScale;
  }

 private:
  static constexpr int32_t kModulus = 2147483647;
  static constexpr double kScale = 1.0 / kModulus;

  static int32_t Difference(int32_t a, int32_t b) {
    const auto difference =
        static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
    return difference < 0 ? difference + kModulus : difference;
  }

  std::array<int32_t, 56> SeedArray{};  // entry 0 is never used
  int32_t inext = 0;
  int32_t inextp = 31;
};

}  // namespace BattleLogic
