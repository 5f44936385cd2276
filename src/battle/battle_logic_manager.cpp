#include "battle/battle_logic_manager.h"

#include <algorithm>
#include <limits>

#include "battle/whole_number.h"

namespace {

bool Stands(const BattleLogicManager::Grid& matrix) {
  return std::ranges::any_of(matrix, [](const BattleMatrixData& cell) { return cell.Num > 0; });
}

// A side that lost its last troops completes its round, too.
void EndRoundIfDone(BattleLogicManager::Grid& matrix, int32_t& round) {
  for (const BattleMatrixData& cell : matrix) {
    if (cell.Num != 0 && !cell.FinishAtk) return;
  }
  for (BattleMatrixData& cell : matrix) cell.FinishAtk = false;
  ++round;
}

}  // namespace

void BattleLogicManager::InitialData(std::span<const BattleMatrixData> AttackMatrix,
                                     const FleetSupportData& AttackFleetSupport,
                                     std::span<const BattleMatrixData> DefenseMatrix,
                                     const FleetSupportData& DefenseFleetSupport,
                                     std::span<const SoldierCounterData> CounterData,
                                     int32_t RandomSeed, bool AttackFirst) {
  CounterList.assign(CounterData.begin(), CounterData.end());
  AttackRound = DefenseRound = 0;
  MemSetMatrixData(attack_data, true, AttackMatrix);
  MemSetMatrixData(defense_data, false, DefenseMatrix);
  attack_fleet_support = AttackFleetSupport;
  defense_fleet_support = DefenseFleetSupport;
  random = BattleLogic::Random(RandomSeed);
  attack_check_fleet = defense_check_fleet = false;
  attack_first = AttackFirst;
  attack_fire_unit = defense_fire_unit = -1;
  tick_data.DefenseData.reserve(MAX_ROW * MAX_COLUMN);
}

void BattleLogicManager::MemSetMatrixData(Grid& matrix, bool attack,
                                          std::span<const BattleMatrixData> troops) {
  for (int32_t row = 0; row < MAX_ROW; ++row) {
    for (int32_t column = 0; column < MAX_COLUMN; ++column) {
      matrix.At(row, column) = {.Attack = attack, .PosX = row, .PosY = column};
    }
  }
  for (const BattleMatrixData& cell : troops) {
    if (cell.PosX < 0 || cell.PosX >= MAX_ROW || cell.PosY < 0 || cell.PosY >= MAX_COLUMN) continue;
    matrix.At(cell.PosX, cell.PosY) = cell;
    matrix.At(cell.PosX, cell.PosY).Attack = attack;
  }
}

bool BattleLogicManager::Tick() {
  if (IsBattleEnd()) return true;
  if (!CheckFleetSupport()) {
    const bool attacks = AttackRound == DefenseRound ? attack_first : AttackRound < DefenseRound;
    BattleMatrixData* unit = attacks ? GetNextSoldierMatrix(attack_fire_unit, attack_data)
                                     : GetNextSoldierMatrix(defense_fire_unit, defense_data);
    if (!unit) {
      battle_rst = 0;
      return true;
    }
    if (unit->SoldierID >= SWORDSMAN && unit->SoldierID <= CATAPULT) Attack(*unit);
    unit->FinishAtk = true;
    attack_first = !attacks;
    (attacks ? attack_check_fleet : defense_check_fleet) = true;
  }
  EndRoundIfDone(attack_data, AttackRound);
  EndRoundIfDone(defense_data, DefenseRound);
  return false;
}

bool BattleLogicManager::IsBattleEnd() {
  const bool attacker = Stands(attack_data);
  if (attacker && Stands(defense_data)) {
    if ((AttackRound + DefenseRound) / 2 < max_tick) return false;
    battle_rst = 2;
  } else {
    battle_rst = attacker ? 1 : 2;
  }
  return true;
}

bool BattleLogicManager::CheckFleetSupport() {
  if (!attack_check_fleet && !defense_check_fleet) return false;
  const bool attacks = attack_check_fleet;
  attack_check_fleet = defense_check_fleet = false;

  FleetSupportData& fleet = attacks ? attack_fleet_support : defense_fleet_support;
  const bool missile = fleet.MissileOpen;
  if (!missile && !fleet.ArtilleryOpen) return false;
  if (random.Next(1, 100) > (missile ? fleet.MissileRate : fleet.ArtilleryRate)) return false;
  (missile ? fleet.MissileOpen : fleet.ArtilleryOpen) = false;

  // The strike is shown from the position where that side acted last.
  const int32_t position = attacks ? attack_fire_unit : defense_fire_unit;
  Attack({.Attack = attacks,
          .PosX = position / MAX_COLUMN,
          .PosY = position % MAX_COLUMN,
          .SoldierID = missile ? FLEET_MISSILE : FLEET_ARTILLERY,
          .Atk = missile ? fleet.MissileAtk : fleet.ArtilleryAtk,
          .Num = 1,
          .Crit = missile ? fleet.MissileCrit : fleet.ArtilleryCrit,
          .Accurate = missile ? fleet.MissileAccurate : fleet.ArtilleryAccurate});
  return true;
}

BattleMatrixData* BattleLogicManager::GetNextSoldierMatrix(int32_t& position, Grid& matrix) {
  for (size_t tried = 0; tried < matrix.size(); ++tried) {
    position = (position + 1) % static_cast<int32_t>(matrix.size());
    if (matrix[position].Num != 0) return &matrix[position];
  }
  return nullptr;
}

void BattleLogicManager::Attack(const BattleMatrixData& attacker) {
  tick_data.AttackData = attacker;
  tick_data.DefenseData.clear();
  Grid& enemy = attacker.Attack ? defense_data : attack_data;

  // Swordsmen and archers reach the first troop of a column, all others the whole column.
  // Swordsmen and cavalry attack one column: their own or, when it is empty, the first that is not.
  const int32_t depth = attacker.SoldierID == SWORDSMAN || attacker.SoldierID == ARCHER ? 1 : 2;
  const bool one_column = attacker.SoldierID == SWORDSMAN || attacker.SoldierID == CAVALRY;
  std::array<BattleMatrixData*, MAX_ROW * MAX_COLUMN> targets;
  size_t count = 0;
  const auto aim_at = [&](int32_t column) {
    const size_t enough = count + depth;
    for (int32_t row = 0; row < MAX_ROW && count < enough; ++row) {
      if (enemy.At(row, column).Num > 0) targets[count++] = &enemy.At(row, column);
    }
  };
  if (one_column) aim_at(attacker.PosY);
  for (int32_t column = 0; column < MAX_COLUMN && !(one_column && count > 0); ++column)
    aim_at(column);
  for (BattleMatrixData* target : std::span(targets).first(count)) AttackResult(attacker, *target);

  if (!ShowAnimationCallBack) return;
  const auto callback = ShowAnimationCallBack;  // a copy, as the callback may unset itself
  callback(tick_data);
}

// The order of the random draws and of the single-precision steps is fixed: the server's battle
// went through the same ones.
inline void BattleLogicManager::AttackResult(const BattleMatrixData& attacker,
                                             BattleMatrixData& target) {
  const bool miss = random.Next(1, 100) > int64_t{attacker.Accurate} + 100 - target.Avoid;
  bool crit = false;
  int32_t hurt = 0;
  if (!miss) {
    float damage = attacker.Atk * static_cast<float>(attacker.Num);
    damage *= GetCounterRate(attacker.SoldierID, target.SoldierID);
    crit = random.Next(1, 100) <= int64_t{attacker.Crit} - target.Resistance;
    if (crit) damage += damage;
    hurt = RoundUp(damage);

    if (target.Def > 0) {
      const float total = damage + target.Hurt;
      const int32_t killed = RoundDown(total / target.Def);
      target.Hurt = total - target.Def * static_cast<float>(killed);
      // Rounding can leave a negative remainder, and a weak hit then brings a soldier back.
      // The same happens on the server.
      target.Num =
          std::clamp<int64_t>(int64_t{target.Num} - killed, 0, std::numeric_limits<int32_t>::max());
    } else {
      target.Num = 0;
      target.Hurt = 0;
    }
  }
  tick_data.DefenseData.push_back({.Attack = target.Attack,
                                   .SoldierID = target.SoldierID,
                                   .SoldierLevel = target.SoldierLevel,
                                   .Hurt = hurt,
                                   .Miss = miss,
                                   .Crit = crit,
                                   .PosX = target.PosX,
                                   .PosY = target.PosY,
                                   .Num = target.Num,
                                   .LastHurt = target.Hurt});
}

float BattleLogicManager::GetCounterRate(int32_t attacker, int32_t defender) const {
  for (const SoldierCounterData& row : CounterList) {
    if (row.SoldierID1 == attacker && row.CounterSoldierID2 == defender) return row.CounterRate3;
  }
  return 1;
}
