// Something that takes time, as a manager keeps it: the server's row, and when it ends.
//
//   TrainList.push_back({row, EndAfter(row.nLeftTime3)});
//
// Use `end`: the row's own seconds left stay what they were when it came.
#pragma once
#include <cstdint>

#include "engine/platform/clock.h"

template <class Row>
struct Running : Row {
  int64_t end = 0;  // Unix time
};

inline int64_t EndAfter(int64_t seconds_left) { return engine::UnixNow() + seconds_left; }
