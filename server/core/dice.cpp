#include "server/core/dice.h"

namespace server {

// SplitMix64: even neighbouring seeds give unrelated throws.
uint32_t Dice::Next() {
  uint64_t mixed = state += 0x9e3779b97f4a7c15;
  mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
  mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
  return static_cast<uint32_t>((mixed ^ (mixed >> 31)) >> 32);
}

void AddDice(Game& game) { game.Keep("dice", Dice{static_cast<uint64_t>(game.world())}); }

}  // namespace server
