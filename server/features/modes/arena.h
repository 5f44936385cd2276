#pragma once

#include "protocol/arena.h"
#include "server/features/modes/tries.h"

// The arena: all rulers stand on one ladder, and whoever beats a higher one trades places with
// them. Copies of the armies fight, so nobody loses troops.
namespace server {

// The arena's combat type in logs and deeds. COMBAT_TYPE has none: the client never asks for it.
constexpr uint32_t kArenaFight = 400;

struct Arena {
  std::vector<uint64_t> ladder{};     // read it with ArenaLadder, which fills it
  std::vector<ArmyDeploy> defence{};  // the player's formation, for attacks, too
  std::vector<uint64_t> offered{};    // the opponents that the player was last shown
  Tries tries{};
  uint64_t cooldown = 0;              // the event of its Work
  std::vector<ArenaCombatLog> log{};  // the newest first
};

// The rulers' ids, the best first. The player joins at the end with the first defence.
const std::vector<uint64_t>& ArenaLadder(Game& game);
uint32_t ArenaRank(Game& game, uint64_t ruler);  // from 1; 0: not on the ladder
Tries& ArenaTries(Game& game);                   // today's

void AddArena(Game& game);

}  // namespace server
