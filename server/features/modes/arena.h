#pragma once

#include "protocol/arena.h"
#include "server/features/modes/tries.h"

// The arena: all rulers stand on one ladder, and who beats one above him takes his place. Armies
// fight there as copies, so nobody loses troops.
namespace server {

// The combat type of its logs and deeds. COMBAT_TYPE has none: the client never asks for it.
constexpr uint32_t kArenaFight = 400;

struct Arena {
  std::vector<uint64_t> ladder{};     // read it with ArenaLadder, which fills it at first
  std::vector<ArmyDeploy> defence{};  // the player's; he also attacks with it
  std::vector<uint64_t> offered{};    // the opponents that he was last shown
  Tries tries{};
  uint64_t cooldown = 0;              // its work's event
  std::vector<ArenaCombatLog> log{};  // the newest first
};

// The rulers' ids, the best first. The player joins at the end with his first defence.
const std::vector<uint64_t>& ArenaLadder(Game& game);
uint32_t ArenaRank(Game& game, uint64_t ruler);  // from 1; 0: he is not on the ladder
Tries& ArenaTries(Game& game);                   // of today

void AddArena(Game& game);

}  // namespace server
