#pragma once

#include <atomic>
#include <thread>

#include "server/net/connection_server.h"

namespace server {

// The game server that comes with the game, for one player on this machine.
class LocalServer {
 public:
  using Clock = std::function<double()>;  // Unix time

  // The account lies in `file`; without one it is forgotten. Port 0 takes any free one.
  explicit LocalServer(const std::filesystem::path& file, uint16_t port = 0, Clock clock = {},
                       World world = World::kIronhold);
  ~LocalServer();

  uint16_t port() const { return front_.port(); }

  // Either a thread of its own, or a step whenever a test wants one. What follows is only for who
  // steps it.
  void Run();
  void Step();

  Game& game() { return game_; }
  FrontServer& front() { return front_; }
  ConnectionServer& connection() { return connection_; }

 private:
  void Wait();

  Clock clock_;
  Game game_;
  FrontServer::Passes passes_;
  ConnectionServer connection_;
  FrontServer front_;
  std::atomic<bool> running_ = false;
  std::thread thread_;
};

}  // namespace server
