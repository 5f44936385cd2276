#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

// How the lookups find their rows. A missing key gives the zero row, so callers check the row's id
// to see whether it exists.

template <class Row>
const Row& ZeroRow() {
  static const Row row{};
  return row;
}

template <class Key, class Row>
const Row& Find(const std::map<Key, Row>& map, const std::type_identity_t<Key>& key) {
  const auto found = map.find(key);
  return found == map.end() ? ZeroRow<Row>() : found->second;
}

// The key of maps that are indexed by two numbers: "100_3".
inline std::string PairKey(int64_t first, int64_t second) {
  return std::to_string(first) + "_" + std::to_string(second);
}

template <class Row, class Matches>
const Row& FindFirst(const std::vector<Row>& list, Matches matches) {
  const auto found = std::find_if(list.begin(), list.end(), matches);
  return found == list.end() ? ZeroRow<Row>() : *found;
}
