/*
 * Brings a battle's input into the form that the simulation runs on, and turns the grids it leaves
 * behind into casualty figures. Input is either a CombatData record or raw server bytes; both are
 * converted to the same troop and fleet structures and end in the same InitialData() overload.
 * Tick() must then run until it returns true, because Losses() reads its numbers from the grids as
 * they stand. DecideBattle() writes the outcome back into the record, while StartBattle() returns
 * it as bytes.
 */
#include <algorithm>

#include "battle/battle_logic_manager.h"
#include "battle/log_print.h"
#include "battle/whole_number.h"
#include "net/codec.h"
#include "protocol/combat_log.h"

namespace {

// Rounds to the nearest percent instead of cutting off: 0.126 gives 12.6 and then 13. In the
// default rounding mode a half goes to the even neighbour, so 0.125 gives 12.
int32_t Percent(float fraction) { return WholeNumber(std::nearbyint(fraction * 100.0f)); }

// The chances that a side's troops and ships share.
struct Chances {
  Chances(float crit_rate, float resist_rate, float avoid_rate, float accurate_rate)
      : crit(Percent(crit_rate)),
        resistance(Percent(resist_rate)),
        avoid(Percent(avoid_rate)),
        accurate(Percent(accurate_rate)) {}

  int32_t crit;
  int32_t resistance;
  int32_t avoid;
  int32_t accurate;
};

// Num and OriginalNum start out equal, so that Losses() can later take their difference as the
// dead. Attack keeps its default of true even for a defender, since a row does not tell its side.
BattleMatrixData Troop(const ServerBattleMatrixData& row, const Chances& chances) {
  return {.PosX = row.PosX1,
          .PosY = row.PosY2,
          .SoldierID = row.SoldierID3,
          .SoldierLevel = row.SoldierLevel4,
          .Atk = row.Atk5,
          .Def = row.Def6,
          .OriginalNum = row.Num7,
          .Num = row.Num7,
          .Crit = chances.crit,
          .Resistance = chances.resistance,
          .Avoid = chances.avoid,
          .Accurate = chances.accurate};
}

// Goes through the server's row type so that both sources share one conversion. The casts are
// needed because braces refuse to narrow unsigned to signed; a value above 2147483647 turns
// negative.
BattleMatrixData Troop(const CombatLogArmyUnit& unit, const Chances& chances) {
  const auto whole = [](uint32_t number) { return static_cast<int32_t>(number); };
  return Troop(ServerBattleMatrixData{.PosX1 = whole(unit.nRow1),
                                      .PosY2 = whole(unit.nCol2),
                                      .SoldierID3 = whole(unit.nExcelID3),
                                      .SoldierLevel4 = whole(unit.nLevel4),
                                      .Atk5 = unit.fAtk5,
                                      .Def6 = unit.fDef6,
                                      .Num7 = whole(unit.nNum7)},
               chances);
}

// Keeps the army's order, which decides who fights when two troops claim one position.
template <class Row>
std::vector<BattleMatrixData> Troops(const std::vector<Row>& army, const Chances& chances) {
  std::vector<BattleMatrixData> troops;
  for (const Row& row : army) troops.push_back(Troop(row, chances));
  return troops;
}

// Ships take over the crit and accuracy of their side's troops. Rates become percent here, but
// attack values pass unchanged.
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

// A cell that started with 100 soldiers and has 30 left yields 70 dead. Cells that started with
// none yield no row, but troops without losses do, with 0.
std::vector<ServerBattleResultData> Losses(const BattleLogicManager::Grid& matrix) {
  std::vector<ServerBattleResultData> losses;
  for (const BattleMatrixData& cell : matrix) {
    if (cell.OriginalNum > 0) losses.push_back({cell.PosX, cell.PosY, cell.OriginalNum - cell.Num});
  }
  return losses;
}

void CountDead(std::vector<CombatLogArmyUnit>& army, const BattleLogicManager::Grid& matrix) {
  // Units that stayed out of the battle have no cell in the grid, so this reset is what gives them
  // their 0.
  for (CombatLogArmyUnit& unit : army) unit.nDeadNum9 = 0;
  for (const ServerBattleResultData& loss : Losses(matrix)) {
    // Of two troops in one position, the later one fought.
    const auto unit = std::find_if(army.rbegin(), army.rend(), [&](const CombatLogArmyUnit& each) {
      // The positions differ in signedness; cmp_equal compares their values, so -1 does not match
      // 4294967295.
      return std::cmp_equal(each.nRow1, loss.PosX1) && std::cmp_equal(each.nCol2, loss.PosY2);
    });
    // The army must be the one the grid was filled from, so that the search finds a unit for each
    // loss. The lower bound of 0 keeps a negative number from wrapping around in the unsigned
    // field.
    unit->nDeadNum9 = std::max(loss.DeadNum3, 0);
  }
}

}  // namespace

bool BattleLogicManager::InitialData(const CombatData& battle,
                                     std::span<const SoldierCounterData> CounterData) {
  // Comes before anything is changed, so a refused record leaves an earlier battle in this object
  // as it was.
  if (!battle.AttackArmyArray || !battle.DefenderArmyArray) return false;
  const Chances attacker(battle.fAttackerCrit, battle.fAttackerResist, battle.fAttackerAvoid,
                         battle.fAttackerAccurate);
  const Chances defender(battle.fDefenderCrit, battle.fDefenderResist, battle.fDefenderAvoid,
                         battle.fDefenderAccurate);
  InitialData(Troops(*battle.AttackArmyArray, attacker),
              Fleet(attacker, battle.AttackerFleetMissileAtk, battle.AttackerFleetMissileRate,
                    battle.AttackerFleetMissileOpen, battle.AttackerFleetArtilleryAtk,
                    battle.AttackerFleetArtilleryRate, battle.AttackerFleetArtilleryOpen),
              Troops(*battle.DefenderArmyArray, defender),
              Fleet(defender, battle.DefenderFleetMissileAtk, battle.DefenderFleetMissileRate,
                    battle.DefenderFleetMissileOpen, battle.DefenderFleetArtilleryAtk,
                    battle.DefenderFleetArtilleryRate, battle.DefenderFleetArtilleryOpen),
              CounterData, static_cast<int32_t>(battle.nRand), battle.bAttackerFirst == 1);
  return true;
}

// The soldier bytes hold a ServerBattleParam, then the attacker's rows, then the defender's. Each
// read moves the span forward, so the order of the reads is the format. InitialData() comes last:
// data refused before it leaves the manager untouched.
int32_t BattleLogicManager::InitialServerData(std::span<const uint8_t> soldier_data,
                                              std::span<const uint8_t> counter_data) try {
  using DataConvert::TakeRows;
  constexpr int32_t kCounters = 4;
  if (counter_data.size() != kCounters * wire::fixed_size<SoldierCounterData>) return -1;
  const auto counters = TakeRows<SoldierCounterData>(counter_data, kCounters);

  const auto param = DataConvert::Take<ServerBattleParam>(soldier_data);
  // Added in 64 bits, because two large 32-bit counts could overflow. By now the span holds just
  // the rows, and their size must match exactly.
  const int64_t rows = int64_t{param.AttackNum27} + param.DefenseNum28;
  if (rows * PelmCmn::GetSizeofSimpleStructure<ServerBattleMatrixData>() !=
      std::ssize(soldier_data))
    return -2;
  const auto attackers = TakeRows<ServerBattleMatrixData>(soldier_data, param.AttackNum27);
  const auto defenders = TakeRows<ServerBattleMatrixData>(soldier_data, param.DefenseNum28);

  const Chances attacker(param.AttackCrit3, param.AttackResistance4, param.AttackAvoid5,
                         param.AttackAccurate6);
  const Chances defender(param.DefenseCrit7, param.DefenseResistance8, param.DefenseAvoid9,
                         param.DefenseAccurate10);
  InitialData(Troops(attackers, attacker),
              Fleet(attacker, param.AttackerFleetMissileAtk12, param.AttackerFleetMissileRate13,
                    param.AttackerFleetMissileOpen14 == 1, param.AttackerFleetArtilleryAtk16,
                    param.AttackerFleetArtilleryRate17, param.AttackerFleetArtilleryOpen18 == 1),
              Troops(defenders, defender),
              Fleet(defender, param.DefenderFleetMissileAtk20, param.DefenderFleetMissileRate21,
                    param.DefenderFleetMissileOpen22 == 1, param.DefenderFleetArtilleryAtk24,
                    param.DefenderFleetArtilleryRate25, param.DefenderFleetArtilleryOpen26 == 1),
              counters, param.RandomSeed1, param.AttackFirst2 == 1);
  return 0;
} catch (const BadMessage& error) {
  LogPrint(error.what() + std::string("--"));
  return -3;
}

std::vector<uint8_t> BattleLogicManager::StartBattle() {
  while (!Tick()) {
  }
  const auto attackers = Losses(attack_data);
  const auto defenders = Losses(defense_data);
  // The two counts go in front of the rows, since nothing else marks where the attacker's rows end
  // and the defender's begin.
  Bytes outcome = DataConvert::StructToByte(ServerBattleRst{
      battle_rst, static_cast<int32_t>(attackers.size()), static_cast<int32_t>(defenders.size())});
  for (const auto& side : {attackers, defenders}) {
    std::ranges::copy(DataConvert::StructArrayToByte(side), std::back_inserter(outcome));
  }
  return outcome;
}

bool DecideBattle(CombatData& battle, std::span<const SoldierCounterData> counters) {
  BattleLogicManager logic;
  if (!logic.InitialData(battle, counters)) return false;
  while (!logic.Tick()) {
  }
  // Stores 1 for the attacker's victory and 0 otherwise, so the 2 of battle_rst never gets into
  // the record.
  battle.nCombatResult = logic.battle_rst == 1;
  // Both lists exist here, because InitialData() has returned false for a record that lacks
  // either.
  CountDead(*battle.AttackArmyArray, logic.attack_data);
  CountDead(*battle.DefenderArmyArray, logic.defense_data);
  return true;
}
