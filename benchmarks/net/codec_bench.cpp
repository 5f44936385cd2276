#include <benchmark/benchmark.h>

#include <numeric>

#include "net/codec.h"

namespace {

// A row of a long list that the server sends: the cities on the map.
struct City {
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  Text<32> szGuildName5{};
  uint32_t nPosX6 = 0;
  uint32_t nPosY7 = 0;
  uint8_t bProtected8 = 0;
  uint32_t CharLevel9 = 0;
  uint32_t nTotalArmyForce10 = 0;
  uint8_t bOccupied11 = 0;
  uint8_t Friend12 = 0;
};
static_assert(wire::fixed_size<City> == 91);

Bytes Message() {
  Bytes bytes(100 * 91);
  std::iota(bytes.begin(), bytes.end(), uint8_t{1});
  return bytes;
}

void Codec_Memcpy(benchmark::State& state) {
  const Bytes from = Message();
  for (auto _ : state) {
    Bytes to(from);
    benchmark::DoNotOptimize(to.data());
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Codec_Memcpy);

void Codec_Decode(benchmark::State& state) {
  const Bytes from = Message();
  for (auto _ : state) {
    const auto cities = DataConvert::ByteToStructArray<City>(from, 100);
    benchmark::DoNotOptimize(cities.data());
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Codec_Decode);

void Codec_Encode(benchmark::State& state) {
  const auto cities = DataConvert::ByteToStructArray<City>(Message(), 100);
  for (auto _ : state) {
    const Bytes to = DataConvert::StructArrayToByte(cities);
    benchmark::DoNotOptimize(to.data());
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Codec_Encode);

}  // namespace
