#include "app/pace.h"

#include <algorithm>
#include <thread>

#include "engine/draw/painter.h"
#include "engine/platform/input.h"
#include "engine/scene/world.h"
#include "login/login_manager.h"
#include "net/tcp_msger.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/window.h"

static bool PlayerWaits() {
  const auto* loading = engine::FindFirst<LoadingManager>();
  return (loading && loading->shown()) ||
         (engine::FindFirst<LoginManager>() && !LoginManager::alreadyLoadMB);
}

// What moves by itself in a view is slow, and looks as lively at half the frame rate. Open windows
// are excluded, as they may show battles.
static bool ViewRests() {
  return engine::IsIdle() && !PlayerWaits() && PelmCmn::OpenWindows().empty();
}

void Pace::Rest() {
  using std::chrono::steady_clock;
  constexpr std::chrono::microseconds kSecond(1000000), kPollInterval(1500);
  constexpr int kLeastAnswers = 8;  // handled in any case, even if drawing has used up the time
  const auto next = next_ + kSecond / (ViewRests() ? 30 : engine::ScreenRate());
  next_ = std::max(next, steady_clock::now());  // lost time is not made up for
  for (int frames = 0; PlayerWaits(); ++frames) {
    const bool answered = TcpMsger::instance().HasMessages();
    if (steady_clock::now() + kPollInterval >= next_ && !(answered && frames < kLeastAnswers))
      break;
    if (!answered) std::this_thread::sleep_for(kPollInterval);
    engine::UnseenFrame();
  }
  // A minimised window needs no frames, but pushes, countdowns and reminders go on.
  constexpr int kNap = 200;
  if (engine::IsMinimized() && !TcpMsger::instance().HasMessages())
    engine::WaitForInput(kNap);
  else
    std::this_thread::sleep_until(next_);
}
