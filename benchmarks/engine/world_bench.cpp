// How fast a window opens, and how objects are found.
#include <benchmark/benchmark.h>

#include <unordered_map>

#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "engine/scene/world.h"
#include "engine/widgets/widgets.h"

namespace engine {
namespace {

// A window with a list, filled with texts that were never seen before, and shown. Each row has 10
// widgets.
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

constexpr int kMany = 20000;

void FindByName(benchmark::State& state) {
  std::vector<std::string> names;
  for (int i = 0; i < kMany; i++) Canvas().Add(names.emplace_back("Guild/Win" + std::to_string(i)));
  size_t i = 0;
  for (auto _ : state) benchmark::DoNotOptimize(Find(names[i = (i + 7919) % kMany]));
  ClearWorld();
}
BENCHMARK(FindByName);

// A plain table of as many objects, to compare with.
void FindInHash(benchmark::State& state) {
  std::unordered_map<std::string, std::unique_ptr<Object>> objects;
  std::vector<std::string> names;
  for (int i = 0; i < kMany; i++)
    objects[names.emplace_back("Guild/Win" + std::to_string(i))] = std::make_unique<Object>();
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(objects.find(names[i = (i + 7919) % kMany])->second->parent());
}
BENCHMARK(FindInHash);

}  // namespace
}  // namespace engine
