// The wall clock, which a test can set.
#pragma once
#include <cstdint>
#include <functional>

namespace engine {

int64_t UnixNow();  // seconds
double UnixNowExact();
double ToNextSecond();  // countdowns wait so many seconds, so that all change together
void SetWallClock(std::function<double()> clock);  // empty: the machine's clock

}  // namespace engine
