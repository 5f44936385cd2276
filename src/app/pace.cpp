#include "app/pace.h"

#include <algorithm>
#include <thread>

#include "engine/scene/world.h"
#include "login/login_manager.h"
#include "net/tcp_msger.h"
#include "shell/windows/loading_manager.h"

void NextPicture(double seconds) {
  constexpr int kUnseenAtMost = 8;  // so that the veil's sign keeps turning
  for (int i = 0; i < kUnseenAtMost; ++i) {
    if (!TcpMsger::instance().MessagesWait() || !LoadingManager::instance().shown()) break;
    engine::UnseenFrame();
  }
  engine::Frame(seconds);
}

static bool PlayerWaits() {
  const auto* loading = engine::FindFirst<LoadingManager>();
  return (loading && loading->shown()) ||
         (engine::FindFirst<LoginManager>() && !LoginManager::alreadyLoadMB);
}

void Pace::Rest() {
  using std::chrono::steady_clock;
  constexpr std::chrono::microseconds kPicture(16667), kGlance(1500);
  next_ = std::max(next_ + kPicture, steady_clock::now());  // lost time stays lost
  while (PlayerWaits() && steady_clock::now() + kGlance < next_) {
    if (!TcpMsger::instance().MessagesWait()) std::this_thread::sleep_for(kGlance);
    engine::UnseenFrame();
  }
  std::this_thread::sleep_until(next_);
}
