#pragma once

#include "server/core/game.h"

// Repeatable random numbers: the same seed gives the same throws on every machine.
//
//   Dice dice{x * 400 + y};           // for what can be derived again and is not saved
//   Luck(game).Between(3, 8);         // for what happens in the game
namespace server {

struct Dice {
  uint64_t state = 0;

  uint32_t Next();
  uint32_t Below(size_t count) { return count == 0 ? 0 : static_cast<uint32_t>(Next() % count); }
  uint32_t Between(uint32_t least, uint32_t most) {
    return least + Below(size_t{most} - least + 1);
  }
  template <class List>
  const auto& OneOf(const List& list) {
    return list[Below(std::size(list))];
  }
};

// The world's own dice, which are saved with it.
inline Dice& Luck(Game& game) { return game.Get<Dice>(); }

void AddDice(Game& game);

}  // namespace server
