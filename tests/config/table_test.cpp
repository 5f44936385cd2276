#include "config/load/table.h"

#include <gtest/gtest.h>

namespace {

// The header in brackets, then the rows; "-" is an absent cell.
std::string Read(const std::string& text) {
  try {
    const Table table = MBDeal::readMBFromBytes(text);
    std::string shown;
    for (size_t column = 0; column < table.Columns(); ++column) {
      shown += "[" + table.ColumnName(column) + "]";
    }
    for (size_t row = 0; row < table.Rows(); ++row) {
      for (size_t column = 0; column < table.Columns(); ++column) {
        const std::string_view cell = table.Cell(row, column);
        shown += (column == 0 ? "/" : "|") + std::string(cell.empty() ? "-" : cell);
      }
    }
    return shown;
  } catch (const TableError& error) {
    return std::string("error: ") + error.what();
  }
}

}  // namespace

TEST(Table, ReadsTabSeparatedText) {
  const struct {
    const char* text;
    const char* shown;
  } cases[] = {
      {"a\tb\n1\t2\n", "[a][b]/1|2"},
      {"a\tb\n1\t2", "[a][b]/1|2"},
      {"a\tb\r\n1\t2\r\n", "[a][b]/1|2"},
      {"a\tb", "[a][b]"},
      {"a\t\tc\n1\t2\t3", "[a][][c]/1|2|3"},
      {"a\tb\n \t x y \n3", "[a][b]/-|x y/3|-"},
      {"a\tb\n\xc2\xa0two\xe3\x80\x80\t\xc3\xa0\n", "[a][b]/two|\xc3\xa0"},
      {"a\n1\n\n3\n\n\n", "[a]/1/-/3"},
      {"a\tb\n1\t2\t3", "error: line 2: more cells than the 2 of line 1"},
      {"a\tb\n1\t2\n1\t2\t", "error: line 3: more cells than the 2 of line 1"},
      {"a\t", "error: line 1: ends with a TAB"},
      {"", "error: empty"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(Read(text), shown) << text;
}

TEST(Table, ColumnsOfNamesHaveTheirOwnLengths) {
  const Table names = MBDeal::readMBFromBytes("a\tb\tc\nx\ty\n\tz\n");
  EXPECT_EQ(names.ColumnLength(0), 1u);
  EXPECT_EQ(names.ColumnLength(1), 2u);
  EXPECT_EQ(names.ColumnLength(2), 0u);
}

TEST(Table, RefusesToGrowWithoutEnd) {
  const std::string garbled = std::string(100'000, '\t') + "x" + std::string(100'000, '\n');
  EXPECT_EQ(Read(garbled), "error: too many cells");
}
