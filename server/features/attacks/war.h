#pragma once

#include "protocol/attacks.h"
#include "protocol/units.h"
#include "server/world/fight.h"
#include "server/world/map.h"
#include "server/world/marches.h"

// Shared by the files of this folder, and by the modes whose armies march or defend.
namespace server {

// ---- attacks.cpp
MapPlace PlayerHome(Game& game);
bool IsAlly(Game& game, uint64_t ruler);  // another member of the player's guild
std::vector<ArmyDeploy> ShareOf(std::vector<ArmyDeploy> troops, uint32_t tenths);
Side SideOf(Game& game, const Garrison& garrison);  // for troops that have left their city
// Mails the battle's log to the player. `owner`: whose city was fought for. `where` is added to the
// title, such as " in the caves".
void Report(Game& game, Battle battle, uint64_t owner = 0, const std::string& where = "");
void ReportLoad(Game& game, const March& march);  // mails the march's loot, if any
// A fight against the player's troops that stay somewhere. If they lose, the survivors go home.
Battle DefendPost(Game& game, March& post, uint32_t combat_type, const Side& attacker);

template <uint32_t kNumber>
void TellReturn(Game& game, const March& march) {
  game.Push(kNumber, STC_GAMECMD_MARCH_BACK_WORLDRES_T{march.id});  // all returns have this layout
}

// Pushes the return of a march, and mails what it has brought home.
template <uint32_t kNumber>
void TellReturnAndLoot(Game& game, const March& march) {
  TellReturn<kNumber>(game, march);
  ReportLoad(game, march);
}

// ---- sieges.cpp
Garrison OccupierAtHome(Game& game);
void Occupy(Game& game, uint64_t owner, const Garrison& occupier);  // {}: frees the city
// Leaves the holder of a city or a site with these troops, after a fight that the holder has won.
void ReduceHolder(Game& game, MapPlace place, std::vector<ArmyDeploy> left);
void OccupyCity(Game& game, March& march);
void LeaveCity(Game& game, March& march);

// ---- reinforcements.cpp
struct Reinforcement {
  uint64_t ruler = 0;
  std::vector<ArmyDeploy> army{};
  bool stands_down = false;  // by the player's choice
};
struct Reinforcements {
  std::map<uint32_t, Reinforcement> arrived{};  // in the player's city, by number
  uint32_t last_id = 0, defender = 0;  // `defender`: the ally that the player has chosen, if any
};
// The number of the ally who defends the city in place of the wall's guards; 0 if none does.
uint32_t DefendingAlly(Game& game);
void TellWhoDefends(Game& game);  // call it after a change of the wall or the allies
void ReduceReinforcement(Game& game, uint32_t id, std::vector<ArmyDeploy> left);
std::vector<Ruler> MatesByDistance(Game& game, uint64_t ruler);  // the guild mates, nearest first
// The nearest guild mate who has no troops with the player sets out, to reinforce or to rescue.
void CallForHelp(Game& game, uint32_t combat_type, uint32_t seconds);

// ---- mates.cpp
// Sends somebody against a guild mate whom the player can help, unless that happened lately or the
// guild is under attack.
void AttackMate(Game& game);

// ---- revenge.cpp
// The player has fought this ruler at that place. They strike back, unless enough others do today.
void Provoke(Game& game, uint64_t ruler, MapPlace place);

void AddCityAttacks(Game& game);
void AddSiteAttacks(Game& game);
void AddSieges(Game& game);
void AddReinforcements(Game& game);
void AddMates(Game& game);
void AddRevenge(Game& game);

}  // namespace server
