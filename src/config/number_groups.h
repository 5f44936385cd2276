// Reads table texts that list numbers in groups: "8000*5*53002*2" holds two groups of two.
//
//   for (const auto [item, num] : ReadGroups<2>(recipe.ItemStr)) ...
#pragma once

#include <array>
#include <charconv>
#include <cstdint>
#include <string_view>
#include <vector>

#include "config/load/cell_rules.h"

// A group that is incomplete, or holds anything but 32-bit numbers, is left out.
template <size_t N>
std::vector<std::array<uint32_t, N>> ReadGroups(std::string_view text) {
  const auto read = [](std::string_view piece, uint32_t& number) {
    const auto [last, error] = std::from_chars(piece.data(), piece.data() + piece.size(), number);
    return error == std::errc() && last == piece.data() + piece.size();
  };
  const std::vector<std::string_view> pieces = SplitCell(text);
  std::vector<std::array<uint32_t, N>> groups;
  for (size_t first = 0; first + N <= pieces.size(); first += N) {
    std::array<uint32_t, N> group{};
    size_t good = 0;
    while (good < N && read(pieces[first + good], group[good])) ++good;
    if (good == N) groups.push_back(group);
  }
  return groups;
}
