// How long does the slowest frame take while all art is being drawn for the first time?
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <thread>
#include <vector>

#include "engine/draw/painter.h"
#include "engine/platform/resources.h"
#include "support/own_time.h"

namespace engine {
namespace {
namespace fs = std::filesystem;

// Shows the art one screenful after another, each for a few frames. Returns what the slowest frame
// cost, in milliseconds.
double Browse(const std::vector<std::string>& art) {
  constexpr size_t kOnAScreen = 24;
  double slowest = 0;
  for (size_t first = 0; first < art.size(); first += kOnAScreen)
    for (int frame = 0; frame < 3; frame++) {
      const double cost = Milliseconds([&] {  // without the workers' time
        Painter& painter = BeginPicture();
        for (size_t i = first; i < std::min(first + kOnAScreen, art.size()); i++) {
          const size_t at = i - first;
          painter.Enter({{float(at % 6) * 95 + 47, float(at / 6) * 80 + 40}}, nullptr, {});
          painter.Picture(art[i], {{}, ArtSize(art[i])});
        }
        ShowPicture();
      });
      slowest = std::max(slowest, cost);
      std::this_thread::sleep_for(std::chrono::milliseconds(12));
    }
  return slowest;
}

void AllArtForTheFirstTime(benchmark::State& state) {
  const fs::path cache = fs::temp_directory_path() / ("cache." + std::to_string(getpid()));
  setenv("XDG_CACHE_HOME", cache.c_str(), 1);
  std::vector<std::string> art;
  const std::string folder = ResourcePath("art/");
  for (auto& entry : fs::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".svg")
      art.push_back(fs::relative(entry.path(), folder).replace_extension());
  for (auto _ : state) {
    OpenScreen({1280, 720, false});
    state.counters["slowest_frame_ms"] = Browse(art);
    WaitForPictures();
    Browse(art);
    state.counters["slowest_when_all_is_drawn_ms"] = Browse(art);
    CloseScreen();
  }
  fs::remove_all(cache);
  unsetenv("XDG_CACHE_HOME");
}
BENCHMARK(AllArtForTheFirstTime)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace engine
