#include "shell/parts/each_day.h"

#include "engine/platform/clock.h"
#include "net/tcp_msger.h"

namespace {

int64_t Today() { return engine::UnixNow() / (24 * 60 * 60); }

// It looks at the clock each second, since a computer that slept counts no waits.
Routine Watch(std::function<void()> ask) {
  for (int64_t day = Today();;) {
    co_await Wait(1);
    if (day == Today()) continue;
    day = Today();
    if (TcpMsger::instance().InSession()) ask();  // or the next login does
  }
}

}  // namespace

void EachDay(Component& owner, std::function<void()> ask) {
  owner.Run("EachDay", Watch(std::move(ask)));
}
