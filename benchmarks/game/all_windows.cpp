// Opens every window that taps can reach on Ironhold, filled by the local server. An opening costs
// as much as its slowest frame: the first one, with all the work since the tap, or a later one in
// which the server's answer or new art arrives. A frame may take 16 ms.
//
// QUENDIRT_WINDOWS=1 lists what the first opening of each window cost, and the median of its later
// ones (0: there were none), in milliseconds.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "app/features.h"
#include "app/guest.h"
#include "config/update/updater.h"
#include "engine/draw/painter.h"
#include "engine/platform/clock.h"
#include "engine/platform/files.h"
#include "game/explorer.h"
#include "game/rare_windows.h"
#include "net/tcp_msger.h"
#include "server/local_server.h"
#include "server/net/update_server.h"
#include "server/world/map.h"
#include "server/world/marches.h"
#include "server/world/player.h"
#include "server/world/status.h"
#include "shell/login_state.h"
#include "shell/windows/loading_manager.h"
#include "support/own_time.h"

namespace {

using namespace std::chrono_literals;

constexpr double kFrame = 1 / 60.;
constexpr uint32_t kDay = 86400;

// A guest's city. The server advances with the frames, and its work is not counted.
class TimedGame {
 public:
  TimedGame() {
    unsetenv("DBUS_SESSION_BUS_ADDRESS");  // leave the player's own keyring alone
    unsetenv("XDG_RUNTIME_DIR");
    engine::SetDataFolder(folder_);
    engine::SetWallClock([this] { return now_; });
    MBAutoUpdate::server = tables_.address();
    TcpMsger::instance().dial = [this](auto&, uint16_t port) { return server_.Connect(port); };
    engine::OpenScreen({1280, 720, false});
    RegisterFeatures();
    {
      const std::jthread serving([this](std::stop_token stop) {
        for (; !stop.stop_requested(); std::this_thread::sleep_for(1ms)) server_.Step();
      });
      EnterCity();
    }
    Do([] {});
    engine::WaitForPictures();
    for (int frame = 0; frame < 30; ++frame) {  // the player needs a moment to look around
      std::this_thread::sleep_for(16ms);
      Frame(kFrame);
    }
  }
  ~TimedGame() {
    ForgetLogin();
    engine::SetWallClock({});
    engine::CloseScreen();
    std::filesystem::remove_all(folder_);
  }

  void Do(const std::function<void()>& deed) {
    std::set<std::string> open;
    for (const Object* window : OpenWindows()) open.insert(window->name());
    double cost = Frame(kFrame, deed);
    // Most taps open nothing, so the time after them passes in few frames, up to 0.25 s at once.
    for (int frame = 0; frame < 3 || (Waits() && frame < 40); ++frame) {
      for (const Object* window : OpenWindows())
        if (!open.contains(window->name())) return Watch(window->name(), cost);
      cost = Frame(frame == 0 || frame > 2 ? .25 : 0);
    }
  }

  void SendNeighbour(uint32_t combat_type) {
    server::Game& game = server_.game();
    const server::Player& player = game.Get<server::Player>();
    const uint32_t ruler = server::TileAt(game, {205, 188}).ruler;
    server::EndStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD);
    server::SendIncoming(
        game, {combat_type, ruler, player.x, player.y, "", {{0, 0, 1, 4, 20000}}, kDay - 600});
    Do([] {});
  }

  auto RareOnes() { return RareWindows(server_.game()); }

  void PassADay() {
    now_ += kDay;
    Do([] {});
  }

  std::map<std::string, std::vector<double>> openings;  // in milliseconds, by the window's path

 private:
  static bool Waits() {
    return LoadingManager::instance().shown() || TcpMsger::instance().HasMessages();
  }

  // Returns what the frame cost. `deed` is done in place of a message from the server, just before
  // taps are handled.
  double Frame(double seconds, const std::function<void()>& deed = {}) {
    now_ += seconds;
    server_.Step();
    const auto hear = engine::on_message_step;
    engine::on_message_step = [&] { deed ? deed() : hear(); };
    const double cost = Milliseconds([&] { engine::Frame(seconds); });
    engine::on_message_step = hear;
    return cost;
  }

  // The frame that made the window has drawn nothing yet. The window then fades in, and its art
  // arrives bit by bit.
  void Watch(std::string path, double making) {
    double dearest = making + Frame(kFrame);
    const bool is_new = openings[path].empty();
    for (int i = 0; i < 120 && (i < 8 || Waits() || (is_new && engine::PicturesPending())); ++i) {
      if (is_new && engine::PicturesPending()) std::this_thread::sleep_for(8ms);
      dearest = std::max(dearest, Frame(kFrame));
    }
    openings[path].push_back(dearest);
    Frame(.25);
  }

  const std::filesystem::path folder_ =
      std::filesystem::temp_directory_path() / ("windows_bench_" + std::to_string(getpid()));
  double now_ = 1'700'000'000;
  server::LocalServer server_{"", [this] { return now_; }};
  const server::UpdateServer tables_{"resources/MB/Update"};
};

double Median(std::vector<double> values) {
  std::ranges::sort(values);
  return values.empty() ? 0 : values[(values.size() - 1) / 2];
}

void AllWindows(benchmark::State& state) {
  TimedGame game;
  Explorer explorer([&](const auto& deed) { game.Do(deed); });
  for (auto _ : state) {
    explorer.Explore();
    game.SendNeighbour(combat_type_pvp);  // an attack comes, so there are warnings
    game.SendNeighbour(combat_type_occupy);
    explorer.Explore();
    game.PassADay();  // the marches have arrived: reports, and a siege
    explorer.Explore();
    for (const auto& open : game.RareOnes()) {
      explorer.GoHome();
      game.Do(open);
    }
  }

  std::pair<double, std::string> first, later;
  std::vector<double> firsts;
  for (const auto& [path, times] : game.openings) {
    const double again = Median({times.begin() + 1, times.end()});
    first = std::max(first, {times[0], path});
    later = std::max(later, {again, path});
    firsts.push_back(times[0]);
    if (getenv("QUENDIRT_WINDOWS")) std::printf("%5.1f %5.1f  %s\n", times[0], again, path.c_str());
  }
  state.counters["windows"] = static_cast<double>(firsts.size());
  state.counters["usual_first_ms"] = Median(firsts);
  state.counters["worst_first_ms"] = first.first;
  state.counters["worst_later_ms"] = later.first;
  state.SetLabel(first.second + ", " + later.second);
}
BENCHMARK(AllWindows)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
