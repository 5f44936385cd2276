#include "config/text_format.h"

#include <gtest/gtest.h>

#include <limits>

#include "config/numbers.h"

TEST(TextFormat, FillsPlaceholdersAndLeavesBadOnesAlone) {
  EXPECT_EQ(FormatText("{0} at {1},{1}", "Ann", 5), "Ann at 5,5");
  EXPECT_EQ(FormatText("{0:D2}:{1:D2}", 7, 100), "07:100");
  EXPECT_EQ(FormatText("{0:D3}", -7), "-007");
  EXPECT_EQ(FormatText("{0} stars, {1} troops", 2.5f, 0.1f + 0.2f), "2.5 stars, 0.3 troops");
  EXPECT_EQ(FormatText("{{0}} }}{{"), "{0} }{");
  // What players wrote is no format.
  EXPECT_EQ(FormatText("{0} says {1}", "{1}", "%s"), "{1} says %s");
  for (const char* text : {"{2}", "{", "}", "{}", "{x}", "{0:X}", "{0:D}", "{-1}", "{0", "{0:D999}",
                           "{99999999999999999999999}"}) {
    EXPECT_EQ(FormatText(text, 1), text);
  }
}

TEST(TextFormat, DecimalsRoundTwiceAwayFromZero) {
  const struct {
    float value;
    int decimals;
    const char* text;
  } cases[] = {{1.005f, 2, "1.01"},  {-1.005f, 2, "-1.01"},
               {0, 2, "0.00"},       {3, 2, "3.00"},
               {0.125f, 2, "0.13"},  {9.996f, 2, "10.00"},
               {0.001f, 2, "0.00"},  {-0.001f, 2, "0.00"},
               {99.95f, 1, "100.0"}, {12345678.f, 1, "12345680.0"},
               {-INFINITY, 1, "0.0"}};
  for (const auto& [value, decimals, text] : cases) EXPECT_EQ(DecimalText(value, decimals), text);
}

TEST(Numbers, FloatsBecomeIntegersWithoutOverflow) {
  const float infinity = std::numeric_limits<float>::infinity();
  EXPECT_EQ(ToInteger<int32_t>(-2.9f), -2);
  EXPECT_EQ(ToInteger<uint32_t>(-2.9f), 0u);
  EXPECT_EQ(ToInteger<uint32_t>(4294967040.f), 4294967040u);
  EXPECT_EQ(ToInteger<int32_t>(3e9f), std::numeric_limits<int32_t>::max());
  EXPECT_EQ(ToInteger<int32_t>(-infinity), std::numeric_limits<int32_t>::min());
  EXPECT_EQ(ToInteger<uint32_t>(infinity), std::numeric_limits<uint32_t>::max());
  EXPECT_EQ(ToInteger<int32_t>(infinity - infinity), 0);
  EXPECT_EQ(RoundToEven<int32_t>(12.5f), 12);
  EXPECT_EQ(RoundToEven<int32_t>(13.5f), 14);
  EXPECT_EQ(RoundToEven<int32_t>(-0.5f), 0);
}
