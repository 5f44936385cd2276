// What a frame of the city at its fullest costs, compared with drawing the same pictures with plain
// SDL calls.
#include <benchmark/benchmark.h>

#include <utility>

#include "app/features.h"
#include "city/view/plot_building.h"
#include "city/windows/building_window.h"
#include "config/load/load.h"
#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "engine/scene/inside.h"
#include "game/plain.h"
#include "net/hooks.h"

namespace {

void BuildEverything() {
  engine::BuildLayout("Main/TopBar", engine::Canvas());
  engine::BuildLayout("Main/Base", engine::Canvas());
  engine::Find("farm_scene")->SetPosition(Vec{0, 160'000});  // out of sight, as the city is shown
  engine::Frame(0);
  uint32_t slot = 0;
  const auto work_on = [&](const std::string& name, uint32_t type) {
    auto* const building = engine::Canvas().FindChild(name)->Get<PlotBuilding>();
    building->InitialBuilding({++slot, type, 9});
    building->InitialTimeTe({type, slot, slot, BuildState::UPGRADE, 90000, 50000});
    return building;
  };
  for (uint32_t i = 0; i < 30; i++) work_on("Tile" + std::to_string(i), 100 + i % 3);
  for (uint32_t i = 0; i < 5; i++) work_on("Mint" + std::to_string(i), BuildingSort::MINT);
  work_on("UniversityObj", BuildingSort::UNIVERSITY);
  work_on("WareHouseObj", BuildingSort::WAREHOUSE);
  work_on("BarrackObj1", BuildingSort::BARRACK);
  work_on("BarrackObj2", BuildingSort::BARRACK);
  work_on("WorkShopObj", BuildingSort::WORKSHOP);
  work_on("MarketObj", BuildingSort::MARKET);
  work_on("MechPlant", BuildingSort::MECHPLANT);
  OpenBuildingWindow(work_on("CastleObj", BuildingSort::CASTLE)->state);
}

void CityFrame(benchmark::State& state) {
  engine::OpenScreen({1280, 720, false});
  RegisterFeatures();
  const NetHooks hooks = std::exchange(net_hooks, {});  // no server answers, and nothing complains
  const TableSource built_in = PlainTables("resources");
  CommonMB::InitialConfig(built_in);
  CommonMB::InitialMB(built_in, PlainTables("resources/MB/Update"));
  BuildEverything();
  for (int i = 0; i < 120; i++) engine::Frame(1 / 60.);
  engine::WaitForPictures();

  Plain plain;
  engine::DrawShown(plain);

  constexpr int kQuiet = 120;
  double full = 0, quiet = 0, theirs = 0;
  int frames = 0;
  for (auto _ : state) {
    frames++;
    // Moving the canvas by a pixel has everything drawn again.
    engine::Canvas().SetPosition(Vec{static_cast<float>(frames % 2) / 360, 0});
    full += Milliseconds([] { engine::Frame(1 / 60.); });
    theirs += Milliseconds([&] { plain.Draw(); });
    for (int i = 0; i < 10; i++) engine::Frame(1 / 60.);  // until the move has settled
    for (int i = 0; i < kQuiet; i++) quiet += Milliseconds([] { engine::Frame(1 / 60.); });
  }
  quiet /= kQuiet;
  state.counters["full_ms"] = full / frames;
  state.counters["plain_ms"] = theirs / frames;
  state.counters["quiet_ms"] = quiet / frames;
  state.counters["full_to_plain"] = full / theirs;
  state.counters["quiet_to_full"] = quiet / full;
  engine::ClearWorld();
  engine::CloseScreen();
  net_hooks = hooks;
}
BENCHMARK(CityFrame)->Unit(benchmark::kMillisecond);

}  // namespace
