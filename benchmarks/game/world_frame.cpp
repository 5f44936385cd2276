// What a crowded world map costs: while it is flung, when blocks arrive, at rest, and in memory
// after a long journey.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <filesystem>

#include "app/features.h"
#include "app/guest.h"
#include "app/own_servers.h"
#include "config/march_time.h"
#include "config/update/updater.h"
#include "engine/platform/files.h"
#include "engine/scene/inside.h"
#include "net/codec.h"
#include "net/tcp_msger.h"
#include "plain.h"
#include "protocol/world.h"
#include "server/local_server.h"
#include "server/net/update_server.h"
#include "world/map/map_panel.h"
#include "world/tile_cache.h"

namespace {

// A guest in the game, with separate servers and a separate data folder.
class GuestOnMap {
 public:
  GuestOnMap() : game_({}), tables_("resources/MB/Update") {
    unsetenv("DBUS_SESSION_BUS_ADDRESS");  // leave the player's own keyring alone
    unsetenv("XDG_RUNTIME_DIR");
    engine::SetDataFolder(folder_);
    RememberPlayer(game_);  // the settings in memory still name the last guest
    game_.Run();
    MBAutoUpdate::server = tables_.address();
    TcpMsger::instance().dial = [this](auto&, uint16_t port) { return game_.Connect(port); };
    engine::OpenScreen({1280, 720, false});
    RegisterFeatures();
    EnterCity();
    SceneManager::instance().OpenWorldMap();
    Rest();
  }
  ~GuestOnMap() {
    ForgetLogin();
    engine::CloseScreen();
    std::filesystem::remove_all(folder_);
  }

  static void Rest() {
    for (int i = 0; i < 90; i++) engine::Frame(1 / 60.);
    engine::WaitForPictures();
  }

 private:
  const std::filesystem::path folder_ =
      std::filesystem::temp_directory_path() / ("world_bench_" + std::to_string(getpid()));
  server::LocalServer game_;
  const server::UpdateServer tables_;
};

// A city on every third tile, some shielded or burning, and a site on every other one of the rest.
Bytes CrowdedBlock(uint32_t left, uint32_t top) {
  std::vector<SimpleCityCard> cities;
  std::vector<WorldResSimpleInfo> sites;
  for (uint32_t y = top; y < top + 20; y++)
    for (uint32_t x = left; x < left + 20; x++) {
      const uint32_t n = x * 7 + y * 401;
      if (n % 3 == 0)
        cities.push_back({.szName3 = "Ruler " + std::to_string(n),
                          .nPosX6 = x,
                          .nPosY7 = y,
                          .bProtected8 = n % 8 == 0,
                          .bOccupied11 = n % 16 == 1});
      else if (n % 3 == 1)
        sites.push_back({x, y, 1 + n % 4, 1 + n % 5, n % 20 == 0});
    }
  Bytes all = DataConvert::StructToByte(
      STC_GAMECMD_BROWSE_WORLD_T{.nPosXBegin2 = left,
                                 .nPosYBegin3 = top,
                                 .nCityNum6 = static_cast<uint32_t>(cities.size()),
                                 .nResNum7 = static_cast<uint32_t>(sites.size())});
  for (const Bytes& rows :
       {DataConvert::StructArrayToByte(cities), DataConvert::StructArrayToByte(sites)})
    all.insert(all.end(), rows.begin(), rows.end());
  return all;
}

// Delivers the nine blocks around a tile before the local server can.
void CrowdAround(int32_t x, int32_t y) {
  auto& cache = TiledStorgeCacheData::instance();
  for (int32_t top = y / 20 * 20 - 20; top <= y + 20; top += 20)
    for (int32_t left = x / 20 * 20 - 20; left <= x + 20; left += 20)
      if (IsOnMap(left, top) &&
          cache.GetTileStatus(left, top) == TiledCacheUnit::UnitStatus::Loading)
        cache.ProcessMapCacheCity(CrowdedBlock(left, top));
}

void LookAt(int32_t x, int32_t y) {
  CrowdAround(x, y);
  TiledStorgeCacheData::instance().GPSSetLocation({x, y});
}

double MapFrame() {
  return Milliseconds([] { engine::Frame(1 / 60.); });
}

void WorldFrame(benchmark::State& state) {
  const GuestOnMap guest;
  double fling = 0, theirs = 0, quiet = 0, arrival = 0;
  int frames = 0, round = 0;
  for (auto _ : state) {
    const int32_t x = 50 + round % 5 * 70, y = 50 + round / 5 * 70;
    round++;
    // Every slot gets another tile, and most of them something to show.
    arrival = std::max(arrival, Milliseconds([&] { LookAt(x, y); }) + MapFrame());
    for (int i = 0; i < 15; i++) arrival = std::max(arrival, MapFrame());  // new tiles fade in
    GuestOnMap::Rest();
    for (int i = 0; i < 60; i++) quiet += MapFrame() / 60;

    Plain plain;
    engine::DrawShown(plain);
    engine::TouchDown(0, {450, 100});
    for (const Vec to : {Vec{350, 150}, Vec{250, 200}}) {
      engine::Frame(1 / 60.);
      engine::TouchMove(0, to);
    }
    engine::TouchUp(0, {250, 200});
    for (int i = 0; i < 20; i++, frames++) {
      fling += MapFrame();
      theirs += Milliseconds([&] { plain.Draw(); });
    }
    if (engine::FindFirst<TiledStorge>()->SlotAt(0, 0).mapX() < x)
      return state.SkipWithError("The map was not flung");
    GuestOnMap::Rest();
  }
  state.counters["fling_ms"] = fling / frames;
  state.counters["plain_ms"] = theirs / frames;
  state.counters["fling_to_plain"] = fling / theirs;
  state.counters["worst_arrival_ms"] = arrival;
  state.counters["quiet_ms"] = quiet / round;
}
BENCHMARK(WorldFrame)->Iterations(10)->Unit(benchmark::kMillisecond);

// From corner to corner and back, by a new route each time.
void WorldJourney(benchmark::State& state) {
  const GuestOnMap guest;
  int32_t aside = 0;
  const auto journey = [&] {
    aside += 11;
    for (int32_t step = 0; step < 2 * 399; step += 3) {
      const int32_t x = 399 - std::abs(399 - step);
      LookAt(x, (x + aside) % kMapTiles);
      for (int i = 0; i < 4; i++) engine::Frame(1 / 60.);
    }
    GuestOnMap::Rest();
    return static_cast<double>(mallinfo2().uordblks) / (1 << 20);
  };
  const double before = journey();
  double after = 0;
  for (auto _ : state) after = journey();
  state.counters["before_mb"] = before;
  state.counters["grown_mb"] = after - before;  // should be about 0
}
BENCHMARK(WorldJourney)->Iterations(2)->Unit(benchmark::kMillisecond);

}  // namespace
