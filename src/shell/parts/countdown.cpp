#include "shell/parts/countdown.h"

#include <algorithm>
#include <limits>
#include <map>

#include "engine/platform/clock.h"
#include "net/tcp_msger.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

namespace {

Routine Count(int64_t end, std::function<void(int32_t left)> show, std::function<void()> done) {
  int64_t left = end - engine::UnixNow();
  while (left > 0) {
    left = std::clamp<int64_t>(end - engine::UnixNow(), 0, std::numeric_limits<int32_t>::max());
    show(static_cast<int32_t>(left));
    co_await Wait(engine::ToNextSecond());
  }
  if (done) done();
}

// Asks at once, but only once in each beat of three seconds. The beats are the same for all, since
// a row that each message draws anew would never reach the end of a pause of its own.
Routine AskThrottled(const Component* asker, std::function<void()> ask) {
  constexpr int64_t kBeat = 3;
  // The beat in which each window last asked. At worst, a new one inherits the pause of a former
  // one at the same address.
  static auto& asked = PerLogin<std::map<const Component*, int64_t>>();
  while (asked[asker] == engine::UnixNow() / kBeat) co_await Wait(.1f);
  if (!TcpMsger::instance().InSession()) co_return;  // the next login asks
  asked[asker] = engine::UnixNow() / kBeat;
  ask();
}

}  // namespace

void StartCountdown(Component& owner, int64_t end, std::function<void(int32_t left)> show,
                    std::function<void()> done) {
  StopCountdown(owner);
  owner.Run("Countdown", Count(end, std::move(show), std::move(done)));
}

void StopCountdown(Component& owner) { owner.Stop("Countdown"); }

void AskForNews(Component& owner, std::function<void()> ask) {
  StopCountdown(owner);
  const Component* const window = owner.object().Above<Window>();
  owner.Run("Countdown", AskThrottled(window ? window : &owner, std::move(ask)));
}

void CountDownToRefresh(Component& owner, int64_t end, std::function<void(int32_t left)> show,
                        std::function<void()> ask) {
  if (end <= engine::UnixNow()) {
    show(0);
    return AskForNews(owner, std::move(ask));
  }
  StartCountdown(owner, end, std::move(show), [ask = std::move(ask)] {
    if (TcpMsger::instance().InSession()) ask();  // otherwise the next login asks
  });
}

float ElapsedFraction(int32_t left, int64_t total) {
  return total > 0 ? 1 - static_cast<float>(left) / static_cast<float>(total) : 1;
}
