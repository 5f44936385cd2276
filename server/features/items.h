#pragma once

#include "protocol/items.h"
#include "server/core/game.h"

// The player's bag.
namespace server {

struct Bag {
  std::map<uint32_t, uint32_t> items{};  // the number of each
};

// False, and nothing is taken, when one is lacking. The reply in hand tells the client what it
// lost.
bool TakeItems(Game& game, const std::vector<ItemUnit>& cost);

void AddItems(Game& game);

}  // namespace server
