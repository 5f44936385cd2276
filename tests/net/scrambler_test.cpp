#include "net/scrambler.h"

#include <gtest/gtest.h>

#include <random>

#include "net/md5.h"
#include "net/secrets.h"

namespace {

Bytes FromText(std::string_view text) { return {text.begin(), text.end()}; }

// The scramble as it is defined, nibble by nibble.
using Nibbles = std::vector<int>;

Nibbles Split(Body bytes) {
  Nibbles nibbles;
  for (const uint8_t byte : bytes) nibbles.insert(nibbles.end(), {byte >> 4, byte & 15});
  return nibbles;
}

void Pack(const Nibbles& nibbles, Bytes& bytes) {
  for (size_t i = 0; i < bytes.size(); ++i) bytes[i] = nibbles[2 * i] * 16 + nibbles[2 * i + 1];
}

void PassByDefinition(Nibbles& d, const Nibbles& k) {
  const auto pair = [&](size_t a, size_t b, size_t j) {
    const int v =
        GetSecrets().substitution[(d[a] ^ k[j % k.size()]) * 16 + (d[b] ^ k[j % k.size() + 1])];
    d[a] = v >> 4;
    d[b] = v & 15;
  };
  for (size_t i = 0; i + 1 < d.size(); ++i) pair(i, i + 1, 2 * i);
  pair(d.size() - 1, 0, 2 * d.size() - 2);
}

void EncodeByDefinition(Bytes& dat, Bytes& key) {
  Nibbles d = Split(dat), k = Split(key);
  PassByDefinition(d, k);
  PassByDefinition(d, k);
  PassByDefinition(k, d);
  Pack(d, dat);
  Pack(k, key);
}

TEST(Scrambler, FollowsTheDefinitionAndComesBackAsTheKeysAdvance) {
  std::mt19937 random(1);
  for (const size_t key_size : {1, 16, 32}) {
    Bytes sent_key(key_size);
    for (uint8_t& byte : sent_key) byte = random();
    Bytes received_key = sent_key;
    for (const size_t size : {1, 2, 7, 8, 9, 16, 17, 100, 5000}) {
      Bytes plain(size);
      for (uint8_t& byte : plain) byte = random();
      Bytes expected = plain, expected_key = sent_key, data = plain;
      EncodeByDefinition(expected, expected_key);

      CSM::encode2(data, sent_key);
      EXPECT_EQ(data, expected) << size;
      EXPECT_EQ(sent_key, expected_key) << size;

      CSM::decode2(data, received_key);
      EXPECT_EQ(data, plain) << size;
      EXPECT_EQ(received_key, sent_key) << size;
    }
  }
}

TEST(Scrambler, EveryTableFileStartsWithTheSameKey) {
  const Bytes plain = FromText("ID\tName\n1\tIron\n");
  Bytes first = plain, second = plain;
  CSM::EncodeTable(first);
  CSM::EncodeTable(second);
  EXPECT_NE(first, plain);
  EXPECT_EQ(first, second);
  CSM::DecodeTable(first);
  EXPECT_EQ(first, plain);
}

TEST(Scrambler, LeavesTheKeyAloneIfThereIsNoData) {
  Bytes key = FromText("key"), none;
  CSM::encode2(none, key);
  CSM::decode2(none, key);
  EXPECT_EQ(key, FromText("key"));
}

TEST(Scrambler, SessionKeyIsADigestOfTheMixedDigest) {
  const Bytes material = FromText("0123456789abcdef");
  auto digest = MD5::CalcMD5(material);
  EXPECT_NE(DeriveSessionKey(material), MD5::CalcMD5(digest));
  const auto& [a, b, c, d] = GetSecrets().swaps;
  std::swap(digest[a], digest[b]);
  std::swap(digest[c], digest[d]);
  EXPECT_EQ(DeriveSessionKey(material), MD5::CalcMD5(digest));
}

TEST(Md5, GivesTheDigestsOfTheStandard) {
  const std::pair<std::string, std::string> cases[] = {
      {"", "d41d8cd98f00b204e9800998ecf8427e"},
      {"abc", "900150983cd24fb0d6963f7d28e17f72"},
      {"message digest", "f96b697d7cb7938d525a2f31aaf161d0"},
      {"ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789",
       "d174ab98d277d9f5a5611c2c9f419d9f"},
      {"12345678901234567890123456789012345678901234567890123456789012345678901234567890",
       "57edf4a22be3c955ac49da2e2107b67a"},
  };
  for (const auto& [text, digest] : cases) {
    EXPECT_EQ(MD5::CalcMD5String(FromText(text)), digest) << text;
  }
}

}  // namespace
