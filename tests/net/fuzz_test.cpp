#include <gtest/gtest.h>

#include <random>

#include "net/codec.h"
#include "net/frame_reader.h"
#include "net/scrambler.h"
#include "net/text.h"

// Random messages, cut anywhere, with counts and lengths that lie. The sanitizers do the judging.

namespace {

struct RandomRow {
  int32_t nLen1 = 0;
  Bytes szText2{};
  int32_t nNum3 = 0;
  std::vector<uint64_t> IDs4{};
  uint8_t nEnd5 = 0;
};

struct Head {
  int32_t nRst1 = 0;
  Text<8> szName3{};
  uint32_t nNum4 = 0;
};

// Delivers its bytes in random pieces.
struct Pieces : Link {
  explicit Pieces(std::mt19937& source) : random(source) {}
  bool Connected() override { return true; }
  bool Send(Body) override { return true; }
  std::optional<size_t> Receive(std::span<uint8_t> to) override {
    if (at == bytes.size()) return std::nullopt;
    const size_t size = std::min({to.size(), bytes.size() - at, random() % 30});
    std::copy_n(bytes.begin() + at, size, to.begin());
    at += size;
    return size;
  }

  std::mt19937& random;
  Bytes bytes;
  size_t at = 0;
};

size_t Held(const std::vector<RandomRow>& rows) {
  size_t size = 0;
  for (const RandomRow& row : rows) size += 9 + row.szText2.size() + 8 * row.IDs4.size();
  return size;
}

TEST(Fuzz, MessagesThatLie) {
  std::mt19937 random(7);
  int good = 0, bad = 0;
  for (int round = 0; round < 100000; ++round) {
    Bytes message(random() % 80);
    // Mostly small numbers, so that some counts fit; now and then a huge or negative one.
    for (uint8_t& byte : message) byte = random() % 4 ? 0 : random() % 8 ? random() % 4 : random();
    try {
      const auto [head, rows] = DataConvert::DecodeRows<Head, RandomRow>(message);
      EXPECT_EQ(rows.size(), head.nRst1 == 0 ? head.nNum4 : 0);
      EXPECT_LE(16 + Held(rows), message.size());
      const Bytes again = DataConvert::StructArrayToByte(rows);
      EXPECT_TRUE(std::equal(again.begin(), again.end(), message.begin() + 16));
      DataConvert::BytesToStr(head.szName3);
      ++good;
    } catch (const BadMessage&) {
      ++bad;
    }
    try {
      const auto key = DataConvert::ByteToStruct<CMN_MSG_EXCHANGEKEY_T>(message);
      EXPECT_LE(key.szKey4.size(), message.size());
      DeriveSessionKey(key.szKey4);
    } catch (const BadMessage&) {
    }
    DataConvert::BytesToStr(message);
    Bytes key(1 + random() % 32, 5);
    CSM::decode2(message, key);
  }
  EXPECT_GT(good, 1000);
  EXPECT_GT(bad, 1000);
}

TEST(Fuzz, FramesInAnyPieces) {
  std::mt19937 random(11);
  int refused = 0;
  for (int round = 0; round < 500; ++round) {
    Pieces link(random);
    std::vector<Bytes> sent, received;
    for (int i = 0; i < 5; ++i) {
      sent.emplace_back(random() % 40, static_cast<uint8_t>(i));
      const Bytes frame = DataConvert::PackageData(sent.back(), i, MSG_EXCHANGE_KEY);
      link.bytes.insert(link.bytes.end(), frame.begin(), frame.end());
    }
    const bool damaged = round % 2 == 1;
    if (damaged) link.bytes[random() % link.bytes.size()] = random();

    FrameReader reader;
    const auto handle = [&](const Frame& frame) {
      received.emplace_back(frame.body.begin(), frame.body.end());
    };
    try {
      while (reader.Read(link, handle)) {
      }
    } catch (const BadMessage&) {
      ++refused;
    }
    EXPECT_TRUE(damaged || received == sent);
  }
  EXPECT_GT(refused, 10);
}

}  // namespace
