#pragma once

#include "server/core/game.h"

// Diamond packs and their bonuses, free diamonds, the timed store and the lottery.
namespace server {

void AddPurchases(Game& game);
void AddTimedStore(Game& game);
void AddLottery(Game& game);

inline void AddStore(Game& game) {
  AddPurchases(game);
  AddTimedStore(game);
  AddLottery(game);
}

}  // namespace server
