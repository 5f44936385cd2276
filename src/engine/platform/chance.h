// Random numbers for things that are only seen or heard. Tests seed them, so that a run repeats.
#pragma once
#include <random>

namespace engine {

inline std::minstd_rand& Chance() {
  static std::minstd_rand chance(std::random_device{}());
  return chance;
}

inline int Between(int lowest, int highest) {
  return std::uniform_int_distribution(lowest, highest)(Chance());
}

}  // namespace engine
