#include "config/load/cell_rules.h"

#include <charconv>
#include <cmath>

#include "config/load/table.h"
#include "net/text.h"

namespace {

template <class Number>
bool ParseWhole(std::string_view text, Number& number) {
  const char* end = text.data() + text.size();
  const auto [last, error] = std::from_chars(text.data(), end, number);
  return error == std::errc() && last == end && std::isfinite(number);
}

template <class Number>
Number ParseNumber(std::string_view text) {
  Number number{};
  if (ParseWhole(text, number)) return number;
  // Tables are typed by hand, so "+3" and the pieces of "8000 * 5" count as numbers, too.
  std::string_view bare = MBDeal::Trim(text);
  if (bare.starts_with('+') && !bare.starts_with("+-")) bare.remove_prefix(1);
  if (ParseWhole(bare, number)) return number;
  throw TableError("\"" + std::string(text.substr(0, 20)) + "\" is not a number that fits here");
}

template <class Number>
void ReadNumber(std::string_view cell, const CellRule& rule, Number& value) {
  if (rule.required && cell.empty()) throw TableError("must not be empty");
  if (rule.kind == CellRule::kPiece) {
    const auto pieces = SplitCell(cell);
    cell = pieces.size() == rule.pieces ? pieces[rule.piece] : std::string_view();
  }
  value = cell.empty() ? Number{} : ParseNumber<Number>(cell);
}

}  // namespace

std::vector<std::string_view> SplitCell(std::string_view cell) {
  std::vector<std::string_view> pieces;
  for (size_t star; (star = cell.find('*')) != std::string_view::npos;) {
    pieces.push_back(cell.substr(0, star));
    cell.remove_prefix(star + 1);
  }
  pieces.push_back(cell);
  return pieces;
}

void ReadCell(std::string_view cell, const CellRule& rule, uint8_t& value) {
  ReadNumber(cell, rule, value);
}

void ReadCell(std::string_view cell, const CellRule& rule, int32_t& value) {
  ReadNumber(cell, rule, value);
}

void ReadCell(std::string_view cell, const CellRule& rule, uint32_t& value) {
  ReadNumber(cell, rule, value);
}

void ReadCell(std::string_view cell, const CellRule& rule, float& value) {
  ReadNumber(cell, rule, value);
}

void ReadCell(std::string_view cell, const CellRule& rule, std::string& value) {
  if (rule.required && cell.empty()) throw TableError("must not be empty");
  value =
      cell.empty() && rule.zero_text
          ? "0"
          : DataConvert::BytesToStr({reinterpret_cast<const uint8_t*>(cell.data()), cell.size()});
}

void ReadCell(std::string_view cell, const CellRule& rule, std::vector<uint32_t>& value) {
  const auto pieces = SplitCell(cell);
  const size_t first = rule.kind == CellRule::kOddPieces ? 1 : 0;
  const size_t step = rule.kind == CellRule::kAllPieces ? 1 : 2;
  value.clear();
  for (size_t i = first; i < pieces.size(); i += step) {
    value.push_back(ParseNumber<uint32_t>(pieces[i]));
  }
}
