#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "battle/combat_data.h"
#include "battle/random.h"
#include "protocol/battle.h"

// One position of a side's formation, or the ship that strikes for it. Chances are in percent.
struct BattleMatrixData {
  bool Attack = true;  // belongs to the attacker's side
  int32_t PosX = 0;    // row
  int32_t PosY = 0;    // column
  int32_t SoldierID = 0;
  int32_t SoldierLevel = 0;
  float Atk = 0;
  float Def = 0;  // the damage that kills one soldier
  int32_t OriginalNum = 0;
  int32_t Num = 0;
  int32_t Crit = 0;
  int32_t Resistance = 0;
  int32_t Avoid = 0;
  int32_t Accurate = 0;
  float Hurt = 0;          // damage that has not killed a soldier yet
  bool FinishAtk = false;  // has acted in its side's current round
};

// What one attack did to one target.
struct BattleResultData {
  bool Attack = false;
  int32_t SoldierID = 0;
  int32_t SoldierLevel = 0;
  int32_t Hurt = 0;
  bool Miss = false;
  bool Crit = false;
  int32_t PosX = 0;
  int32_t PosY = 0;
  int32_t Num = 0;  // soldiers left
  float LastHurt = 0;
};

struct BattleTickData {
  BattleMatrixData AttackData;
  std::vector<BattleResultData> DefenseData;
};

// A side's ships. Each strikes the whole enemy formation, at most once per battle.
struct FleetSupportData {
  float MissileAtk = 0;
  int32_t MissileRate = 0;
  int32_t MissileCrit = 0;
  int32_t MissileAccurate = 0;
  bool MissileOpen = false;
  float ArtilleryAtk = 0;
  int32_t ArtilleryRate = 0;
  int32_t ArtilleryCrit = 0;
  int32_t ArtilleryAccurate = 0;
  bool ArtilleryOpen = false;
};

// Fights a battle step by step, with the same outcome for the same seed: the server decides battles
// with it, and the client replays them.
//
//   BattleLogicManager logic;
//   if (!logic.InitialData(CombatDataConvert(bytes), counters)) return;  // nothing to replay
//   logic.ShowAnimationCallBack = [&](const BattleTickData& attack) { ... };
//   while (!logic.Tick()) {}
class BattleLogicManager {
 public:
  static constexpr int32_t MAX_ROW = 2;
  static constexpr int32_t MAX_COLUMN = 3;
  static constexpr int32_t max_tick = 40;  // rounds

  // Row 0 first.
  struct Grid : std::array<BattleMatrixData, MAX_ROW * MAX_COLUMN> {
    BattleMatrixData& At(int32_t row, int32_t column) { return (*this)[row * MAX_COLUMN + column]; }
  };

  // Troops outside the grid stay out of the battle; of two in one position the later one fights.
  void InitialData(std::span<const BattleMatrixData> AttackMatrix,
                   const FleetSupportData& AttackFleetSupport,
                   std::span<const BattleMatrixData> DefenseMatrix,
                   const FleetSupportData& DefenseFleetSupport,
                   std::span<const SoldierCounterData> CounterData, int32_t RandomSeed,
                   bool AttackFirst);
  // Returns false, and sets up no battle, for a record without armies.
  bool InitialData(const CombatData& battle, std::span<const SoldierCounterData> CounterData);

  // Plays a ship's strike or the turn of one position. Returns true when the battle is over.
  bool Tick();

  // For a host that has only bytes: InitialServerData() sets up a battle and StartBattle() fights
  // it. The first returns 0, or what is wrong with the data: -1 the counter rates, -2 the number of
  // troops, -3 anything else. (given)
  int32_t InitialServerData(std::span<const uint8_t> soldier_data,
                            std::span<const uint8_t> counter_data);
  std::vector<uint8_t> StartBattle();

  uint8_t battle_rst = 0;  // 1: the attacker won, 2: the defender
  Grid attack_data;
  Grid defense_data;
  int32_t AttackRound = 0;  // rounds that each side has completed
  int32_t DefenseRound = 0;
  // Called after each attack, once its targets are up to date.
  std::function<void(const BattleTickData&)> ShowAnimationCallBack;

 private:
  static void MemSetMatrixData(Grid& matrix, bool attack, std::span<const BattleMatrixData> troops);
  bool IsBattleEnd();
  bool CheckFleetSupport();
  BattleMatrixData* GetNextSoldierMatrix(int32_t& position, Grid& matrix);
  void Attack(const BattleMatrixData& attacker);
  void AttackResult(const BattleMatrixData& attacker, BattleMatrixData& target);
  float GetCounterRate(int32_t attacker, int32_t defender) const;

  BattleLogic::Random random{0};
  std::vector<SoldierCounterData> CounterList;
  FleetSupportData attack_fleet_support;
  FleetSupportData defense_fleet_support;
  int32_t attack_fire_unit = -1;  // the position on the attacker's side that acted last
  int32_t defense_fire_unit = -1;
  bool attack_first = true;
  bool attack_check_fleet = false;  // the attacker acted last, so its ships may strike
  bool defense_check_fleet = false;
  BattleTickData tick_data;  // a member, so that a step allocates nothing
};

// For the server: fights the battle to its end, and records the verdict and the dead of every troop
// in it. CombatLogBytes() then makes the log from which clients replay the same battle. Returns
// false and records nothing if InitialData() refuses the battle.
bool DecideBattle(CombatData& battle, std::span<const SoldierCounterData> counters);
