#include <benchmark/benchmark.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "app/features.h"
#include "config/updater.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/painter.h"
#include "engine/settings.h"
#include "engine/world.h"
#include "login/login_manager.h"
#include "server/local_server.h"
#include "server/update_server.h"

namespace {

using Clock = std::chrono::steady_clock;

// How long each step of a start takes, in milliseconds, over all starts.
class Steps {
 public:
  void Begin() { last_ = Clock::now(); }
  void Done(const char* step) {
    const auto now = Clock::now();
    sums_[step] += std::chrono::duration<double, std::milli>(now - last_).count();
    last_ = now;
  }
  void Show(benchmark::State& state) const {
    for (const auto& [step, sum] : sums_) {
      state.counters[step] = benchmark::Counter(sum, benchmark::Counter::kAvgIterations);
    }
  }

 private:
  std::map<std::string, double> sums_;
  Clock::time_point last_;
};

// As the program's own loop does it: 60 frames a second.
template <class Holds>
void FramesUntil(Holds holds) {
  for (auto next = Clock::now(); !holds(); std::this_thread::sleep_until(next)) {
    next += std::chrono::microseconds(16667);
    engine::Frame(1 / 60.);
  }
}

void StartOnce(Steps& steps) {
  LoginManager::canLoadMB = LoginManager::atlas_already = LoginManager::alreadyLoadMB = false;
  steps.Begin();
  server::LocalServer game(engine::DataFolder() + "/world.json");
  server::UpdateServer tables("resources/MB/Update", game.port());
  game.Run();
  MBAutoUpdate::server = tables.address();
  steps.Done("1_servers");
  engine::OpenScreen({1280, 720, false});
  static const bool once = (RegisterFeatures(), true);
  benchmark::DoNotOptimize(once);
  engine::ReplaceScene("login");
  engine::Frame(1 / 60.);
  steps.Done("2_scene");
  FramesUntil([] { return LoginManager::alreadyLoadMB; });
  steps.Done("3_tables");
  FramesUntil([] { return !engine::PicturesPending(); });
  steps.Done("4_pictures");
  engine::ClearWorld();
  engine::CloseScreen();
}

void NewPlayer() {
  std::filesystem::remove_all(engine::DataFolder());
  std::filesystem::create_directories(engine::DataFolder());
  engine::settings::Reload();
}

// From the start of the program to a login scene that is whole and takes a tap.
void Start_ToLogin(benchmark::State& state) {
  const bool again = state.range(0) != 0;
  engine::SetLog([](std::string_view) {});
  engine::SetDataFolder(std::filesystem::temp_directory_path() /
                        ("start_bench_" + std::to_string(getpid())));
  NewPlayer();
  Steps first, steps;
  if (again) StartOnce(first);
  for (auto _ : state) {
    if (!again) NewPlayer();
    StartOnce(steps);
  }
  steps.Show(state);
  std::filesystem::remove_all(engine::DataFolder());
  engine::SetLog({});
}
BENCHMARK(Start_ToLogin)
    ->ArgName("again")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(5)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
