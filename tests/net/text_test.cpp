#include "net/text.h"

#include <gtest/gtest.h>

namespace {

std::string Read(std::string_view bytes) {
  return DataConvert::BytesToStr(DataConvert::StrToBytes(bytes));
}

TEST(Text, EndsAtTheFirstZeroOrWithItsField) {
  EXPECT_EQ(DataConvert::BytesToStr(Text<32>("abc")), "abc");
  EXPECT_EQ(DataConvert::BytesToStr(Text<4>("abcdef")), "abcd");
  EXPECT_EQ(DataConvert::BytesToStr(Text<4>()), "");
  EXPECT_EQ(DataConvert::BytesToStr({}), "");
}

TEST(Text, BrokenCharactersAreReplaced) {
  const std::string good = "a\u00E9\u20AC\uD7FF\U00010000\U0010FFFF";
  EXPECT_EQ(Read(good), good);

  const std::pair<std::string, std::string> cases[] = {
      {"ab\xE2\x82", "ab\uFFFD"},                        // cut by the end of its field
      {"\xE2\x82z", "\uFFFDz"},                          // cut by another character
      {"\xC0\xAF", "\uFFFD\uFFFD"},                      // encoded in more bytes than needed
      {"\xE0\x80\xAF", "\uFFFD\uFFFD\uFFFD"},            // three bytes where one is enough
      {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // half of a surrogate pair
      {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond Unicode
      {"\x80x\xFF", "\uFFFDx\uFFFD"},
  };
  for (const auto& [bytes, text] : cases) EXPECT_EQ(Read(bytes), text) << text;
}

}  // namespace
