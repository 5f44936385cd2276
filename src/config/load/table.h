#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Says which table, line and column could not be read, and why.
struct TableError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Table;
namespace MBDeal {
// Reads the text of a table. Throws TableError if it is empty or malformed: no row may have more
// cells than the first line.
Table readMBFromBytes(std::string dat);
// Removes the white space at both ends.
std::string_view Trim(std::string_view text);
}  // namespace MBDeal

// The cells of one table: TAB-separated text whose first line names the columns.
class Table {
 public:
  size_t Columns() const { return names_.size(); }
  size_t Rows() const { return rows_; }

  // The trimmed text; an absent cell is empty.
  std::string_view Cell(size_t row, size_t column) const {
    const Span cell = cells_[row * Columns() + column];
    return std::string_view(text_).substr(cell.begin, cell.size);
  }
  const std::string& ColumnName(size_t column) const { return names_[column]; }

  // The number of rows up to the column's last cell that holds text: a table of names has lists of
  // different lengths side by side.
  size_t ColumnLength(size_t column) const;

 private:
  friend Table MBDeal::readMBFromBytes(std::string dat);
  struct Span {
    uint32_t begin = 0, size = 0;
  };

  std::string text_;
  std::vector<std::string> names_;
  std::vector<Span> cells_;
  size_t rows_ = 0;
};
