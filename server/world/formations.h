#pragma once

#include "protocol/units.h"
#include "server/core/game.h"

// The formations that requests carry, and how their troops leave the stock and return to it.
//
//   const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData5);
//   if (CheckFormation(game, army) != Fault::kNone) return game.Reply(...);
//   TakeArmy(game, army);
namespace server {

std::vector<ArmyDeploy> ParseFormation(const Bytes& data);

// The guard of a place, from a table's "level*count*level*count". Its positions are filled with the
// four kinds of soldiers in turn.
std::vector<ArmyDeploy> ParseGuard(std::string_view text);

enum class Fault {
  kNone,
  kEmpty,
  kBadPlace,  // a position outside the six, taken twice, empty, or fuller than the command allows
  kTooFew,
};
// `standing`: troops outside the stock that are free for this formation.
Fault CheckFormation(Game& game, const std::vector<ArmyDeploy>& army,
                     const std::vector<ArmyDeploy>& standing = {});

// Both push the new stock. Pass `push` as false if the client subtracts the troops itself.
void TakeArmy(Game& game, const std::vector<ArmyDeploy>& army, bool push = true);
void ReturnArmy(Game& game, const std::vector<ArmyDeploy>& army);

uint32_t LoadOf(const std::vector<ArmyDeploy>& army);  // how much the army can carry

// Told when all of the player's troops are to be counted: each feature that keeps some outside the
// stock adds them to `away`.
struct RollCall {
  std::vector<ArmyDeploy>& away;
};
std::vector<ArmyUnit> AllTroops(Game& game);

}  // namespace server
