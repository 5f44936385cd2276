#pragma once

#include "server/features/modes/caves/caves.h"
#include "server/world/fight.h"

// Shared by the files of this folder: who defends which position, what that earns, and the fights.
namespace server {

constexpr uint32_t kCavePositions = 5;

struct CavePost {
  Cave* cave = nullptr;  // null: the ruler is in none
  uint32_t position = 0;
  CaveDefender& defender() const { return cave->defenders.at(position); }
};
CavePost PostOf(Game& game, uint64_t ruler);

// The first defender takes the cave for their guild; when the last one leaves, it is free again.
// The player's troops leave the stock, and go back to it.
void TakePost(Game& game, CavePost post, uint64_t ruler, const std::vector<ArmyDeploy>& army);
void LeavePost(Game& game, CavePost post);

uint32_t SecondsToCaveReward(Game& game);
uint32_t CrystalsOf(Game& game, const Cave& cave, const CaveDefender& defender);  // earned so far

struct GarrisonBonus {
  float attack = 0, defence = 0;
  uint32_t seconds_left = 0;
};
GarrisonBonus GarrisonBonusNow(Game& game);

// One fight, against the garrison or the defender at the highest position, who keep their losses.
// If nobody is left, the attacker's survivors move in.
Battle StormCave(Game& game, Cave& cave, const Side& attacker);

void AddCaveHolding(Game& game);

}  // namespace server
