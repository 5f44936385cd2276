#include <benchmark/benchmark.h>

#include <cmath>
#include <cstdlib>
#include <new>

#include "battle/battle_logic_manager.h"

namespace {
int64_t allocations = 0;
}  // namespace

[[gnu::noinline]] void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

const std::vector<SoldierCounterData> kCounters{{SWORDSMAN, ARCHER, 1.2f},
                                                {ARCHER, CAVALRY, 1.2f},
                                                {CAVALRY, CATAPULT, 1.2f},
                                                {CATAPULT, SWORDSMAN, 1.2f}};

// Six troops of all types that nobody can wipe out.
std::vector<BattleMatrixData> Troops() {
  std::vector<BattleMatrixData> troops;
  for (int32_t i = 0; i < 6; ++i) {
    troops.push_back({.PosX = i / 3,
                      .PosY = i % 3,
                      .SoldierID = i % 4 + 1,
                      .Atk = 11.3f,
                      .Def = 100000.7f,
                      .OriginalNum = 1000000,
                      .Num = 1000000,
                      .Crit = 20,
                      .Avoid = 10});
  }
  return troops;
}

// Six troops against six over all rounds, which is 480 attacks.
void BM_Battle(benchmark::State& state) {
  const auto troops = Troops();
  BattleLogicManager logic;
  int64_t attacks = 0;
  int64_t allocated = 0;
  for (auto _ : state) {
    logic.InitialData(troops, {}, troops, {}, kCounters, 1, true);
    const int64_t before = allocations;
    while (!logic.Tick()) ++attacks;
    allocated += allocations - before;
  }
  if (allocated > 0) state.SkipWithError("a round allocated memory");
  state.SetItemsProcessed(attacks);
}
BENCHMARK(BM_Battle);

[[gnu::noinline]] void BareAttack(BattleLogic::Random& random, const BattleMatrixData& unit,
                                  std::span<BattleMatrixData> targets) {
  for (BattleMatrixData& target : targets) {
    if (random.Next(1, 100) > unit.Accurate + 100 - target.Avoid) continue;
    float damage = unit.Atk * static_cast<float>(unit.Num) * 1.2f;
    if (random.Next(1, 100) <= unit.Crit - target.Resistance) damage += damage;
    benchmark::DoNotOptimize(static_cast<int32_t>(std::ceil(damage)));
    const float total = damage + target.Hurt;
    const auto killed = static_cast<int32_t>(std::floor(total / target.Def));
    target.Hurt = total - target.Def * static_cast<float>(killed);
    target.Num -= std::min(killed, target.Num);
  }
}

// The attacks of BM_Battle, reduced to their random draws and arithmetic. BM_Battle may take twice
// as long.
void BM_BareArithmetic(benchmark::State& state) {
  const auto troops = Troops();
  for (auto _ : state) {
    BattleLogic::Random random(1);
    std::array sides{troops, troops};
    for (int attack = 0; attack < 480; ++attack) {
      const BattleMatrixData& unit = sides[attack % 2][attack / 2 % 6];
      const size_t targets = std::array{1, 3, 2, 6}[unit.SoldierID - 1];
      BareAttack(random, unit, std::span(sides[(attack + 1) % 2]).first(targets));
    }
  }
  state.SetItemsProcessed(state.iterations() * 480);
}
BENCHMARK(BM_BareArithmetic);

}  // namespace
