#include <iostream>

#include "tests/battle/random_battle.h"

// Ten thousand battles end in one number, in every build. A build that comes to another one would
// replay another battle than the server decided.
int main() {
  constexpr uint64_t kExpected = 2293399607712329846;
  uint64_t digest = 0xcbf29ce484222325;
  for (int32_t seed = 0; seed < 10000; ++seed) {
    const RandomBattle battle(seed);
    BattleLogicManager logic;
    if (!logic.InitialData(CombatDataConvert(battle.Bytes()), battle.counters)) return 1;
    logic.ShowAnimationCallBack = [&](const BattleTickData& attack) { Fold(digest, attack); };
    while (!logic.Tick()) {
    }
    digest = digest * 31 + logic.battle_rst;
  }
  std::cout << digest << '\n';
  return digest == kExpected ? 0 : 1;
}
