#pragma once

#include "config/player_facts.h"
#include "config/tables/player_tables.h"
#include "protocol/units.h"
#include "server/core/game.h"

// What the player's research, skills, equipment, guild, VIP level and boosts are worth. The rules
// are the client's own, so that a time shown is the time taken.
//
//   const uint32_t seconds = Quickened(game, Boon::kBuilding, row.BuildTime);
//   if (num > Command(game)) return Refuse();
namespace server {

// What the rules in config/ ask about the player, and what else this world wants to know. The
// features that know the answers set them.
struct WorldFacts : PlayerFacts {
  Count building_level = [](uint32_t) { return 0u; };  // the highest of its BuildingSort
  Count ship_level = [](uint32_t) { return 0u; };      // of a special technology
};
WorldFacts& Facts(Game& game);

enum class Boon {
  kIron,
  kOil,
  kSilicon,
  kGold,
  kStorage,
  kBuilding,
  kTraining,
  kGathering,
  kExperience,
};

// What research and boost together multiply by: 1 without either.
float Bonus(Game& game, Boon boon);
uint32_t Raised(Game& game, Boon boon, uint32_t amount);    // rounded down
uint32_t Quickened(Game& game, Boon boon, double seconds);  // rounded up
float TechRate(Game& game, uint32_t tech);                  // research alone, by TECH_TYPE

uint32_t Command(Game& game);  // how many soldiers one position holds
const VipRightInfo& VipRights(Game& game);

// The six strongest positions that the player could fill from these soldiers.
std::vector<ArmyDeploy> StrongestFormation(Game& game, std::vector<ArmyUnit> stock);
// What these soldiers are worth under their ruler. Only the player's research and skills are known;
// 0: one of the game's own armies.
uint32_t ForceOf(Game& game, uint64_t ruler, const std::vector<ArmyDeploy>& troops);
struct Power {
  uint32_t formation = 0, total = 0;  // of that formation; of all of them and his warships
};
Power PowerOf(Game& game, const std::vector<ArmyUnit>& stock);

}  // namespace server
