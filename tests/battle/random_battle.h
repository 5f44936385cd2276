#pragma once

#include <bit>
#include <vector>

#include "battle/battle_logic_manager.h"

struct RandomBattle {
  CombatLog log;
  std::vector<CombatLogArmyUnit> attackers;
  std::vector<CombatLogArmyUnit> defenders;
  std::vector<SoldierCounterData> counters;

  explicit RandomBattle(int32_t seed) {
    BattleLogic::Random random(seed);
    const auto fraction = [&] { return random.Next(0, 40) / 100.0f; };
    log.nRand1 = random.Next();
    log.bAttackerFirst2 = random.Next(0, 2);
    log.fAttackerCrit27 = fraction();
    log.fAttackerResist28 = fraction();
    log.fAttackerAvoid29 = fraction();
    log.fAttackerAccurate30 = fraction();
    log.fDefenderCrit31 = fraction();
    log.fDefenderResist32 = fraction();
    log.fDefenderAvoid33 = fraction();
    log.fDefenderAccurate34 = fraction();
    log.AttackerFleetMissileAtk36 = random.Next(0, 900) / 7.0f;
    log.AttackerFleetMissileRate37 = fraction();
    log.AttackerFleetMissileOpen38 = random.Next(0, 2);
    log.DefenderFleetArtilleryAtk48 = random.Next(0, 900) / 7.0f;
    log.DefenderFleetArtilleryRate49 = fraction();
    log.DefenderFleetArtilleryOpen50 = random.Next(0, 2);
    for (auto* army : {&attackers, &defenders}) {
      for (uint32_t position = 0; position < 6; ++position) {
        CombatLogArmyUnit unit{.nRow1 = position / 3, .nCol2 = position % 3};
        unit.nExcelID3 = random.Next(1, 5);
        unit.nLevel4 = random.Next(1, 6);
        unit.fAtk5 = random.Next(10, 300) / 7.0f;
        unit.fDef6 = random.Next(100, 9000) / 7.0f;
        unit.nNum7 = random.Next(0, 400);
        army->push_back(unit);
      }
    }
    for (int32_t type = 1; type <= 4; ++type) {
      counters.push_back({type, type % 4 + 1, 1 + random.Next(0, 50) / 70.0f});
    }
  }

  std::vector<uint8_t> Bytes() const { return CombatLogBytes(log, attackers, defenders, {}); }
};

// Folds all that an attack shows into a number that differs for any other battle.
inline void Fold(uint64_t& digest, const BattleTickData& attack) {
  const auto fold = [&](auto value) {
    digest = (digest ^ std::bit_cast<uint32_t>(value)) * 0x100000001b3;
  };
  fold(attack.AttackData.SoldierID);
  fold(attack.AttackData.PosX * 3 + attack.AttackData.PosY);
  for (const BattleResultData& result : attack.DefenseData) {
    fold(result.PosX * 3 + result.PosY);
    fold(result.Hurt);
    fold(result.Miss * 2 + result.Crit);
    fold(result.Num);
    fold(result.LastHurt);
  }
}
