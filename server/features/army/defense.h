#pragma once

#include "protocol/march.h"
#include "protocol/units.h"
#include "server/core/game.h"

// The guard of the player's wall. Its troops are not in the stock, so it fights with Losses::kAway,
// and the survivors go back to it:
//
//   game.Get<Wall>().guards = ToArmyDeploy(battle.Defenders());
namespace server {

struct Wall {
  std::vector<ArmyDeploy> guards{};
  bool auto_assist = true;  // a stronger ally defends in the guards' place
};

void AddDefense(Game& game);

}  // namespace server
