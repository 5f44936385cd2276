// Opens a bag that holds every item, over the city: from the tap to the first frame that shows it.
// A frame may take 16.7 ms.
#include <benchmark/benchmark.h>

#include <thread>
#include <utility>

#include "app/features.h"
#include "config/load/load.h"
#include "config/tables/tables.h"
#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "game/plain.h"
#include "items/items_manager.h"
#include "items/items_win.h"
#include "net/hooks.h"

namespace {

void BagOpen(benchmark::State& state) {
  engine::OpenScreen({1280, 720, false});
  RegisterFeatures();
  const NetHooks hooks = std::exchange(net_hooks, {});
  const TableSource built_in = PlainTables("resources");
  CommonMB::InitialConfig(built_in);
  CommonMB::InitialMB(built_in, PlainTables("resources/MB/Update"));
  engine::BuildLayout("Main/Base", engine::Canvas());
  for (const auto& [id, item] : CommonMB::tables.ItemInfo_Map) {
    ItemsManager::instance().AddItem(id, id);
  }
  engine::Frame(0);
  engine::WaitForPictures();
  for (int frame = 0; frame < 30; ++frame) {  // the player needs a moment to find the bag
    std::this_thread::sleep_for(std::chrono::milliseconds(16));
    engine::Frame(1 / 60.);
  }

  double filling = 0, drawing = 0, first = 0;
  for (auto _ : state) {
    const double fill = Milliseconds([] { ItemsWin::OpenWindow(); });
    const double draw = Milliseconds([] { engine::Frame(1 / 60.); });
    if (first == 0) first = fill + draw;
    filling += fill;
    drawing += draw;
    engine::WaitForPictures();
    engine::SendMessage(ItemsWin::kPath, "DismissPanel");
    engine::Frame(1 / 60.);
  }
  state.counters["first_time_ms"] = first;
  state.counters["fill_ms"] = {filling, benchmark::Counter::kAvgIterations};
  state.counters["draw_ms"] = {drawing, benchmark::Counter::kAvgIterations};
  ForgetLogin();
  net_hooks = hooks;
  engine::CloseScreen();
}
BENCHMARK(BagOpen)->Iterations(30)->Unit(benchmark::kMillisecond);

}  // namespace
