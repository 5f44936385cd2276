#pragma once

#include <algorithm>
#include <vector>

namespace server {

// The rows of one page, counted from 0. A page beyond the end is the last one.
template <class Row>
std::vector<Row> PageOf(const std::vector<Row>& all, size_t page, size_t size) {
  if (all.empty() || size == 0) return {};
  const size_t first = std::min(page, (all.size() - 1) / size) * size;
  return {all.begin() + first, all.begin() + std::min(all.size(), first + size)};
}

}  // namespace server
