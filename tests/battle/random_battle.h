/*
 * Makes a battle from a seed, so that tests can fight many different but repeatable ones. All
 * numbers come from one generator, so adding, dropping or moving a draw shifts the later ones and
 * changes every expectation that rests on them, such as the digest of tests/battle_digest.
 */
#pragma once

#include <vector>

#include "battle/battle_logic_manager.h"

struct RandomBattle {
  CombatData data;
  std::vector<SoldierCounterData> counters;

  explicit RandomBattle(int32_t seed) {
    BattleLogic::Random random(seed);
    const auto fraction = [&] { return random.Next(0, 40) / 100.0f; };
    data.nRand = random.Next();
    data.bAttackerFirst = random.Next(0, 2);
    data.fAttackerCrit = fraction();
    data.fAttackerResist = fraction();
    data.fAttackerAvoid = fraction();
    data.fAttackerAccurate = fraction();
    data.fDefenderCrit = fraction();
    data.fDefenderResist = fraction();
    data.fDefenderAvoid = fraction();
    data.fDefenderAccurate = fraction();
    /* Sevenths seldom have an exact float, so the battles also depend on how results are rounded. */
    data.AttackerFleetMissileAtk = random.Next(0, 900) / 7.0f;
    data.AttackerFleetMissileRate = fraction();
    data.AttackerFleetMissileOpen = random.Next(0, 2);
    data.DefenderFleetArtilleryAtk = random.Next(0, 900) / 7.0f;
    data.DefenderFleetArtilleryRate = fraction();
    data.DefenderFleetArtilleryOpen = random.Next(0, 2);
    for (auto* army : {&data.AttackArmyArray, &data.DefenderArmyArray}) {
      army->emplace();
      for (uint32_t position = 0; position < 6; ++position) {
        CombatLogArmyUnit unit{.nRow1 = position / 3, .nCol2 = position % 3};
        unit.nExcelID3 = random.Next(1, 5);
        unit.nLevel4 = random.Next(1, 6);
        unit.fAtk5 = random.Next(10, 300) / 7.0f;
        unit.fDef6 = random.Next(100, 9000) / 7.0f;
        /* A troop may have 0 soldiers. */
        unit.nNum7 = random.Next(0, 400);
        (*army)->push_back(unit);
      }
    }
    for (int32_t type = 1; type <= 4; ++type) {
      /* Pairs 1 with 2, 2 with 3, 3 with 4 and 4 with 1, at factors from 1 to 1.7. */
      counters.push_back({type, type % 4 + 1, 1 + random.Next(0, 50) / 70.0f});
    }
  }
};
