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

  // Accounts and cities are saved in `folder`; if that is empty, nothing is saved.
  explicit LocalServer(const std::filesystem::path& folder, Clock clock = {});
  ~LocalServer();

  // The only way in. The ports merely identify the servers to the client and in the server list:
  // nothing listens on them, so no other user of this machine can connect.
  std::unique_ptr<Link> Connect(uint16_t port);
  static uint16_t Port(World world) { return 7000 + static_cast<uint16_t>(world); }

  // The account to log in with, and the server on which it has a city; "" if there is none yet. The
  // account is `saved`, the one in the settings, unless that is lost or damaged. Only before Run().
  std::string AccountOf(const std::string& saved);
  std::string Home() const;

  // Problems with the saves that the player must be told about, a sentence or two at a time.
  bool HasSaveProblem();
  std::string PopSaveProblem();

  // Run() starts a thread. A test calls Step() instead; only then may it use the accessors below.
  void Run();
  void Step();

  Game& game(World world = World::kIronhold) { return realms_.at(world)->game; }
  ConnectionServer& connection(World world = World::kIronhold) {
    return realms_.at(world)->connection;
  }

 private:
  // A world and its two servers.
  struct Realm {
    Realm(LocalServer& server, World world);

    Game game;
    uint32_t account = 0;  // whose city is loaded
    FrontServer::Passes passes;
    ConnectionServer connection;
    FrontServer front;
  };

  void OpenCity(Realm& realm, uint32_t account);
  void Report(std::string problem);
  void Wait();

  std::filesystem::path folder_;
  Clock clock_;
  Accounts accounts_;
  std::map<World, std::unique_ptr<Realm>> realms_;
  std::mutex mutex_;  // guards save_problems_
  std::vector<std::string> save_problems_;
  std::atomic<bool> running_ = false;
  std::thread thread_;
};

}  // namespace server
