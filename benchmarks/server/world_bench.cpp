// The local server with a world that has been played in for a long time.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>

#include "protocol/account.h"
#include "server/local_server.h"
#include "server/world/fight.h"
#include "server/world/mail.h"

namespace {

using namespace server;

// The player has fought every ruler, and has got a report and a letter for each.
struct OldWorld {
  OldWorld() {
    create_directories(folder);
    LocalServer server(folder);
    Game& game = server.game();
    game.Enter();
    for (const Ruler& ruler : Rulers(game)) {
      if (ruler.id == kPlayerId) continue;
      const Battle battle = Fight(game, combat_type_pvp, RulerSide(game, kPlayerId, Losses::kNone),
                                  RulerSide(game, ruler.id, Losses::kAtHome));
      SendMail(game, {.title = "Report", .flag = MAIL_FLAG_COMBAT, .data = battle.Log()});
      SendMail(game, {.text = std::string(300, 'a'), .type = MAIL_TYPE_PRIVATE, .from = ruler.id});
    }
  }
  ~OldWorld() { remove_all(folder); }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("world_bench_" + std::to_string(getpid()));
};

void World_Start(benchmark::State& state) {
  const OldWorld world;
  for (auto _ : state) {
    std::optional<LocalServer> server(world.folder);
    state.PauseTiming();
    server.reset();
    state.ResumeTiming();
  }
}

// A request that changes something, so its reply waits until that is saved. In the worst case, the
// mailbox and the other rulers have to be saved as well.
void World_SavedReply(benchmark::State& state, bool worst) {
  const OldWorld world;
  LocalServer server(world.folder);
  Game& game = server.game();
  CTS_GAMECMD_SET_VIP_DISPLAY_T request;
  for (auto _ : state) {
    if (worst) SendMail(game, {.from = Others(game).front()->id});
    request.bDisplay3 = !request.bDisplay3;
    game.Answer(request.nGameCmd2, DataConvert::StructToByte(request));
  }
  state.counters["kB"] = static_cast<double>(file_size(world.folder / "ironhold.json")) / 1000;
}

// The baseline: replacing a file of that size.
void World_PlainWrite(benchmark::State& state) {
  const OldWorld world;
  const std::string text(file_size(world.folder / "ironhold.json"), 'a');
  for (auto _ : state) {
    std::ofstream(world.folder / "new") << text;
    rename(world.folder / "new", world.folder / "plain");
  }
}

void InMilliseconds(benchmark::internal::Benchmark* each) {
  each->Iterations(50)->UseRealTime()->Unit(benchmark::kMillisecond);
}
BENCHMARK(World_Start)->Apply(InMilliseconds);
BENCHMARK_CAPTURE(World_SavedReply, Usual, false)->Apply(InMilliseconds);
BENCHMARK_CAPTURE(World_SavedReply, Worst, true)->Apply(InMilliseconds);
BENCHMARK(World_PlainWrite)->Apply(InMilliseconds);

}  // namespace
