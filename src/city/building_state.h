// One building's state, as the manager passes it to windows and rows.
#pragma once
#include "protocol/enums.h"

namespace BuildState {
enum : uint32_t {
  IDLE = 0,  // built, with no work under way
  CONSTRUCTION = 1,
  UPGRADE = 2,
  EMPTY = 3,  // a plot with nothing on it
};
}  // namespace BuildState

// Only their slots tell the two barracks apart.
namespace BarrackSlot {
enum : uint32_t { FIRST = 4, SECOND = 5 };
}  // namespace BarrackSlot

struct BuildingStateInfo {
  uint32_t ExcelID = 0;  // its type, a BuildingSort
  uint32_t AutoID = 0;   // its slot in the city
  uint64_t EventID = 0;  // of the current work, or of the last
  uint32_t Level = 0;
  uint32_t BuildState = 0;
  int64_t BuildEndTime = 0;  // Unix time
  int32_t BuildTotalTime = 0;

  // Whether this is the second barracks, not yet built.
  bool IsNewBarracks() const { return AutoID == BarrackSlot::SECOND && Level == 0; }
  bool IsWorkedOn() const {
    return BuildState == ::BuildState::CONSTRUCTION || BuildState == ::BuildState::UPGRADE;
  }
};

// Work under way on a building. Times are in seconds.
struct TimeTeUnit {
  uint32_t ExcelID = 0;
  uint64_t EventID = 0;
  uint32_t AutoID = 0;
  uint32_t BuildState = 0;
  uint32_t TotalTime = 0;
  uint32_t LeftTime = 0;
};
