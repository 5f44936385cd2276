#include <bit>
#include <iostream>

#include "tests/battle/random_battle.h"

namespace {

// Folds everything that an attack shows into the digest, so that it differs for any other battle.
void Fold(uint64_t& digest, const BattleTickData& attack) {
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

}  // namespace

// Ten thousand battles must give the same digest in every build. A build that gives another one
// would replay battles other than those that the server decided.
int main() {
  constexpr uint64_t kExpected = 2293399607712329846;
  uint64_t digest = 0xcbf29ce484222325;
  for (int32_t seed = 0; seed < 10000; ++seed) {
    const RandomBattle battle(seed);
    BattleLogicManager logic;
    if (!logic.InitialData(battle.data, battle.counters)) return 1;
    logic.ShowAnimationCallBack = [&](const BattleTickData& attack) { Fold(digest, attack); };
    while (!logic.Tick()) {
    }
    digest = digest * 31 + logic.battle_rst;
  }
  std::cout << digest << '\n';
  return digest == kExpected ? 0 : 1;
}
