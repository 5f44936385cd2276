#include "config/load/table.h"

#include <limits>

namespace {

// All Unicode white space, and the byte order mark that some editors put at the start of a file.
constexpr std::string_view kSpaces[] = {
    " ",      "\r",     "\t",     "\n",     "\v",     "\f",     "\u0085", "\u00a0", "\u1680",
    "\u2000", "\u2001", "\u2002", "\u2003", "\u2004", "\u2005", "\u2006", "\u2007", "\u2008",
    "\u2009", "\u200a", "\u2028", "\u2029", "\u202f", "\u205f", "\u3000", "\ufeff"};

// A garbled file may have endless columns and rows without any text in them.
constexpr size_t kMaxCells = 10'000'000;

bool IsLetter(char c) { return c > ' ' && static_cast<unsigned char>(c) < 0x80; }

size_t LeadingSpace(std::string_view text) {
  if (text.empty() || IsLetter(text.front())) return 0;
  for (const std::string_view space : kSpaces) {
    if (text.starts_with(space)) return space.size();
  }
  return 0;
}

size_t TrailingSpace(std::string_view text) {
  if (text.empty() || IsLetter(text.back())) return 0;
  for (const std::string_view space : kSpaces) {
    if (text.ends_with(space)) return space.size();
  }
  return 0;
}

}  // namespace

std::string_view MBDeal::Trim(std::string_view text) {
  while (const size_t space = LeadingSpace(text)) text.remove_prefix(space);
  while (const size_t space = TrailingSpace(text)) text.remove_suffix(space);
  return text;
}

Table MBDeal::readMBFromBytes(std::string dat) {
  if (dat.size() > std::numeric_limits<uint32_t>::max()) throw TableError("too long");
  Table table;
  table.text_ = std::move(dat);
  const std::string_view text = table.text_;

  size_t at = 0;
  bool more = true;  // the line goes on after the cell
  const auto take_cell = [&] {
    const size_t begin = at;
    while (at < text.size() && text[at] != '\t' && text[at] != '\n') ++at;
    const std::string_view cell = text.substr(begin, at - begin);
    more = at < text.size() && text[at] == '\t';
    if (at < text.size()) ++at;
    return Trim(cell);
  };

  while (more) {
    if (at == text.size()) throw TableError(at == 0 ? "empty" : "line 1: ends with a TAB");
    table.names_.emplace_back(take_cell());
  }
  const size_t columns = table.Columns();
  for (size_t row = 0; at < text.size(); ++row) {
    if ((row + 1) * columns > kMaxCells) throw TableError("too many cells");
    table.cells_.resize((row + 1) * columns);
    more = true;
    for (size_t column = 0; more; ++column) {
      if (column == columns) {
        throw TableError("line " + std::to_string(row + 2) + ": more cells than the " +
                         std::to_string(columns) + " of line 1");
      }
      const std::string_view cell = take_cell();
      if (cell.empty()) continue;
      table.cells_[row * columns + column] = {static_cast<uint32_t>(cell.data() - text.data()),
                                              static_cast<uint32_t>(cell.size())};
      table.rows_ = row + 1;
    }
  }
  return table;
}

size_t Table::ColumnLength(size_t column) const {
  size_t length = rows_;
  while (length > 0 && Cell(length - 1, column).empty()) --length;
  return length;
}
