/*
 * Fills the table from which Sample draws, and derives whole numbers and bytes from those draws.
 * Each draw changes the table, so equal seeds give equal results only if the calls also come in
 * the same order.
 */
#include "battle/random.h"

#include <chrono>
#include <cstdlib>
#include <limits>
#include <stdexcept>

namespace BattleLogic {

Random::Random()
    : Random(static_cast<int32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(
                                      std::chrono::steady_clock::now().time_since_epoch())
                                      .count())) {}

Random::Random(int32_t Seed) {
  // The absolute value of the smallest int32_t does not fit into the type. Seeds that differ only
  // in sign give the same sequence.
  const int32_t start = Seed == std::numeric_limits<int32_t>::min() ? kModulus : std::abs(Seed);
  int32_t mj = 161803398 - start;
  SeedArray[55] = mj;
  int32_t mk = 1;
  for (int i = 1; i < 55; ++i) {
    // Visits the entries 1 to 54 once each, in the order 21, 42, 8 and so on, because 21 and 55
    // share no factor.
    const int ii = 21 * i % 55;
    SeedArray[ii] = mk;
    mk = Difference(mj, mk);
    mj = SeedArray[ii];
  }
  for (int pass = 0; pass < 4; ++pass) {
    for (int i = 1; i < 56; ++i) {
      SeedArray[i] = Difference(SeedArray[i], SeedArray[1 + (i + 30) % 55]);
    }
  }
}

int32_t Random::Next(int32_t maxValue) {
  if (maxValue < 0) throw std::out_of_range("Max value is less than min value.");
  // Cuts off the fraction: a sample of 0.73 with maxValue 10 gives 7. A maxValue of 0 still uses
  // up a draw.
  return static_cast<int32_t>(Sample() * maxValue);
}

int32_t Random::Next() { return Next(kModulus); }

void Random::NextBytes(std::span<uint8_t> buffer) {
  for (uint8_t& byte : buffer) byte = static_cast<uint8_t>(static_cast<int32_t>(Sample() * 256));
}

}  // namespace BattleLogic
