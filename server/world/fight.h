#pragma once

#include "battle/combat_data.h"
#include "protocol/units.h"
#include "server/world/people.h"
#include "server/world/rewards.h"

// Two armies in, the battle engine's verdict out, with a log that replays to the same end.
//
//   Battle battle = Fight(game, combat_type_pvp, PlayerSide(game, rows, Losses::kAway),
//                         RulerSide(game, id, Losses::kAtHome));
//   if (battle.Won()) battle.Show(loot);
//   game.Push(GAMECMD_COMBAT_RESULT_PVP, head, battle.Log());
//   ... battle.Attackers() march home
namespace server {

// What becomes of the fallen. The player's wounded can be healed; another ruler's army is without
// its fallen for an hour.
enum class Losses {
  kNone,    // a contest: nobody is lost
  kAway,    // the player's troops had left the stock; the caller returns the survivors
  kAtHome,  // the player's fallen are taken from the stock
};

struct Ship {
  float attack = 0, rate = 0;  // 0: there is none
};

struct Side {
  uint64_t id = 0;  // of the ruler; 0: one of the game's own armies
  std::string name{}, guild{};
  uint32_t level = 0, head = 0, x = 0, y = 0;
  std::vector<CombatArmyUnit> army{};
  float crit = 0, resist = 0, avoid = 0, accurate = 0;
  Ship missile{}, artillery{};
  Losses losses = Losses::kNone;
};

// With the player's research, skills, equipment, guild, boosts and ships.
Side PlayerSide(Game& game, const std::vector<ArmyDeploy>& troops, Losses losses);
// With the ruler's own army, and bonuses that follow from their level.
Side RulerSide(Game& game, uint64_t id, Losses losses);
Side RulerSide(Game& game, const Ruler& ruler, Losses losses);  // with `ruler.army`
// Adds the wall's bonus to a side that defends its city.
void StandBehindWall(Side& side, uint32_t wall_level);

// Turns a formation into soldiers with their own talents and these bonuses, and back.
std::vector<CombatArmyUnit> ToCombatUnits(const std::vector<ArmyDeploy>& troops,
                                          float attack_bonus = 0, float defence_bonus = 0);
std::vector<ArmyDeploy> ToArmyDeploy(const std::vector<CombatArmyUnit>& army);

// The side that a table's row describes: a level of the campaign, of an expedition ...
template <class Row>
Side TableSide(const std::string& name, const Row& row) {
  std::vector<ArmyDeploy> troops;
  const size_t count =
      std::min({row.ArmyList.size(), row.ArmyLevelList.size(), row.ArmyNumList.size()});
  for (uint32_t i = 0; i < count; ++i) {
    troops.push_back({.nRow1 = i / 3,
                      .nCol2 = i % 3,
                      .nExcelID3 = row.ArmyList[i],
                      .nLevel4 = row.ArmyLevelList[i],
                      .nNum5 = row.ArmyNumList[i]});
  }
  return {.name = name,
          .army = ToCombatUnits(troops, row.AtkAdd, row.DefAdd),
          .crit = row.Crit,
          .resist = row.Resist,
          .avoid = row.Avoid,
          .accurate = row.Accurate};
}

struct Battle {
  CombatData data{};

  // Whether the attacker has won.
  bool Won() const { return data.nCombatResult == combat_result_win; }
  // The result for a push. The log has 0 for a defeat, but in a push that means "no fight".
  uint32_t Result() const { return Won() ? combat_result_win : combat_result_lose; }
  // The survivors. An army that keeps its losses from fight to fight is saved like this, and
  // becomes the next fight's Side::army.
  std::vector<CombatArmyUnit> Attackers() const;
  std::vector<CombatArmyUnit> Defenders() const;
  // Lists the loot in the report, after the experience. The caller has to give it to the player.
  void Show(const Reward& loot);
  void ShowScore(uint32_t loot_type, uint32_t points);  // the player's points for an event
  Bytes Log() const { return CombatLogBytes(data); }
};

// Told to listeners after the player has fought; they may add to the report.
struct PlayerFought {
  Battle& battle;
  const Side& enemy;
};

// Decides the battle and books both sides' losses. The player, on whichever side, gains experience
// for the soldiers beaten, and the deeds are told.
Battle Fight(Game& game, uint32_t combat_type, const Side& attacker, const Side& defender);

}  // namespace server
