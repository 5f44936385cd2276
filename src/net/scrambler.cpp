#include "net/scrambler.h"

#include "net/md5.h"
#include "net/secrets.h"

namespace {

// Both passes go over the nibbles in overlapping pairs, (0, 1), (1, 2) ... and finally (last, 0),
// and combine pair i with key byte i. The nibble that two pairs share is carried over in `pair`.
void Forward(std::span<uint8_t> dat, std::span<const uint8_t> key) {
  const uint8_t* m_e = GetSecrets().substitution.data();
  size_t j = 0;
  const auto next = [&](uint8_t carry, uint8_t nibble) {
    const uint8_t pair = m_e[static_cast<uint8_t>(carry << 4 | nibble) ^ key[j]];
    if (++j == key.size()) j = 0;
    return pair;
  };

  uint8_t pair = dat[0] >> 4;
  for (size_t i = 0;; ++i) {
    pair = next(pair, dat[i] & 15);
    const uint8_t high = pair & 0xF0;
    if (i + 1 == dat.size()) {
      dat[i] = high;
      break;
    }
    pair = next(pair, dat[i + 1] >> 4);
    dat[i] = high | pair >> 4;
  }
  pair = next(pair, dat[0] >> 4);
  dat.back() |= pair >> 4;
  dat[0] = static_cast<uint8_t>(pair << 4) | (dat[0] & 15);
}

void Inverse(std::span<uint8_t> dat, std::span<const uint8_t> key) {
  const uint8_t* m_d = GetSecrets().inverse.data();
  size_t j = (2 * dat.size() - 1) % key.size();
  const auto previous = [&](uint8_t nibble, uint8_t carry) {
    const uint8_t pair = m_d[static_cast<uint8_t>(nibble << 4 | carry)] ^ key[j];
    j = (j == 0 ? key.size() : j) - 1;
    return pair;
  };

  uint8_t pair = previous(dat.back() & 15, dat[0] >> 4);
  dat[0] = static_cast<uint8_t>(pair << 4) | (dat[0] & 15);
  pair >>= 4;
  for (size_t i = dat.size() - 1;; --i) {
    pair = previous(dat[i] >> 4, pair);
    const uint8_t low = pair & 15;
    if (i == 0) {
      dat[0] = pair;
      break;
    }
    pair = previous(dat[i - 1] & 15, pair >> 4);
    dat[i] = static_cast<uint8_t>(pair << 4) | low;
    pair >>= 4;
  }
}

Bytes TableKey() {
  const std::string& key = GetSecrets().table_key;
  return {key.begin(), key.end()};
}

}  // namespace

void CSM::encode2(std::span<uint8_t> dat, std::span<uint8_t> key) {
  if (dat.empty()) return;
  Forward(dat, key);
  Forward(dat, key);
  Forward(key, dat);
}

void CSM::decode2(std::span<uint8_t> dat, std::span<uint8_t> key) {
  if (dat.empty()) return;
  const Bytes before(key.begin(), key.end());
  Forward(key, dat);
  Inverse(dat, before);
  Inverse(dat, before);
}

void CSM::EncodeTable(std::span<uint8_t> file) {
  Bytes key = TableKey();
  encode2(file, key);
}

void CSM::DecodeTable(std::span<uint8_t> file) {
  Bytes key = TableKey();
  decode2(file, key);
}

SessionKey DeriveSessionKey(Body srcKey) {
  SessionKey digest = MD5::CalcMD5(srcKey);
  const auto& swaps = GetSecrets().swaps;
  std::swap(digest[swaps[0]], digest[swaps[1]]);
  std::swap(digest[swaps[2]], digest[swaps[3]]);
  return MD5::CalcMD5(digest);
}
