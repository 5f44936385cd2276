#pragma once

#include "protocol/battle.h"
#include "protocol/expedition.h"
#include "server/features/modes/tries.h"

// Expeditions: a team sends its members one by one against five levels, and shares the treasure if
// the last one falls. A try is spent when the team sets out.
namespace server {

struct TeamMember {
  uint64_t id = 0;
  std::vector<CombatArmyUnit> army{};  // what is left of it; the player's is out of his stock
  uint32_t force = 0;                  // that he brought; 0: he has not chosen yet
};

struct Team {
  uint64_t id = 0;  // 0: there is no such team
  uint32_t stage = 0;
  std::vector<TeamMember> members{};  // the leader first
  uint32_t end = 0;                   // then it is dissolved
  std::set<uint64_t> gone{};          // who has left or was sent away does not come back
  bool fickle_leader = false;         // he goes as soon as the team can do without him

  uint32_t level = 0;  // 0: it is forming
  std::vector<CombatArmyUnit> defenders{};
  std::vector<BuriedTreasureLoot> loot{};
  uint32_t attacks = 0;
  uint64_t attacker = 0;  // who is on his way back
  uint32_t back = 0;      // when he is
  bool won = false;       // his fight
  Bytes log{};

  // Of the player, by type and level: how many have fallen, and how many of them are dead.
  std::map<std::pair<uint32_t, uint32_t>, std::pair<uint32_t, uint32_t>> losses{};

  uint64_t Leader() const { return members.empty() ? 0 : members.front().id; }
  TeamMember* Find(uint64_t ruler);
  uint32_t Status() const;
};

struct Expeditions {
  uint32_t max_stage = 0;  // the highest one won
  Tries tries{};
  Team own{};
  // The others' teams follow from stage and hour. These are the ones that the player has been in,
  // as he left them; one without members is over.
  std::map<uint64_t, Team> left{};
  uint32_t founded = 0;
};

Tries& ExpeditionTries(Game& game);  // of today

void AddExpedition(Game& game);

}  // namespace server
