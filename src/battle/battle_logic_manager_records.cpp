#include <cmath>
#include <stdexcept>

#include "battle/battle_logic_manager.h"
#include "battle/log_print.h"
#include "battle/packed_rows.h"

namespace {

// Halves go to the even neighbour.
int32_t Percent(float fraction) {
  const float percent = std::nearbyint(fraction * 100.0f);
  if (!(percent >= -2147483648.0f && percent < 2147483648.0f)) {
    throw std::out_of_range("a chance beyond all numbers");
  }
  return static_cast<int32_t>(percent);
}

// The chances that a side's troops and ships share.
struct Chances {
  int32_t crit;
  int32_t resistance;
  int32_t avoid;
  int32_t accurate;
};

std::vector<BattleMatrixData> Troops(const std::vector<CombatLogArmyUnit>& army,
                                     const Chances& chances) {
  std::vector<BattleMatrixData> troops;
  for (const CombatLogArmyUnit& unit : army) {
    troops.push_back({.PosX = static_cast<int32_t>(unit.nRow1),
                      .PosY = static_cast<int32_t>(unit.nCol2),
                      .SoldierID = static_cast<int32_t>(unit.nExcelID3),
                      .SoldierLevel = static_cast<int32_t>(unit.nLevel4),
                      .Atk = unit.fAtk5,
                      .Def = unit.fDef6,
                      .OriginalNum = static_cast<int32_t>(unit.nNum7),
                      .Num = static_cast<int32_t>(unit.nNum7),
                      .Crit = chances.crit,
                      .Resistance = chances.resistance,
                      .Avoid = chances.avoid,
                      .Accurate = chances.accurate});
  }
  return troops;
}

FleetSupportData Fleet(const Chances& chances, float missile_atk, float missile_rate,
                       bool missile_open, float artillery_atk, float artillery_rate,
                       bool artillery_open) {
  return {.MissileAtk = missile_atk,
          .MissileRate = Percent(missile_rate),
          .MissileCrit = chances.crit,
          .MissileAccurate = chances.accurate,
          .MissileOpen = missile_open,
          .ArtilleryAtk = artillery_atk,
          .ArtilleryRate = Percent(artillery_rate),
          .ArtilleryCrit = chances.crit,
          .ArtilleryAccurate = chances.accurate,
          .ArtilleryOpen = artillery_open};
}

std::vector<CombatLogArmyUnit> Army(const std::vector<ServerBattleMatrixData>& rows) {
  std::vector<CombatLogArmyUnit> army;
  for (const ServerBattleMatrixData& row : rows) {
    army.push_back({.nRow1 = static_cast<uint32_t>(row.PosX1),
                    .nCol2 = static_cast<uint32_t>(row.PosY2),
                    .nExcelID3 = static_cast<uint32_t>(row.SoldierID3),
                    .nLevel4 = static_cast<uint32_t>(row.SoldierLevel4),
                    .fAtk5 = row.Atk5,
                    .fDef6 = row.Def6,
                    .nNum7 = static_cast<uint32_t>(row.Num7)});
  }
  return army;
}

std::vector<ServerBattleResultData> Losses(const BattleLogicManager::Grid& matrix) {
  std::vector<ServerBattleResultData> losses;
  for (const BattleMatrixData& cell : matrix) {
    if (cell.OriginalNum > 0) {
      losses.push_back({cell.PosX, cell.PosY, cell.OriginalNum - cell.Num});
    }
  }
  return losses;
}

void CountDead(std::span<CombatLogArmyUnit> army, const BattleLogicManager::Grid& matrix) {
  for (const BattleMatrixData& cell : matrix) {
    for (CombatLogArmyUnit& unit : army) {
      if (static_cast<int32_t>(unit.nRow1) == cell.PosX &&
          static_cast<int32_t>(unit.nCol2) == cell.PosY) {
        unit.nDeadNum9 = cell.OriginalNum - cell.Num;
      }
    }
  }
}

}  // namespace

bool BattleLogicManager::InitialData(const CombatData& battle,
                                     std::vector<SoldierCounterData> CounterData) {
  if (!battle.AttackArmyArray || !battle.DefenderArmyArray) return false;
  try {
    const Chances attacker{Percent(battle.fAttackerCrit), Percent(battle.fAttackerResist),
                           Percent(battle.fAttackerAvoid), Percent(battle.fAttackerAccurate)};
    const Chances defender{Percent(battle.fDefenderCrit), Percent(battle.fDefenderResist),
                           Percent(battle.fDefenderAvoid), Percent(battle.fDefenderAccurate)};
    const FleetSupportData attacker_fleet =
        Fleet(attacker, battle.AttackerFleetMissileAtk, battle.AttackerFleetMissileRate,
              battle.AttackerFleetMissileOpen, battle.AttackerFleetArtilleryAtk,
              battle.AttackerFleetArtilleryRate, battle.AttackerFleetArtilleryOpen);
    const FleetSupportData defender_fleet =
        Fleet(defender, battle.DefenderFleetMissileAtk, battle.DefenderFleetMissileRate,
              battle.DefenderFleetMissileOpen, battle.DefenderFleetArtilleryAtk,
              battle.DefenderFleetArtilleryRate, battle.DefenderFleetArtilleryOpen);
    InitialData(Troops(*battle.AttackArmyArray, attacker), attacker_fleet,
                Troops(*battle.DefenderArmyArray, defender), defender_fleet, std::move(CounterData),
                static_cast<int32_t>(battle.nRand), battle.bAttackerFirst == 1);
    return true;
  } catch (const std::out_of_range&) {
    return false;
  }
}

int32_t BattleLogicManager::InitialServerData(std::span<const uint8_t> soldier_data,
                                              std::span<const uint8_t> counter_data) {
  constexpr size_t kCounterRows = 4;
  if (counter_data.size() != kCounterRows * sizeof(SoldierCounterData)) return -1;
  if (soldier_data.size() < sizeof(ServerBattleParam)) {
    LogPrint("soldier data without its parameters--");
    return -3;
  }
  const auto param = TakeRows<ServerBattleParam>(soldier_data, 1).front();
  const int64_t troops = int64_t{param.AttackNum27} + param.DefenseNum28;
  if (troops * int64_t{sizeof(ServerBattleMatrixData)} != std::ssize(soldier_data)) return -2;
  if (param.AttackNum27 < 0 || param.DefenseNum28 < 0) {
    LogPrint("a negative number of troops--");
    return -3;
  }

  CombatData battle;
  battle.nRand = static_cast<uint32_t>(param.RandomSeed1);
  battle.bAttackerFirst = param.AttackFirst2;
  battle.fAttackerCrit = param.AttackCrit3;
  battle.fAttackerResist = param.AttackResistance4;
  battle.fAttackerAvoid = param.AttackAvoid5;
  battle.fAttackerAccurate = param.AttackAccurate6;
  battle.fDefenderCrit = param.DefenseCrit7;
  battle.fDefenderResist = param.DefenseResistance8;
  battle.fDefenderAvoid = param.DefenseAvoid9;
  battle.fDefenderAccurate = param.DefenseAccurate10;
  battle.AttackerFleetMissileAtk = param.AttackerFleetMissileAtk12;
  battle.AttackerFleetMissileRate = param.AttackerFleetMissileRate13;
  battle.AttackerFleetMissileOpen = param.AttackerFleetMissileOpen14 == 1;
  battle.AttackerFleetArtilleryAtk = param.AttackerFleetArtilleryAtk16;
  battle.AttackerFleetArtilleryRate = param.AttackerFleetArtilleryRate17;
  battle.AttackerFleetArtilleryOpen = param.AttackerFleetArtilleryOpen18 == 1;
  battle.DefenderFleetMissileAtk = param.DefenderFleetMissileAtk20;
  battle.DefenderFleetMissileRate = param.DefenderFleetMissileRate21;
  battle.DefenderFleetMissileOpen = param.DefenderFleetMissileOpen22 == 1;
  battle.DefenderFleetArtilleryAtk = param.DefenderFleetArtilleryAtk24;
  battle.DefenderFleetArtilleryRate = param.DefenderFleetArtilleryRate25;
  battle.DefenderFleetArtilleryOpen = param.DefenderFleetArtilleryOpen26 == 1;
  battle.AttackArmyArray = Army(TakeRows<ServerBattleMatrixData>(soldier_data, param.AttackNum27));
  battle.DefenderArmyArray =
      Army(TakeRows<ServerBattleMatrixData>(soldier_data, param.DefenseNum28));
  if (!InitialData(battle, TakeRows<SoldierCounterData>(counter_data, kCounterRows))) {
    LogPrint("a chance beyond all numbers--");
    return -3;
  }
  return 0;
}

std::vector<uint8_t> BattleLogicManager::StartBattle() {
  while (!Tick()) {
  }
  const auto attacker = Losses(attack_data);
  const auto defender = Losses(defense_data);
  const ServerBattleRst result{battle_rst, static_cast<int32_t>(attacker.size()),
                               static_cast<int32_t>(defender.size())};
  std::vector<uint8_t> bytes;
  AppendRows(bytes, std::span(&result, 1));
  AppendRows(bytes, std::span(attacker));
  AppendRows(bytes, std::span(defender));
  return bytes;
}

bool DecideBattle(CombatLog& log, std::span<CombatLogArmyUnit> attackers,
                  std::span<CombatLogArmyUnit> defenders,
                  std::vector<SoldierCounterData> counters) {
  // Decided from the very bytes that the clients will replay.
  const CombatData battle = CombatDataConvert(CombatLogBytes(log, attackers, defenders, {}));
  BattleLogicManager logic;
  if (!logic.InitialData(battle, std::move(counters))) return false;
  while (!logic.Tick()) {
  }
  log.nCombatResult4 = logic.battle_rst == 1;
  CountDead(attackers, logic.attack_data);
  CountDead(defenders, logic.defense_data);
  return true;
}
