#pragma once

#include "protocol/attacks.h"
#include "protocol/units.h"
#include "server/world/fight.h"
#include "server/world/map.h"
#include "server/world/marches.h"

// What the files of this folder share, and the modes whose armies march or defend.
namespace server {

// ---- attacks.cpp
MapPlace PlayerHome(Game& game);
bool IsAlly(Game& game, uint64_t ruler);  // another member of the player's guild
std::vector<ArmyDeploy> ShareOf(std::vector<ArmyDeploy> troops, uint32_t tenths);
Side SideOf(Game& game, const Garrison& garrison);  // troops that have left their city
// Mails the log. `owner`: whose city it was about. `where` ends the title: " in the caves".
void Report(Game& game, Battle battle, uint64_t owner = 0, const std::string& where = "");
void ReportLoad(Game& game, const March& march);  // mails what it has brought home, if anything
// Against the player's troops that stay somewhere. If they lose, those who are left go home.
Battle DefendPost(Game& game, March& post, uint32_t combat_type, const Side& attacker);

template <uint32_t kNumber>
void TellReturn(Game& game, const March& march) {
  game.Push(kNumber, STC_GAMECMD_MARCH_BACK_WORLDRES_T{march.id});  // all are of this shape
}

template <uint32_t kNumber>
void Unload(Game& game, const March& march) {
  TellReturn<kNumber>(game, march);
  ReportLoad(game, march);
}

// ---- sieges.cpp
Garrison OccupierAtHome(Game& game);
void Occupy(Game& game, uint64_t owner, const Garrison& occupier);  // {}: his city is free again
// What is left of who occupies a city or gathers at a site, after a fight that he won.
void WearHolder(Game& game, MapPlace place, std::vector<ArmyDeploy> left);
void OccupyCity(Game& game, March& march);
void LeaveCity(Game& game, March& march);

// ---- reinforcements.cpp
struct Reinforcement {
  uint64_t ruler = 0;
  std::vector<ArmyDeploy> army{};
  bool stands_down = false;  // as the player wishes
};
struct Reinforcements {
  std::map<uint32_t, Reinforcement> arrived{};  // in the player's city, by their number
  uint32_t last_id = 0, defender = 0;           // the one whom the player has chosen, if any
};
// Who defends the player's city in place of the wall's guard; 0: nobody does.
uint32_t DefendingAlly(Game& game);
void TellWhoDefends(Game& game);  // after the wall or the allies have changed
void WearReinforcement(Game& game, uint32_t id, std::vector<ArmyDeploy> left);
std::vector<Ruler> MatesByDistance(Game& game, uint64_t ruler);  // of his guild, the nearest first
// The nearest guild mate who has no troops with the player sets out, to reinforce or to rescue.
void CallForHelp(Game& game, uint32_t combat_type, uint32_t seconds);

// ---- mates.cpp
// Somebody marches on a guild mate whom the player can help, now and then.
void AttackMate(Game& game);

// ---- revenge.cpp
// The player has fought this ruler at that place. He strikes back, unless enough others do today.
void Provoke(Game& game, uint64_t ruler, MapPlace place);

void AddCityAttacks(Game& game);
void AddSiteAttacks(Game& game);
void AddSieges(Game& game);
void AddReinforcements(Game& game);
void AddMates(Game& game);
void AddRevenge(Game& game);

}  // namespace server
