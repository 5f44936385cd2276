#include "engine/platform/clock.h"

#include <chrono>
#include <cmath>

namespace engine {
namespace {
std::function<double()> set_clock;
}

double UnixNowExact() {
  if (set_clock) return set_clock();
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration<double>(now).count();
}

double ToNextSecond() {
  const double now = UnixNowExact();
  return std::floor(now) + 1 - now;
}

int64_t UnixNow() { return static_cast<int64_t>(std::floor(UnixNowExact())); }

void SetWallClock(std::function<double()> clock) { set_clock = std::move(clock); }

}  // namespace engine
