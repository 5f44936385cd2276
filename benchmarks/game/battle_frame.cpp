// What each frame of a battle costs while a volley of rockets comes down, compared with drawing the
// same pictures with plain SDL calls. Twelve troops take part.
#include <benchmark/benchmark.h>

#include <thread>
#include <utility>

#include "app/features.h"
#include "config/load/load.h"
#include "engine/scene/inside.h"
#include "game/plain.h"
#include "net/hooks.h"
#include "replay/battle_scene.h"

namespace {

CombatData Rockets() {
  CombatData battle;
  battle.bAttackerFirst = 1;
  battle.fAttackerCrit = .5f;
  for (auto* army : {&battle.AttackArmyArray.emplace(), &battle.DefenderArmyArray.emplace()})
    for (uint32_t i = 0; i < 6; ++i)
      army->push_back({i / 3, i % 3, (i + 3) % 4 + 1, i % 5 + 1, 1, 1, i % 2 ? 900u : 2400u});
  return battle;
}

void BattleFrame(benchmark::State& state) {
  engine::OpenScreen({1280, 720, false});
  RegisterFeatures();
  const NetHooks hooks = std::exchange(net_hooks, {});  // no server answers, and nothing complains
  const TableSource built_in = PlainTables("resources");
  CommonMB::InitialConfig(built_in);
  CommonMB::InitialMB(built_in, PlainTables("resources/MB/Update"));

  constexpr int kOpening = 100, kAttack = 120;  // frames
  const auto frame = [] { engine::Frame(1 / 60.); };
  std::vector<double> quickest(kAttack, 1e9);  // each frame's best time in ms; the rest is noise
  double longest_opening = 0;
  const auto open = [&] {
    BattleManager::Launch(Rockets(), {});
    for (int i = 0; i < kOpening; i++) {
      longest_opening = std::max(longest_opening, Milliseconds(frame));
      if (engine::PicturesPending()) std::this_thread::sleep_for(std::chrono::milliseconds(12));
    }
  };
  for (auto _ : state) {
    open();
    for (double& time : quickest) time = std::min(time, Milliseconds(frame));
  }

  const auto busiest = std::ranges::max_element(quickest);
  open();
  for (auto at = quickest.begin(); at <= busiest; ++at) frame();
  Plain plain;
  engine::DrawShown(plain);
  double theirs = 1e9;
  for (int i = 0; i < 10; i++) theirs = std::min(theirs, Milliseconds([&] { plain.Draw(); }));

  state.counters["busiest_ms"] = *busiest;
  state.counters["plain_ms"] = theirs;
  state.counters["busiest_to_plain"] = *busiest / theirs;
  state.counters["longest_opening_ms"] = longest_opening;  // the battle's slowest opening frame
  engine::ClearWorld();
  engine::CloseScreen();
  net_hooks = hooks;
}
BENCHMARK(BattleFrame)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
