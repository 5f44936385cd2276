#include <benchmark/benchmark.h>

#include "net/scrambler.h"
#include "net/secrets.h"

namespace {

constexpr size_t kSize = 9100;

// One of the three passes, written just as it is defined, over bytes already split into nibbles.
void Pass(std::vector<uint8_t>& d, const std::vector<uint8_t>& k) {
  const uint8_t* m_e = GetSecrets().substitution.data();
  size_t j = 0;
  for (size_t i = 0; i + 1 < d.size(); ++i) {
    const uint8_t v = m_e[(d[i] ^ k[j]) * 16 + (d[i + 1] ^ k[j + 1])];
    d[i] = v >> 4;
    d[i + 1] = v & 15;
    j = j + 2 < k.size() ? j + 2 : 0;
  }
  const uint8_t v = m_e[(d.back() ^ k[j]) * 16 + (d[0] ^ k[j + 1])];
  d.back() = v >> 4;
  d[0] = v & 15;
}

void Scrambler_PlainLoop(benchmark::State& state) {
  std::vector<uint8_t> data(2 * kSize, 1), key(32, 5);
  for (auto _ : state) {
    Pass(data, key);
    Pass(data, key);
    Pass(key, data);
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Scrambler_PlainLoop);

void Scrambler_Encode(benchmark::State& state) {
  Bytes data(kSize, 1), key(16, 5);
  for (auto _ : state) {
    CSM::encode2(data, key);
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Scrambler_Encode);

void Scrambler_Decode(benchmark::State& state) {
  Bytes data(kSize, 1), key(16, 5);
  for (auto _ : state) {
    CSM::decode2(data, key);
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Scrambler_Decode);

}  // namespace
