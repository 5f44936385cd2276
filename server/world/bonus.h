#pragma once

#include "config/player_facts.h"
#include "config/tables/player_tables.h"
#include "protocol/units.h"
#include "server/core/game.h"

// What the player's research, skills, equipment, guild, VIP level and boosts are worth. The rules
// are the client's own, so that a time shown is the time taken.
//
//   const uint32_t seconds = BoostedSeconds(game, Boon::kBuilding, row.BuildTime);
//   if (num > Command(game)) return Refuse();
namespace server {

// What the rules in config/ need to know about the player, and a little that only this world needs.
// Each answer is set by the feature that knows it.
struct WorldFacts : PlayerFacts {
  Count building_level = [](uint32_t) { return 0u; };  // the highest of this BuildingSort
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

// The factor that research and boosts give together: 1 without either.
float Bonus(Game& game, Boon boon);
uint32_t BoostedAmount(Game& game, Boon boon, uint32_t amount);  // rounded down
uint32_t BoostedSeconds(Game& game, Boon boon, double seconds);  // rounded up
float TechRate(Game& game, uint32_t tech);                       // research alone, by TECH_TYPE

uint32_t Command(Game& game);  // how many soldiers one position holds
const VipRightInfo& VipRights(Game& game);

// The strongest formation, of up to six positions, that the player could fill from `stock`.
std::vector<ArmyDeploy> StrongestFormation(Game& game, std::vector<ArmyUnit> stock);
// The force of these troops under `ruler`, which is 0 for the game's own armies. Only the player's
// research and skills count, since nobody else's are known.
uint32_t ForceOf(Game& game, uint64_t ruler, const std::vector<ArmyDeploy>& troops);
struct Power {
  uint32_t formation = 0, total = 0;  // of the strongest formation; of all soldiers and warships
};
Power PowerOf(Game& game, const std::vector<ArmyUnit>& stock);

}  // namespace server
