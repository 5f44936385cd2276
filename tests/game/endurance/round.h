// The tests of this folder play a short round, or a long one under `./test --long`.
//
//   for (int seed = 1; seed <= (LongRound() ? 200 : 2); ++seed) ...
#pragma once
#include <cstdlib>

inline bool LongRound() { return std::getenv("QUENDIRT_LONG") != nullptr; }
