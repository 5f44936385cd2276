#pragma once

#include "server/features/modes/caves/caves.h"
#include "server/world/fight.h"

// What the files of this folder share: who stands where, what he earns, and how he is fought.
namespace server {

constexpr uint32_t kCavePositions = 5;

struct CavePost {
  Cave* cave = nullptr;  // null: he stands in none
  uint32_t position = 0;
  CaveDefender& defender() const { return cave->defenders.at(position); }
};
CavePost PostOf(Game& game, uint64_t ruler);

// The first defender makes the cave his guild's; without the last it is free again. The player's
// troops leave his stock, and go back to it.
void TakePost(Game& game, CavePost post, uint64_t ruler, const std::vector<ArmyDeploy>& army);
void LeavePost(Game& game, CavePost post);

uint32_t SecondsToCaveReward(Game& game);
uint32_t CrystalsOf(Game& game, const Cave& cave, const CaveDefender& defender);  // so far

struct GarrisonBonus {
  float attack = 0, defence = 0;
  uint32_t seconds_left = 0;
};
GarrisonBonus GarrisonBonusNow(Game& game);

// One fight, against the garrison or the foremost defender, who keep their wounds. The attacker's
// survivors move in if nobody is left.
Battle StormCave(Game& game, Cave& cave, const Side& attacker);

void AddCaveHolding(Game& game);

}  // namespace server
