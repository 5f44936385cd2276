#include "server/local_server.h"

#include <chrono>

#include "server/features.h"

namespace server {

namespace {

double SystemClock() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace

LocalServer::LocalServer(const std::filesystem::path& file, uint16_t port, Clock clock, World world)
    : clock_(clock ? std::move(clock) : SystemClock),
      game_(world),
      connection_(0, passes_, game_),
      front_(port, connection_.port(), passes_) {
  AddFeatures(game_);
  game_.Load(file);
  Step();
}

LocalServer::~LocalServer() {
  running_ = false;
  if (thread_.joinable()) thread_.join();
  game_.Save();
}

void LocalServer::Run() {
  running_ = true;
  thread_ = std::thread([this] {
    while (running_) {
      Step();
      Wait();
    }
  });
}

void LocalServer::Step() {
  const double now = clock_();
  front_.Step(now);
  connection_.Step(now);
  game_.Step(static_cast<uint32_t>(now));
}

// Until a client says something, but not past the next tick of the clock.
void LocalServer::Wait() {
  std::vector<pollfd> wakers;
  front_.AddTo(wakers);
  connection_.AddTo(wakers);
  poll(wakers.data(), wakers.size(), 50);
}

}  // namespace server
