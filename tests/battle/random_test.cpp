/*
 * Pins down the generator behind the battles: which numbers a seed gives, which calls use up a
 * sample and how the limits of int32_t are handled. Draws are counted by comparing generators of
 * the same seed: if one has made an extra call and its next sample is still the same, that call
 * drew nothing.
 */
#include "battle/random.h"

#include <gmock/gmock.h>

#include <limits>
#include <stdexcept>

using BattleLogic::Random;

// A seed and its first eight draws from 1 to 99. The sign of a seed does not matter, as -77 and 77
// show.
struct Sequence {
  int32_t seed;
  std::array<int32_t, 8> draws;
};
class RandomSequence : public testing::TestWithParam<Sequence> {};

TEST_P(RandomSequence, IsTheServers) {
  Random random(GetParam().seed);
  for (int32_t expected : GetParam().draws) EXPECT_EQ(random.Next(1, 100), expected);
}
// The larger seeds start from a negative value and wrap around while they are mixed.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomSequence,
                         testing::Values(Sequence{1, {37, 21, 95, 25, 90, 36, 75, 60}},
                                         Sequence{0, {92, 26, 99, 15, 13, 62, 78, 69}},
                                         Sequence{-77, {29, 51, 47, 94, 61, 77, 50, 90}},
                                         Sequence{77, {29, 51, 47, 94, 61, 77, 50, 90}},
                                         Sequence{161803399, {21, 48, 37, 52, 92, 53, 79, 89}},
                                         Sequence{2000000000, {37, 18, 17, 62, 67, 49, 20, 60}}));

TEST(Random, SmallestSeedCountsAsTheLargest) {
  Random smallest(std::numeric_limits<int32_t>::min());
  Random largest(std::numeric_limits<int32_t>::max());
  Random zero(0);
  // The first two numbers cannot tell the smallest seed from 0, so the third has to.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(smallest.Next(), zero.Next());
  EXPECT_NE(smallest.Next(), zero.Next());
  // Skips the three numbers that smallest has already given, so that the fourth of each is
  // compared.
  for (int i = 0; i < 3; ++i) largest.Next();
  EXPECT_EQ(smallest.Next(), largest.Next());
}

TEST(Random, DrawsOnlyWhereThereIsAChoice) {
  const double first = Random(5).Sample();
  const double second = [] {
    Random random(5);
    random.Sample();
    return random.Sample();
  }();
  const auto sample_after = [](auto call) {
    Random random(5);
    call(random);
    return random.Sample();
  };
  EXPECT_EQ(sample_after([](Random& r) { EXPECT_EQ(r.Next(5, 5), 5); }), first);
  EXPECT_EQ(sample_after([](Random& r) { EXPECT_EQ(r.Next(5, 6), 5); }), first);
  EXPECT_EQ(sample_after([](Random& r) { r.Next(5, 7); }), second);
  // Next(0) can only give 0 but still uses up a sample, unlike Next(5, 5).
  EXPECT_EQ(sample_after([](Random& r) { EXPECT_EQ(r.Next(0), 0); }), second);
  EXPECT_EQ(sample_after([](Random& r) { r.NextBytes({}); }), first);
  EXPECT_EQ(sample_after([](Random& r) { EXPECT_THROW(r.Next(6, 5), std::out_of_range); }), first);
  EXPECT_EQ(sample_after([](Random& r) { EXPECT_THROW(r.Next(-1), std::out_of_range); }), first);
}

TEST(Random, SpansTheWholeRange) {
  Random random(3);
  Random same(3);
  const int32_t low = std::numeric_limits<int32_t>::min();
  const int32_t high = std::numeric_limits<int32_t>::max();
  for (int i = 0; i < 100; ++i) {
    // The width 4294967295 does not fit into int32_t, so the sum is made in 64 bits. The product
    // is cut to a whole number before low is added, as cutting a negative sum would round it
    // upwards.
    const auto expected = static_cast<int64_t>(same.Sample() * 4294967295.0) + low;
    EXPECT_EQ(random.Next(low, high), expected);
  }
}
