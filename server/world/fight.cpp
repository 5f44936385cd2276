#include "server/world/fight.h"

#include "battle/battle_logic_manager.h"
#include "config/combat_rules.h"
#include "config/find.h"
#include "config/numbers.h"
#include "protocol/special_tech.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/world/army.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/formations.h"
#include "server/world/status.h"

namespace server {

namespace {

using LogArmy = std::vector<CombatLogArmyUnit>;

const SoldierMBInfo& Soldier(uint32_t type, uint32_t level) {
  return PelmCmn::GetSoldierInfoFromMb(type, level, GameTables());
}

CombatArmyUnit ToCombatUnit(const ArmyDeploy& troop, float attack_bonus, float defence_bonus) {
  const auto& [row, column, type, level, num] = troop;
  const SoldierMBInfo& soldier = Soldier(type, level);
  const float attack = static_cast<float>(soldier.ATK) * (1 + soldier.ATKAdd + attack_bonus);
  const float defence = static_cast<float>(soldier.DEF) * (1 + soldier.DEFAdd + defence_bonus);
  return {.nRow1 = row,
          .nCol2 = column,
          .nExcelID3 = type,
          .nLevel4 = level,
          .fAtk5 = attack,
          .fDef6 = defence,
          .nNum7 = num};
}

// A battle has chances only per side, so each position adds a sixth of its soldiers' talent.
void AddTalents(Side& side) {
  for (const CombatArmyUnit& troop : side.army) {
    const SoldierMBInfo& soldier = Soldier(troop.nExcelID3, troop.nLevel4);
    side.crit += soldier.CritAdd / 6;
    side.resist += soldier.ResistAdd / 6;
    side.avoid += soldier.AvoidAdd / 6;
    side.accurate += soldier.AccurateAdd / 6;
  }
}

Side Named(Game& game, const Ruler& ruler, Losses losses) {
  return {.id = ruler.id,
          .name = ruler.name,
          .guild = GetGuild(game, ruler.guild).name,
          .level = ruler.level,
          .head = ruler.head,
          .x = ruler.x,
          .y = ruler.y,
          .losses = losses};
}

Ship ShipOf(uint32_t special_tech, uint32_t level) {
  const SpecialTechInfo& row = PelmCmn::GetSpecialTechInfoFromMb(special_tech, level, GameTables());
  return {static_cast<float>(row.Attack), row.Rate};
}

LogArmy ForLog(const std::vector<CombatArmyUnit>& army) {
  LogArmy rows;
  for (const auto& [row, column, type, level, attack, defence, num] : army) {
    if (num != 0) {
      rows.push_back({.nRow1 = row,
                      .nCol2 = column,
                      .nExcelID3 = type,
                      .nLevel4 = level,
                      .fAtk5 = attack,
                      .fDef6 = defence,
                      .nNum7 = num});
    }
  }
  return rows;
}

std::vector<CombatArmyUnit> Survivors(const LogArmy& army) {
  std::vector<CombatArmyUnit> left;
  for (const auto& [row, column, type, level, attack, defence, num, hurt, dead] : army) {
    if (num > hurt + dead) {
      left.push_back({.nRow1 = row,
                      .nCol2 = column,
                      .nExcelID3 = type,
                      .nLevel4 = level,
                      .fAtk5 = attack,
                      .fDef6 = defence,
                      .nNum7 = num - hurt - dead});
    }
  }
  return left;
}

// The game's own armies all have the same portrait, or another one if their enemy has that.
uint32_t FaceOf(const Side& side, const Side& enemy) {
  constexpr uint32_t kBearded = 3, kShaven = 1;
  if (side.id != 0) return side.head;
  return enemy.head == kBearded ? kShaven : kBearded;
}

CombatData SetUpCombat(const Side& attacker, const Side& defender) {
  return {.bAttackerFirst = 1,
          .AttackerAccountID = attacker.id,
          .AttackerLevel = attacker.level,
          .AttackerHeadID = FaceOf(attacker, defender),
          .AttackerName = attacker.name,
          .AttackerGuild = attacker.guild,
          .nAttackerPosX = attacker.x,
          .nAttackerPosY = attacker.y,
          .AttackerFleetMissileAtk = attacker.missile.attack,
          .AttackerFleetMissileRate = attacker.missile.rate,
          .AttackerFleetMissileOpen = attacker.missile.attack > 0,
          .AttackerFleetArtilleryAtk = attacker.artillery.attack,
          .AttackerFleetArtilleryRate = attacker.artillery.rate,
          .AttackerFleetArtilleryOpen = attacker.artillery.attack > 0,
          .DefenderAccountID = defender.id,
          .DefenderLevel = defender.level,
          .DefenderHeadID = FaceOf(defender, attacker),
          .DefenderName = defender.name,
          .DefenderGuild = defender.guild,
          .nDefenderPosX = defender.x,
          .nDefenderPosY = defender.y,
          .DefenderFleetMissileAtk = defender.missile.attack,
          .DefenderFleetMissileRate = defender.missile.rate,
          .DefenderFleetMissileOpen = defender.missile.attack > 0,
          .DefenderFleetArtilleryAtk = defender.artillery.attack,
          .DefenderFleetArtilleryRate = defender.artillery.rate,
          .DefenderFleetArtilleryOpen = defender.artillery.attack > 0,
          .szObjName = {},
          .szObjGuildName = {},
          .fAttackerCrit = attacker.crit,
          .fAttackerResist = attacker.resist,
          .fAttackerAvoid = attacker.avoid,
          .fAttackerAccurate = attacker.accurate,
          .fDefenderCrit = defender.crit,
          .fDefenderResist = defender.resist,
          .fDefenderAvoid = defender.avoid,
          .fDefenderAccurate = defender.accurate,
          .AttackArmyArray = ForLog(attacker.army),
          .DefenderArmyArray = ForLog(defender.army),
          .LootArray = std::vector<LootUnit>()};
}

// Some of a ruler's fallen are only wounded; the table says how many.
void RecordLosses(Game& game, const Side& side, LogArmy& army) {
  if (side.id == 0) return;
  std::vector<ArmyDeploy> fallen;
  for (auto& [row, column, type, level, attack, defence, num, hurt, dead] : army) {
    fallen.push_back(
        {.nRow1 = row, .nCol2 = column, .nExcelID3 = type, .nLevel4 = level, .nNum5 = dead});
    const float rate =
        PelmCmn::GetSoldierDeathRateFromMb(type, level, 0, Facts(game), GameTables()).HurtRate;
    hurt = std::min(dead, RoundToEven<uint32_t>(static_cast<float>(dead) * rate));
    dead -= hurt;
  }
  if (side.losses == Losses::kNone) return;
  if (side.id != kPlayerId) return Weaken(game, side.id, fallen);
  if (side.losses == Losses::kAtHome) TakeArmy(game, fallen, /*push=*/false);
  for (const CombatLogArmyUnit& troop : army)
    AddWounded(game, troop.nExcelID3, troop.nLevel4, troop.nHurtNum8);
  PushArmy(game);
}

void CreditPlayer(Game& game, Battle& battle, bool won, uint64_t enemy, const LogArmy& beaten) {
  const uint32_t kind = battle.data.nCombatType;
  float earned = 0;
  for (const CombatLogArmyUnit& troop : beaten) {
    const uint32_t fallen = troop.nHurtNum8 + troop.nDeadNum9;
    if (fallen == 0) continue;
    earned += static_cast<float>(fallen) * Soldier(troop.nExcelID3, troop.nLevel4).Exp;
    ReportDeed(game, {.deed = Deed::kBeat,
                      .count = fallen,
                      .what = troop.nExcelID3,
                      .level = troop.nLevel4,
                      .combat_type = kind,
                      .enemy = enemy});
  }
  const Reward exp{
      .exp = BoostedAmount(game, Boon::kExperience, ToInteger<uint32_t>(std::ceil(earned)))};
  Give(game, exp);
  battle.Show(exp);
  ReportDeed(game, {.deed = Deed::kFought, .combat_type = kind, .enemy = enemy});
  if (won) ReportDeed(game, {.deed = Deed::kWon, .combat_type = kind, .enemy = enemy});
}

}  // namespace

std::vector<CombatArmyUnit> ToCombatUnits(const std::vector<ArmyDeploy>& troops, float attack_bonus,
                                          float defence_bonus) {
  std::vector<CombatArmyUnit> army;
  for (const ArmyDeploy& troop : troops) {
    if (troop.nNum5 != 0) army.push_back(ToCombatUnit(troop, attack_bonus, defence_bonus));
  }
  return army;
}

std::vector<ArmyDeploy> ToArmyDeploy(const std::vector<CombatArmyUnit>& army) {
  std::vector<ArmyDeploy> troops;
  for (const auto& [row, column, type, level, attack, defence, num] : army) {
    troops.push_back(
        {.nRow1 = row, .nCol2 = column, .nExcelID3 = type, .nLevel4 = level, .nNum5 = num});
  }
  return troops;
}

Side PlayerSide(Game& game, const std::vector<ArmyDeploy>& troops, Losses losses) {
  const WorldFacts& facts = Facts(game);
  const auto bonus = [&](uint32_t property, uint32_t type = 0) {
    return PelmCmn::CalSoldierTotalAdd(type, property, facts, GameTables());
  };
  Side side = Named(game, GetRuler(game, kPlayerId), losses);
  for (const ArmyDeploy& troop : troops) {
    if (troop.nNum5 == 0) continue;
    side.army.push_back(ToCombatUnit(
        troop,
        bonus(PropertyType::ATK, troop.nExcelID3) + StatusRate(game, STATUS_DETAIL_TYPE::ATK_BOOST),
        bonus(PropertyType::DEF, troop.nExcelID3) +
            StatusRate(game, STATUS_DETAIL_TYPE::DEF_BOOST)));
  }
  side.crit = bonus(PropertyType::CRIT);
  side.resist = bonus(PropertyType::RESIST);
  side.avoid = bonus(PropertyType::AVOID);
  side.accurate = bonus(PropertyType::ACCURATE);
  AddTalents(side);
  side.missile = ShipOf(kMissileShip, facts.ship_level(kMissileShip));
  side.artillery = ShipOf(kArtilleryShip, facts.ship_level(kArtilleryShip));
  return side;
}

Side RulerSide(Game& game, uint64_t id, Losses losses) {
  return RulerSide(game, GetRuler(game, id), losses);
}

Side RulerSide(Game& game, const Ruler& ruler, Losses losses) {
  if (ruler.id == kPlayerId) return PlayerSide(game, ruler.army, losses);
  const float bonus = static_cast<float>(ruler.level) / 100;
  Side side = Named(game, ruler, losses);
  side.army = ToCombatUnits(ruler.army, bonus, bonus);
  side.crit = side.resist = side.avoid = side.accurate = bonus / 3;
  AddTalents(side);
  side.missile = ShipOf(kMissileShip, ruler.level / 10);
  side.artillery = ShipOf(kArtilleryShip, ruler.level / 14);
  return side;
}

void StandBehindWall(Side& side, uint32_t wall_level) {
  const float bonus = Find(GameTables().CityWallInfo_Map, wall_level).DefenseEnhance;
  for (CombatArmyUnit& troop : side.army) {
    troop.fDef6 += static_cast<float>(Soldier(troop.nExcelID3, troop.nLevel4).DEF) * bonus;
  }
}

std::vector<CombatArmyUnit> Battle::Attackers() const { return Survivors(*data.AttackArmyArray); }
std::vector<CombatArmyUnit> Battle::Defenders() const { return Survivors(*data.DefenderArmyArray); }

void Battle::Show(const Reward& loot) {
  std::ranges::copy(LootOf(loot), std::back_inserter(*data.LootArray));
}

void Battle::ShowScore(uint32_t loot_type, uint32_t points) {
  constexpr uint32_t kAttackers = 1, kDefenders = 2;
  const uint32_t side = data.AttackerAccountID == kPlayerId ? kAttackers : kDefenders;
  if (points == 0) return;
  std::vector<LootUnit>& loot = *data.LootArray;
  const auto shown = std::ranges::find(loot, loot_type, &LootUnit::nType1);
  if (shown != loot.end()) {
    shown->nNum3 += static_cast<int32_t>(points);  // a dragon's bonus adds to the fight's points
  } else {
    loot.push_back({loot_type, side, static_cast<int32_t>(points)});
  }
}

Battle Fight(Game& game, uint32_t combat_type, const Side& attacker, const Side& defender) {
  Battle battle{SetUpCombat(attacker, defender)};
  CombatData& data = battle.data;
  data.nCombatType = combat_type;
  data.nRand = Luck(game).Between(1, 1'000'000'000);
  DecideBattle(data, GameTables().SoldierCounterList);
  RecordLosses(game, attacker, *data.AttackArmyArray);
  RecordLosses(game, defender, *data.DefenderArmyArray);
  if (attacker.id == kPlayerId) {
    CreditPlayer(game, battle, battle.Won(), defender.id, *data.DefenderArmyArray);
    game.Tell(PlayerFought{battle, defender});
  } else if (defender.id == kPlayerId) {
    CreditPlayer(game, battle, !battle.Won(), attacker.id, *data.AttackArmyArray);
    game.Tell(PlayerFought{battle, attacker});
  }
  return battle;
}

}  // namespace server
