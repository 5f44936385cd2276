#include "net/md5.h"

#include <bit>
#include <boost/algorithm/hex.hpp>
#include <cmath>
#include <cstring>

namespace {

// The constants of the standard: sines, scaled to 32-bit integers.
const std::array<uint32_t, 64> kSines = [] {
  std::array<uint32_t, 64> sines;
  for (int i = 0; i < 64; ++i) {
    sines[i] = static_cast<uint32_t>(std::floor(std::fabs(std::sin(i + 1.0)) * 4294967296.0));
  }
  return sines;
}();

constexpr int kShifts[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

void AddBlock(std::array<uint32_t, 4>& state, const uint8_t* block) {
  uint32_t words[16];
  std::memcpy(words, block, sizeof(words));
  auto [a, b, c, d] = state;
  for (int i = 0; i < 64; ++i) {
    uint32_t mix;
    int word;
    switch (i / 16) {
      case 0:
        mix = (b & c) | (~b & d), word = i;
        break;
      case 1:
        mix = (b & d) | (c & ~d), word = 5 * i + 1;
        break;
      case 2:
        mix = b ^ c ^ d, word = 3 * i + 5;
        break;
      default:
        mix = c ^ (b | ~d), word = 7 * i;
        break;
    }
    const uint32_t sum = a + mix + words[word % 16] + kSines[i];
    a = d;
    d = c;
    c = b;
    b += std::rotl(sum, kShifts[i / 16][i % 4]);
  }
  state[0] += a;
  state[1] += b;
  state[2] += c;
  state[3] += d;
}

}  // namespace

std::array<uint8_t, 16> MD5::CalcMD5(Body data) {
  std::array<uint32_t, 4> state = {0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476};
  const uint64_t bits = 8 * uint64_t{data.size()};
  for (; data.size() >= 64; data = data.subspan(64)) AddBlock(state, data.data());

  // The rest, a one bit, zeros, and the length at the end of a block.
  std::array<uint8_t, 128> end{};
  std::copy(data.begin(), data.end(), end.begin());
  end[data.size()] = 0x80;
  const size_t size = data.size() < 56 ? 64 : 128;
  std::memcpy(&end[size - 8], &bits, 8);
  for (size_t i = 0; i < size; i += 64) AddBlock(state, &end[i]);
  return std::bit_cast<std::array<uint8_t, 16>>(state);
}

std::string MD5::CalcMD5String(Body data) {
  std::string text;
  boost::algorithm::hex_lower(CalcMD5(data), std::back_inserter(text));
  return text;
}
