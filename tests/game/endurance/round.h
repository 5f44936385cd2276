// The tests of this folder play a short round, or a long one under `./test --long`. Random choices
// are the same each time, unless QUENDIRT_SEED=7 gives all tests another seed.
//
//   for (int round = 0; round < (LongRound() ? 200 : 2); ++round) ...
#pragma once
#include <cstdint>
#include <cstdlib>

inline bool LongRound() { return std::getenv("QUENDIRT_LONG") != nullptr; }

inline uint32_t ChosenSeed() {
  const char* seed = std::getenv("QUENDIRT_SEED");
  return seed ? static_cast<uint32_t>(std::strtoul(seed, nullptr, 10)) : 0;
}
