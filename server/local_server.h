#pragma once

#include <atomic>
#include <mutex>
#include <thread>

#include "server/net/connection_server.h"

namespace server {

// The game servers that come with the game, one for each world, for one player on this machine.
class LocalServer {
 public:
  using Clock = std::function<double()>;  // Unix time

  // Accounts and cities lie in `folder`; without one they are forgotten.
  explicit LocalServer(const std::filesystem::path& folder, Clock clock = {});
  ~LocalServer();

  // The only way in, so that no other user of this machine can come: nothing listens at the ports
  // by which the client and the server list know the servers.
  std::unique_ptr<Link> Connect(uint16_t port);
  static uint16_t Port(World world) { return 7000 + static_cast<uint16_t>(world); }

  // The account to log in with, which is the one saved in the settings unless that is lost or
  // damaged, and the server on which it has a city; "" if there is none yet. Only before Run().
  std::string AccountOf(const std::string& saved);
  std::string Home() const;

  // What the player must be told about his saves, one sentence or two at a time.
  bool HasTrouble();
  std::string TakeTrouble();

  // Either a thread of its own, or a step whenever a test wants one. What follows is only for who
  // steps it.
  void Run();
  void Step();

  Game& game(World world = World::kIronhold) { return realms_.at(world)->game; }
  ConnectionServer& connection(World world = World::kIronhold) {
    return realms_.at(world)->connection;
  }

 private:
  // A world with its doors.
  struct Realm {
    Realm(LocalServer& server, World world);

    Game game;
    uint32_t account = 0;  // whose city the game is
    FrontServer::Passes passes;
    ConnectionServer connection;
    FrontServer front;
  };

  void OpenCity(Realm& realm, uint32_t account);
  void Report(std::string trouble);
  void Wait();

  std::filesystem::path folder_;
  Clock clock_;
  Accounts accounts_;
  std::map<World, std::unique_ptr<Realm>> realms_;
  std::mutex mutex_;  // over the troubles
  std::vector<std::string> troubles_;
  std::atomic<bool> running_ = false;
  std::thread thread_;
};

}  // namespace server
