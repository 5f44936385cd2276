#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "config/load/load.h"
#include "config/tables/tables.h"
#include "net/scrambler.h"

namespace {

const TableSource kBuiltIn = PlainTables("resources");

// The game's tables as the updater's cache holds them.
struct Cache {
  Cache() {
    std::filesystem::create_directories(folder);
    const TableSource plain = PlainTables("resources/MB/Update");
    for (const auto& entry : std::filesystem::directory_iterator("resources/MB/Update")) {
      std::string table = plain(entry.path().stem()).value();
      CSM::EncodeTable({reinterpret_cast<uint8_t*>(table.data()), table.size()});
      std::ofstream(folder / entry.path().filename(), std::ios::binary) << table;
    }
  }
  ~Cache() { std::filesystem::remove_all(folder); }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("tables_bench_" + std::to_string(getpid()));
  const TableSource tables = ScrambledTables(folder);
};

// The baseline for Tables_Load: the work that no loader can avoid.
void Tables_ReadAndDescramble(benchmark::State& state) {
  const Cache cache;
  for (auto _ : state) {
    for (const std::string& table : LoadOrder()) {
      benchmark::DoNotOptimize(table.starts_with("MB/") ? kBuiltIn(table) : cache.tables(table));
    }
  }
}
BENCHMARK(Tables_ReadAndDescramble)->Unit(benchmark::kMicrosecond);

void Tables_Load(benchmark::State& state) {
  const Cache cache;
  for (auto _ : state) CommonMB::InitialMB(kBuiltIn, cache.tables);
}
BENCHMARK(Tables_Load)->Unit(benchmark::kMicrosecond);

void Tables_MapSearch(benchmark::State& state) {
  CommonMB::InitialMB(kBuiltIn, PlainTables("resources/MB/Update"));
  for (auto _ : state) {
    benchmark::DoNotOptimize(CommonMB::tables.ItemInfo_Map.find(8000)->second.Name.data());
  }
}
BENCHMARK(Tables_MapSearch);

void Tables_Lookup(benchmark::State& state) {
  CommonMB::InitialMB(kBuiltIn, PlainTables("resources/MB/Update"));
  for (auto _ : state) benchmark::DoNotOptimize(PelmCmn::GetItemInfo(8000).Name.data());
}
BENCHMARK(Tables_Lookup);

}  // namespace
