#pragma once

#include <cstdint>
#include <cstdlib>
#include <unordered_map>

#include "battle/guildwar/config.h"

namespace Brackfold {

struct Position {
  int32_t x = 0;  // column
  int32_t y = 0;  // row

  bool operator==(const Position&) const = default;

  // Start cells come from unchecked numbers, so sums wrap around instead of overflowing.
  Position Step(int32_t columns, int32_t rows) const {
    return {static_cast<int32_t>(int64_t{x} + columns), static_cast<int32_t>(int64_t{y} + rows)};
  }
  Position Step(MoveAction action) const {
    switch (action) {
      case MoveAction::Forward:
        return Step(1, 0);
      case MoveAction::Backward:
        return Step(-1, 0);
      case MoveAction::Up:
        return Step(0, 1);
      case MoveAction::Down:
        return Step(0, -1);
      case MoveAction::Stand:
        break;
    }
    return *this;
  }
};

inline int64_t Distance(const Position& a, const Position& b) {
  return std::abs(int64_t{a.x} - b.x) + std::abs(int64_t{a.y} - b.y);
}

struct PositionHash {
  size_t operator()(const Position& position) const {
    return static_cast<uint32_t>(position.x) + static_cast<uint32_t>(position.y);
  }
};

// The cells that warriors hold. A moving warrior holds its destination.
using GridMap = std::unordered_map<Position, TagType, PositionHash>;

}  // namespace Brackfold
