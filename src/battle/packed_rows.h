#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <type_traits>
#include <vector>

// Rows lie back to back in their messages, just as they lie in memory.

// Takes `count` rows off the front of `rest`, which must hold them.
template <class Row>
std::vector<Row> TakeRows(std::span<const uint8_t>& rest, size_t count) {
  static_assert(std::is_trivially_copyable_v<Row>);
  std::vector<Row> rows(count);
  std::copy_n(rest.data(), count * sizeof(Row), reinterpret_cast<uint8_t*>(rows.data()));
  rest = rest.subspan(count * sizeof(Row));
  return rows;
}

template <class Row>
void AppendRows(std::vector<uint8_t>& bytes, std::span<const Row> rows) {
  static_assert(std::is_trivially_copyable_v<Row>);
  const size_t end = bytes.size();
  bytes.resize(end + rows.size_bytes());
  std::copy_n(reinterpret_cast<const uint8_t*>(rows.data()), rows.size_bytes(),
              bytes.begin() + end);
}
