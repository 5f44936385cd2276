#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "battle/battle_logic_manager.h"
#include "battle/log_print.h"
#include "battle/packed.h"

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

void CountDead(std::vector<CombatLogArmyUnit>& army, const BattleLogicManager::Grid& matrix) {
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
                                     std::span<const SoldierCounterData> CounterData) {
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
                Troops(*battle.DefenderArmyArray, defender), defender_fleet, CounterData,
                static_cast<int32_t>(battle.nRand), battle.bAttackerFirst == 1);
    return true;
  } catch (const std::out_of_range&) {
    return false;
  }
}

int32_t BattleLogicManager::InitialServerData(std::span<const uint8_t> soldier_data,
                                              std::span<const uint8_t> counter_data) {
  std::vector<SoldierCounterData> counters(4);
  if (counter_data.size() != 12 * counters.size()) return -1;
  PackedReader reader(counter_data);
  for (auto& row : counters) reader(row.SoldierID1, row.CounterSoldierID2, row.CounterRate3);
  try {
    const CombatData battle = ServerDataConvert(soldier_data);
    if (!battle.AttackArmyArray) return -2;
    if (!InitialData(battle, counters)) throw std::out_of_range("a chance beyond all numbers");
    return 0;
  } catch (const std::exception& error) {
    LogPrint(error.what() + std::string("--"));
    return -3;
  }
}

std::vector<uint8_t> BattleLogicManager::StartBattle() {
  while (!Tick()) {
  }
  PackedWriter writer;
  writer(battle_rst);
  const auto fought = [](const BattleMatrixData& cell) { return cell.OriginalNum > 0; };
  for (const Grid* matrix : {&attack_data, &defense_data}) {
    writer(static_cast<int32_t>(std::ranges::count_if(*matrix, fought)));
  }
  for (const Grid* matrix : {&attack_data, &defense_data}) {
    for (const BattleMatrixData& cell : *matrix) {
      if (fought(cell)) writer(cell.PosX, cell.PosY, cell.OriginalNum - cell.Num);
    }
  }
  return writer.bytes;
}

bool DecideBattle(CombatData& battle, std::span<const SoldierCounterData> counters) {
  BattleLogicManager logic;
  if (!logic.InitialData(battle, counters)) return false;
  while (!logic.Tick()) {
  }
  battle.nCombatResult = logic.battle_rst == 1;
  CountDead(*battle.AttackArmyArray, logic.attack_data);
  CountDead(*battle.DefenderArmyArray, logic.defense_data);
  return true;
}
