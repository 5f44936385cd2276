#include <benchmark/benchmark.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <optional>
#include <thread>

#include "app/features.h"
#include "config/updater.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/painter.h"
#include "engine/settings.h"
#include "engine/world.h"
#include "login/login_manager.h"
#include "net/tcp_msger.h"
#include "server/local_server.h"
#include "server/update_server.h"
#include "shell/loading_manager.h"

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

// The program from its start to a login scene that is whole and takes a tap.
class Start {
 public:
  explicit Start(Steps& steps) {
    LoginManager::canLoadMB = LoginManager::atlas_already = LoginManager::alreadyLoadMB = false;
    steps.Begin();
    game_.emplace(engine::DataFolder() + "/world.json");
    tables_.emplace("resources/MB/Update", game_->port());
    game_->Run();
    MBAutoUpdate::server = tables_->address();
    steps.Done("1_servers");
    engine::OpenScreen({1280, 720, false});
    RegisterFeatures();
    engine::ReplaceScene("login");
    engine::Frame(1 / 60.);
    steps.Done("2_scene");
    FramesUntil([] { return LoginManager::alreadyLoadMB; });
    steps.Done("3_tables");
    FramesUntil([] { return !engine::PicturesPending(); });
    steps.Done("4_pictures");
  }
  ~Start() {
    engine::ClearWorld();
    engine::CloseScreen();
    TcpMsger::instance() = TcpMsger();
  }

 private:
  std::optional<server::LocalServer> game_;
  std::optional<server::UpdateServer> tables_;
};

void NewPlayer() {
  std::filesystem::remove_all(engine::DataFolder());
  std::filesystem::create_directories(engine::DataFolder());
  engine::settings::Reload();
}

// A data folder that only this run knows.
struct Folder {
  Folder() {
    engine::SetLog([](std::string_view) {});
    engine::on_fault = engine::Log;
    engine::SetDataFolder(std::filesystem::temp_directory_path() /
                          ("start_bench_" + std::to_string(getpid())));
    NewPlayer();
  }
  ~Folder() {
    std::filesystem::remove_all(engine::DataFolder());
    engine::on_fault = {};
    engine::SetLog({});
  }
};

// From the start of the program to a login scene that is whole and takes a tap.
void Start_ToLogin(benchmark::State& state) {
  const bool again = state.range(0) != 0;
  const Folder folder;
  Steps first, steps;
  if (again) Start start(first);
  for (auto _ : state) {
    if (!again) NewPlayer();
    Start start(steps);
  }
  steps.Show(state);
}
BENCHMARK(Start_ToLogin)
    ->ArgName("again")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(5)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

void Tap(const char* name) {
  FramesUntil([name] { return engine::Find(name) != nullptr; });
  const engine::Vec at = engine::Find(name)->OnScreen().at;
  engine::TouchDown(0, at);
  engine::Frame(1 / 60.);
  engine::TouchUp(0, at);
  engine::Frame(1 / 60.);
}

bool Playable() { return engine::Find("SceneManager") && !LoadingManager::instance().shown(); }

void FoundCity() {
  Steps steps;
  const Start start(steps);
  Tap("term_check_box");
  Tap("inner_startbtn");
  FramesUntil([] { return engine::Find("found_btn") != nullptr; });
  const double shown = engine::Now();
  FramesUntil([shown] { return engine::Now() > shown + 1; });  // it slides in
  Tap("found_btn");
  FramesUntil(Playable);
}

// From the tap of a player who has been here before to a main scene that is whole and takes a tap.
void Start_ToCity(benchmark::State& state) {
  const Folder folder;
  FoundCity();
  Steps before, steps;
  for (auto _ : state) {
    const Start start(before);
    steps.Begin();
    const auto tapped = Clock::now();
    Tap("inner_startbtn");
    FramesUntil([] { return engine::Find("SceneManager") != nullptr; });
    steps.Done("1_login");
    FramesUntil(Playable);
    steps.Done("2_answers");
    FramesUntil([] { return !engine::PicturesPending(); });
    steps.Done("3_pictures");
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - tapped).count());
  }
  steps.Show(state);
}
BENCHMARK(Start_ToCity)->Iterations(5)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
