#pragma once

#include "protocol/caves.h"
#include "protocol/units.h"
#include "server/core/game.h"

// The crystal caves. A guild holds one cave at most. An attack meets the defender at the highest
// position, and whoever beats the last one takes the cave. After the table's ResetTime everybody
// goes home and the caves begin anew: some free, some held by other guilds.
namespace server {

struct CaveDefender {
  uint64_t ruler = 0;
  std::vector<ArmyDeploy> army{};  // the player's troops here are not in the stock
  uint32_t since = 0;
};

struct Cave {
  uint32_t id = 0;  // from 1; also the cave's level
  uint64_t guild = 0;
  std::map<uint32_t, CaveDefender> defenders{};  // by position; never empty while a guild holds it
  std::vector<ArmyDeploy> garrison{};            // defends the cave while nobody else does
};

struct Caves {
  std::vector<Cave> all{};
  uint32_t begin = 0, end = 0;  // Unix time; rewards and bonuses count from `begin`
};

// Returns the caves, laid out anew if their time is over; none while the event does not run.
Caves& OpenCaves(Game& game);
bool HoldsCave(Game& game, uint64_t guild);
// This ruler fights through the defenders of the player's cave, one after the other.
void RaidCave(Game& game, uint64_t rival);

void AddCaves(Game& game);

}  // namespace server
