// How fast a window opens, and how fast objects are found by name.
#include <benchmark/benchmark.h>

#include <unordered_map>

#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "engine/scene/world.h"
#include "engine/widgets/widgets.h"
#include "support/own_time.h"

namespace engine {
namespace {

// Opens a window whose list is full of texts that were never drawn before. Each row has 10 widgets.
void OpenWindow(benchmark::State& state) {
  OpenScreen({1280, 720, false});
  int number = 0;
  const auto open = [&] {
    Object& window = BuildLayout("tests/support/layouts/Roster.xml", Canvas());
    auto units = window.Child<List>("units");
    for (int i = 0; i < state.range(0) / 10; i++) {
      const std::string fresh = std::to_string(number++);
      Object& row = units->AddRow("item" + std::to_string(i));
      row.Child<Sprite>("picture")->SetArt("tank_1");
      row.Child<Label>("title")->SetText("Battle tank " + fresh);
      row.Child<Label>("owned")->SetText("Owned " + fresh);
      row.Child<TextField>("count")->SetText(fresh);
    }
    Frame(0.01);
    return &window;
  };
  open()->Destroy();
  WaitForPictures();
  for (auto _ : state) {
    Object* window = open();
    state.PauseTiming();
    window->Destroy();
    Frame(0.01);
    state.ResumeTiming();
  }
  ClearWorld();
  CloseScreen();
}
BENCHMARK(OpenWindow)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

constexpr int kMany = 2000;  // few enough for a cache that no other program uses

// Compared with a plain hash table of as many objects. Only the quickest round of each counts: the
// rest were slowed down by other programs, or by caches that the other search had filled.
void FindByName(benchmark::State& state) {
  std::unordered_map<std::string, std::unique_ptr<Object>> table;
  std::vector<std::string> names;
  for (int i = 0; i < kMany; i++) {
    Canvas().Add(names.emplace_back("Guild/Win" + std::to_string(i)));
    table[names.back()] = std::make_unique<Object>();
  }
  const auto find_all = [&](double& quickest, auto find) {
    for (int round = 0; round < 4; round++) {
      const double time = Milliseconds([&] {
        for (size_t i = 0, at = 0; i < kMany; i++)
          benchmark::DoNotOptimize(find(names[at = (at + 7919) % kMany]));
      });
      quickest = std::min(quickest, time);
    }
  };
  double ours = 1e9, hash = 1e9;
  for (auto _ : state) {
    find_all(ours, [](const std::string& name) { return Find(name); });
    find_all(hash, [&](const std::string& name) { return table.find(name)->second->parent(); });
  }
  state.counters["ns"] = ours * 1e6 / kMany;
  state.counters["to_hash"] = ours / hash;
  ClearWorld();
}
BENCHMARK(FindByName)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
