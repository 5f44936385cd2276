#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "config/update/updater.h"
#include "engine/platform/files.h"
#include "engine/platform/log.h"
#include "server/net/update_server.h"

namespace {

// Returns whether the tables are up to date afterwards.
bool RunUpdater() {
  bool current = false, ended = false;
  MBAutoUpdate::on_current = [&] { current = ended = true; };
  MBAutoUpdate::on_failure = [&](const std::string&) { ended = true; };
  MBAutoUpdate updater;
  for (updater.Start(); !ended;) updater.Update();
  MBAutoUpdate::on_current = {};
  MBAutoUpdate::on_failure = {};
  return current;
}

// A start at which the server has nothing new: the client asks the router, then for two checksums.
void Update_SecondStart(benchmark::State& state) {
  engine::SetLog([](std::string_view) {});
  engine::SetDataFolder(std::filesystem::temp_directory_path() /
                        ("update_bench_" + std::to_string(getpid())));
  server::UpdateServer tables("resources/MB/Update");
  MBAutoUpdate::server = tables.address();
  RunUpdater();
  tables.TakeRequests();

  for (auto _ : state) {
    if (!RunUpdater()) state.SkipWithError("The update failed");
  }
  state.counters["tables_downloaded"] =
      static_cast<double>(std::ranges::count_if(tables.TakeRequests(), [](const std::string& path) {
        return !path.empty() && !path.ends_with("_checksum.txt");
      }));
  std::filesystem::remove_all(engine::DataFolder());
}
BENCHMARK(Update_SecondStart)->Iterations(50)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
