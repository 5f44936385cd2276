#include "server/local_server.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "server/features.h"
#include "server/world/player.h"

namespace server {

namespace {

double SystemClock() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

std::string NameOf(World world) { return world == World::kNorthGate ? "North Gate" : "Ironhold"; }

// "ironhold.json"; a second account's is "ironhold_2.json".
std::string FileOf(World world, uint32_t account) {
  std::string name = world == World::kNorthGate ? "north_gate" : "ironhold";
  if (account != 1) name.append("_").append(std::to_string(account));
  return name + ".json";
}

uint16_t ConnectionPort(World world) { return LocalServer::Port(world) + 1000; }

struct OnNotSaved {
  std::function<void(const NotSaved&)> report;
};

}  // namespace

LocalServer::Realm::Realm(LocalServer& server, World world)
    : game(world),
      connection(passes, game, server.accounts_,
                 [this, &server] {
                   try {
                     server.OpenCity(*this, server.accounts_.playing());
                   } catch (const std::exception& error) {
                     server.Report(error.what());
                     throw BadMessage("no city to log in to");
                   }
                 }),
      front(ConnectionPort(world), passes) {
  AddFeatures(game);
  game.Registry<OnNotSaved>().report = [&server, world](const NotSaved& why) {
    server.Report(
        "Your city on " + NameOf(world) +
        (why.newer_elsewhere
             ? " was saved by another computer. Close the game and open it again to go on "
               "from there: what you do now is lost."
             : " cannot be saved. Is the disk full or disconnected?"));
  };
  game.Listen<NotSaved>(
      [](Game& unsaved, const NotSaved& why) { unsaved.Registry<OnNotSaved>().report(why); });
}

LocalServer::LocalServer(const std::filesystem::path& folder, Clock clock)
    : folder_(folder), clock_(clock ? std::move(clock) : SystemClock) {
  if (!folder.empty()) {
    // Earlier versions had one world, whose save included the account; the login restores that.
    const auto first = folder / FileOf(World::kNorthGate, 1);
    std::error_code ignored;
    if (!exists(first, ignored)) rename(folder / "world.json", first, ignored);
    accounts_.Open(folder / "accounts.json");
  }
  for (const World world : {World::kNorthGate, World::kIronhold}) {
    auto& realm = realms_[world];
    realm = std::make_unique<Realm>(*this, world);
    // Every city is opened once now, so that the player hears of a damaged save before logging in.
    for (uint32_t account = 1; account <= accounts_.size(); ++account) {
      if (account != accounts_.playing()) OpenCity(*realm, account);
    }
    OpenCity(*realm, accounts_.playing());
  }
}

LocalServer::~LocalServer() {
  running_ = false;
  if (thread_.joinable()) {
    Connect(Port(World::kNorthGate));  // wakes the thread, which then ends
    thread_.join();
  }
  for (const auto& [world, realm] : realms_) realm->game.Save();
}

std::unique_ptr<Link> LocalServer::Connect(uint16_t port) {
  for (const auto& [world, realm] : realms_) {
    if (port == Port(world)) return realm->front.Connect();
    if (port == ConnectionPort(world)) return realm->connection.Connect();
  }
  throw std::out_of_range("no server has this port");
}

void LocalServer::OpenCity(Realm& realm, uint32_t account) {
  if (realm.account == account) return;
  if (std::exchange(realm.account, 0) != 0) realm.game.Save();
  const World world = realm.game.world();
  const auto loaded = realm.game.Load(folder_.empty() ? "" : folder_ / FileOf(world, account));
  realm.account = account;
  const std::string damaged = "Your saved city on " + NameOf(world) + " was damaged. ";
  if (loaded == Game::Loaded::kLastGood) Report(damaged + "The last good save was loaded instead.");
  if (loaded == Game::Loaded::kLost)
    Report(damaged + "There is no good save left, so you start again.");
  realm.game.Step(static_cast<uint32_t>(clock_()));
}

std::string LocalServer::AccountOf(const std::string& saved) {
  // The settings or a city may outlive the list of accounts.
  if (accounts_.size() == 0 && (!saved.empty() || !Home().empty())) {
    const TTY_CLIENT_LPGAMEPLAY_LOGIN_T login{.szAccount3 = saved};
    std::string name = DataConvert::BytesToStr(login.szAccount3);
    if (name.empty() || name != saved) name = Accounts::kNoName;  // the saved name is damaged
    accounts_.Add({name, name.find('@') != name.npos});
  }
  if (accounts_.size() == 0 || accounts_.Named(saved)) return saved;
  return accounts_.at(accounts_.playing()).name;
}

std::string LocalServer::Home() const {
  for (const auto& [world, realm] : realms_)
    if (!realm->game.Get<Account>().character.empty()) return NameOf(world);
  return "";
}

void LocalServer::Report(std::string problem) {
  const std::lock_guard lock(mutex_);
  if (std::ranges::count(save_problems_, problem) == 0)
    save_problems_.push_back(std::move(problem));
}

bool LocalServer::HasSaveProblem() {
  const std::lock_guard lock(mutex_);
  return !save_problems_.empty();
}

std::string LocalServer::PopSaveProblem() {
  const std::lock_guard lock(mutex_);
  if (save_problems_.empty()) return "";
  std::string first = std::move(save_problems_.front());
  save_problems_.erase(save_problems_.begin());
  return first;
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
  for (const auto& [world, realm] : realms_) {
    realm->game.Step(static_cast<uint32_t>(now));  // brings the world up to date for requests
    realm->front.Step(now);
    realm->connection.Step(now);
    realm->game.Step(static_cast<uint32_t>(now));  // events that requests made due follow at once
  }
}

// Waits for a client to send something, or for the next second: nothing happens in between.
void LocalServer::Wait() {
  std::vector<pollfd> wakers;
  for (const auto& [world, realm] : realms_) {
    realm->front.AddTo(wakers);
    realm->connection.AddTo(wakers);
  }
  const double now = clock_();
  poll(wakers.data(), wakers.size(),
       static_cast<int>(std::ceil(1000 * (std::floor(now) + 1 - now))));
}

}  // namespace server
