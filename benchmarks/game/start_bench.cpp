// How long a player waits for the game. Each start is a process of its own, since a second one in
// the same process would find fonts, pictures and tables ready.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <map>

#include "app/features.h"
#include "app/pace.h"
#include "config/update/updater.h"
#include "engine/draw/painter.h"
#include "engine/platform/clock.h"
#include "engine/platform/files.h"
#include "engine/platform/log.h"
#include "engine/platform/settings.h"
#include "engine/scene/world.h"
#include "game/workers.h"
#include "net/logic_deal.h"
#include "net/tcp_msger.h"
#include "server/local_server.h"
#include "server/net/update_server.h"
#include "shell/windows/loading_manager.h"

namespace {

using Clock = std::chrono::steady_clock;  // the same in all processes

// An environment variable. If it is set, this program is the game, with its data in that folder.
constexpr const char* kFolder = "QUENDIRT_BENCH_START";

double Milliseconds() {
  return std::chrono::duration<double, std::milli>(Clock::now().time_since_epoch()).count();
}

// ---- the game

std::atomic<double> game_time = 1'700'000'000;  // for client and server; each frame adds to it
int frames = 0;                                 // how many frames the player has seen

void Done(const char* step) { std::printf("step %s %f\n", step, Milliseconds()); }

// Runs 60 frames a second, as the program's own loop does, until `holds` returns true.
template <class Holds>
void FramesUntil(Holds holds) {
  const auto end = Clock::now() + std::chrono::seconds(20);
  for (Pace pace; !holds(); pace.Rest()) {
    if (Clock::now() > end) _exit(1);
    game_time += 1 / 60.;
    engine::Frame(1 / 60.);
    frames++;
  }
}

void UntilShown(const char* name) {
  FramesUntil([name] { return engine::Find(name) != nullptr; });
}

// Whatever came up in unseen frames hasn't asked for its pictures yet, so a frame must be seen.
// Something that pulses is never finished, although none of its pictures is missing: then it is
// enough that two frames in a row have ordered none.
void UntilDrawn() {
  int idle = 0;
  FramesUntil([&, seen = frames] {
    if (frames == seen) return false;
    idle = PictureWorkersIdle() ? idle + 1 : 0;
    return !engine::PicturesPending() || idle == 2;
  });
}

void Tap(const char* name) {
  const engine::Vec at = engine::Find(name)->OnScreen().at;
  engine::TouchDown(0, at);
  engine::Frame(0);
  engine::TouchUp(0, at);
  engine::Frame(0);
}

void FoundCity() {
  Tap("term_check_box");
  Tap("inner_startbtn");
  UntilShown("found_btn");
  FramesUntil([end = engine::Now() + .5] { return engine::Now() > end; });  // the button slides in
  Tap("found_btn");
}

void PlayToTheCity() {
  Done("login/1_process");
  unsetenv("DBUS_SESSION_BUS_ADDRESS");  // leave the player's own keyring alone
  unsetenv("XDG_RUNTIME_DIR");
  engine::SetLog([](std::string_view) {});
  engine::SetDataFolder(getenv(kFolder));
  engine::settings::SetText("ServerName", "Ironhold");  // the world with more in it
  const auto now = [] { return game_time.load(); };
  engine::SetWallClock(now);
  server::LocalServer game(engine::DataFolder(), now);
  const server::UpdateServer tables("resources/MB/Update");
  game.Run();
  MBAutoUpdate::server = tables.address();
  TcpMsger::instance().dial = [&](auto&, uint16_t port) { return game.Connect(port); };
  Done("login/2_servers");
  engine::OpenScreen({1280, 720, false});
  RegisterFeatures();
  engine::ReplaceScene("login");
  engine::Frame(0);
  Done("login/3_scene");
  MBAutoUpdate::on_current = [load = MBAutoUpdate::on_current] {
    Done("login/4_update");
    load();
  };
  UntilShown("inner_startbtn");
  Done("login/5_tables");
  UntilDrawn();
  Done("login/6_pictures");

  frames = 0;
  int messages = 0;
  LogicDeal::intercept = [&](Body message) {
    messages++;
    return message;
  };
  engine::Find("inner_account_btn") ? FoundCity() : Tap("inner_startbtn");
  UntilShown("SceneManager");
  Done("city/1_login");
  FramesUntil([] { return !LoadingManager::instance().shown(); });
  Done("city/2_answers");
  UntilDrawn();
  Done("city/3_pictures");
  std::printf("count city/frames %d\ncount city/messages %d\n", frames, messages);
  std::printf("count city/frames_to_messages %f\n", static_cast<double>(frames) / messages);
}

void Play(benchmark::State&) {
  PlayToTheCity();
  std::fflush(stdout);
  _exit(0);
}

const auto* const kPlay = getenv(kFolder) ? benchmark::RegisterBenchmark("Play", Play) : nullptr;

// ---- the program that starts it

class Player {
 public:
  ~Player() { Forget(); }
  void Forget() { std::filesystem::remove_all(folder_); }

  struct Report {
    std::map<std::string, double> steps;  // in milliseconds; empty if the city was not reached
    std::map<std::string, double> counts;
  };
  Report Start() {
    std::filesystem::create_directories(folder_);
    setenv(kFolder, folder_.c_str(), 1);
    double last = Milliseconds();
    FILE* const game = popen("exec /proc/$PPID/exe '--benchmark_filter=^Play$' 2>&1", "r");
    unsetenv(kFolder);
    Report report;
    for (char line[200], name[40]; game && std::fgets(line, sizeof line, game);) {
      double value = 0;
      if (std::sscanf(line, "count %39s %lf", name, &value) == 2) report.counts[name] = value;
      if (std::sscanf(line, "step %39s %lf", name, &value) == 2)
        report.steps[name] = value - std::exchange(last, value);
    }
    return game && pclose(game) == 0 ? report : Report{};
  }

 private:
  const std::filesystem::path folder_ =
      std::filesystem::temp_directory_path() / ("start_bench_" + std::to_string(getpid()));
};

// "login/": from the start of the process until the login scene is complete and takes a tap.
// "city/": from that tap until the main scene is complete.
void Start(benchmark::State& state, const std::string& way, bool known) {
  Player player;
  if (known) player.Start();
  for (auto _ : state) {
    if (!known) player.Forget();
    const auto [steps, counts] = player.Start();
    if (steps.empty()) return state.SkipWithError("The game did not get to the city");
    const auto show = [&](const std::map<std::string, double>& figures) {
      double sum = 0;
      for (const auto& [name, value] : figures) {
        if (!name.starts_with(way)) continue;
        benchmark::Counter& counter = state.counters[name.substr(way.size())];
        counter = {counter.value + value, benchmark::Counter::kAvgIterations};
        sum += value;
      }
      return sum;
    };
    show(counts);
    state.SetIterationTime(show(steps) / 1000);
  }
}

void FiveTimes(benchmark::internal::Benchmark* each) {
  each->Iterations(5)->UseManualTime()->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(Start, FirstToLogin, "login/", false)->Apply(FiveTimes);
BENCHMARK_CAPTURE(Start, AgainToLogin, "login/", true)->Apply(FiveTimes);
BENCHMARK_CAPTURE(Start, TapToCity, "city/", true)->Apply(FiveTimes);

}  // namespace
