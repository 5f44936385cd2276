#pragma once

#include "protocol/battle.h"
#include "protocol/expedition.h"
#include "server/features/modes/tries.h"

// Expeditions: a team sends its members one by one against five levels, and shares the treasure if
// the last one falls. A try is spent when the team sets out.
namespace server {

struct TeamMember {
  uint64_t id = 0;
  std::vector<CombatArmyUnit> army{};  // the troops left; the player's are not in the stock
  uint32_t force = 0;                  // of the troops at the start; 0: none chosen yet
};

struct Team {
  uint64_t id = 0;  // 0: there is no such team
  uint32_t stage = 0;
  std::vector<TeamMember> members{};  // the leader first
  uint32_t end = 0;                   // when the team is dissolved
  std::set<uint64_t> gone{};          // members who left or were sent away: they can't join again
  bool fickle_leader = false;         // the leader leaves once there are two others

  uint32_t level = 0;  // 0: the team is still forming
  std::vector<CombatArmyUnit> defenders{};
  std::vector<BuriedTreasureLoot> loot{};
  uint32_t attacks = 0;
  uint64_t attacker = 0;  // the member on the way back from a fight, if any
  uint32_t back = 0;      // when the attacker is back
  bool won = false;       // whether the attacker has won
  Bytes log{};

  // The player's losses, by type and level: how many have fallen, and how many of those are dead.
  std::map<std::pair<uint32_t, uint32_t>, std::pair<uint32_t, uint32_t>> losses{};

  uint64_t Leader() const { return members.empty() ? 0 : members.front().id; }
  TeamMember* Find(uint64_t ruler);
  uint32_t Status() const;
};

struct Expeditions {
  uint32_t max_stage = 0;  // the highest one won
  Tries tries{};
  Team own{};
  // The others' teams are derived from stage and hour. These are the ones that the player has been
  // in, as they were when the player left; one without members is over.
  std::map<uint64_t, Team> left{};
  uint32_t founded = 0;
};

Tries& ExpeditionTries(Game& game);  // today's

void AddExpedition(Game& game);

}  // namespace server
