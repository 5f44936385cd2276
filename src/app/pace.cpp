#include "app/pace.h"

#include <algorithm>
#include <thread>

#include "engine/scene/world.h"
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

void Pace::Rest() {
  constexpr std::chrono::microseconds kPicture(16667);
  next_ = std::max(next_ + kPicture, std::chrono::steady_clock::now());  // lost time stays lost
  std::this_thread::sleep_until(next_);
}
