// The real client and the local server, in one process and in step.
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include "net/game_logic.h"
#include "net/hooks.h"
#include "net/request.h"
#include "protocol/city.h"
#include "protocol/login.h"
#include "server/local_server.h"
#include "server/world/player.h"
#include "support/data_folder.h"

namespace {

using server::LocalServer;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

struct GetTime {
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SERVER_TIME;
};
struct Time {
  uint32_t nTime1 = 0;
};

uint32_t told_time = 0;

void TakeTime(Body body) { told_time = DataConvert::ByteToStruct<Time>(body).nTime1; }

class Session : public ::testing::Test {
 protected:
  static void SetUpTestSuite() { OnReply<&TakeTime>(GAMECMD_GET_SERVER_TIME); }

  Session() {
    client = TcpMsger([this](auto&, uint16_t port) {
      return server ? server->Connect(port) : DialTcp("127.0.0.1", 1);
    });
    net_hooks = {};
    net_hooks.SelectedServer = [this] { return address; };
    net_hooks.ShowWarnWindow = [this](int32_t tip) { Log("tip " + std::to_string(tip)); };
    net_hooks.ShowNetErrWindow = [this] { Log("connection lost"); };
    net_hooks.LoadingShown = [] { return true; };
    net_hooks.ObjectExists = [this](std::string_view) { return in_game; };
    net_hooks.SendMessage = [this](std::string_view object, std::string_view method, auto) {
      if (method == "Start") return;
      Log(std::string(object) + "." + std::string(method));
      if (method == "StartLogin") client.ConnectCaafs(address.ServerPort, 3000);
    };
    net_hooks.TakeLoginAnswer = [this](Body answer) { TakeAnswer(answer); };
    StartServer();
  }
  ~Session() override {
    server.reset();
    net_hooks = {};
    client.Clear();
  }

  void StartServer() {
    server = std::make_unique<LocalServer>(engine::DataFolder(), [this] { return now - set_back; });
  }

  // Logs the result of a login, a new account or a new character, and remembers the account.
  void TakeAnswer(Body answer) {
    if (answer[0] == TTY_LPGAMEPLAY_CLIENT_LOGIN_RST) {
      const auto login = DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T>(answer);
      Log("login " + std::to_string(login.nRst2));
      if (login.nRst2 != 1) return;
      in_game = true;
      name = DataConvert::BytesToStr(login.szAccount6);
      pass = DataConvert::BytesToStr(login.szPass8);
    } else if (answer[0] == TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST) {
      const auto account =
          DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T>(answer);
      Log("account " + std::to_string(account.nRst2));
      if (account.nRst2 == 0) name = DataConvert::BytesToStr(account.szAccount4);
    } else {
      const auto character =
          DataConvert::ByteToStruct<TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T>(answer);
      // If there is a new one, the login's result follows.
      if (character.nRst2 != 0) Log("character " + std::to_string(character.nRst2));
    }
  }
  void Log(const std::string& event) { log.push_back(event); }
  std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

  // Runs frames until `holds`, for a second of game time at most. Returns whether it holds.
  bool Until(const std::function<bool()>& holds) {
    for (int i = 0; i < 60 && !holds(); ++i) Frame();
    return holds();
  }
  void Frame(double seconds = 1.0 / 60) {
    now += seconds;
    if (server) server->Step();
    client.Update(now);
    usleep(100);
  }
  bool UntilLogged() {
    return Until([this] { return !log.empty(); });
  }

  bool Connect() {
    client.enable_login = false;
    client.BeginConnectServer();
    return Until([this] { return client.enable_login; });
  }
  void Login(const std::string& credential) {
    TTY_CLIENT_LPGAMEPLAY_LOGIN_T login{.szAccount3 = name, .szDeviceID7 = "device"};
    DataConvert::SetArray(login.nPassLen8, login.szPass9, credential);
    Send(login);
  }
  // Signs up a new player, who enters the main scene.
  void SignUp() {
    ASSERT_TRUE(Connect());
    Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{
        .szAccountName3 = "ann", .szPass5 = "secret", .szDeviceID7 = "device"});
    ASSERT_TRUE(UntilLogged());
    EXPECT_THAT(TakeLog(), ElementsAre("account 0"));
    Send(TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T{.szName3 = "Ann", .nHeadID4 = 3});
    ASSERT_TRUE(UntilLogged());
    EXPECT_THAT(TakeLog(), ElementsAre("login 1"));
    EXPECT_EQ(name, "ann");
    EXPECT_EQ(pass, "secret");
  }
  bool HearsTheTime() {
    told_time = 0;
    Request(GetTime{});
    return Until([] { return told_time != 0; });
  }

  DataFolderForTest folder;
  double now = 1'700'000'000;
  double set_back = 0;  // seconds by which the server's clock has been set back
  ServerAddress address{"", "", LocalServer::Port(server::World::kIronhold), false};
  bool in_game = false;
  std::string name;
  std::string pass;
  std::vector<std::string> log;
  std::unique_ptr<LocalServer> server;
  TcpMsger& client = TcpMsger::instance();
};

TEST_F(Session, LeadsANewPlayerIntoTheGame) {
  SignUp();
  EXPECT_TRUE(HearsTheTime());
  EXPECT_EQ(told_time, static_cast<uint32_t>(now));
  for (int i = 0; i < 60; ++i) Frame(0.5);
  set_back = 3600;
  for (int i = 0; i < 60; ++i) Frame(0.5);
  EXPECT_EQ(client.tcpstate, TcpSate::INCLS);
  EXPECT_THAT(TakeLog(), IsEmpty());
}

TEST_F(Session, LogsInAgainAfterTheServerWasGone) {
  SignUp();
  server.reset();
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("ReLoginManager.StartLogin"));
  StartServer();
  // Nobody answered the first attempt.
  for (int i = 0; i < 40 && !client.enable_login; ++i) Frame(0.1);
  ASSERT_TRUE(client.enable_login);
  Login(pass);
  Request(GetTime{});
  told_time = 0;
  EXPECT_TRUE(Until([] { return told_time != 0; }));
  EXPECT_THAT(TakeLog(), ElementsAre("login 1"));
}

TEST_F(Session, TellsWhyALoginFailed) {
  SignUp();
  in_game = false;
  const auto login = [&](const std::string& credential) {
    EXPECT_TRUE(Connect());
    Login(credential);
    EXPECT_TRUE(UntilLogged());
    return TakeLog();
  };
  EXPECT_THAT(login("wrong"), ElementsAre("login 3"));
  EXPECT_THAT(login(""), ElementsAre("login 3"));
  server->connection().login_result = 4;
  EXPECT_THAT(login("secret"), ElementsAre("login 4"));
  server->connection().login_result = 18;
  EXPECT_THAT(login("secret"), ElementsAre("login 18"));
  server->connection().login_result = 0;
  EXPECT_THAT(login("secret"), ElementsAre("login 1"));
  name = "bob";
  EXPECT_THAT(login("secret"), ElementsAre("login 2"));

  Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szAccountName3 = "ann", .szPass5 = "x"});
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("account 5"));
  address.ServerIsFull = true;
  client.BeginConnectServer();
  EXPECT_THAT(TakeLog(), ElementsAre("tip 236"));
}

TEST_F(Session, ReplacesALiveOne) {
  SignUp();
  ASSERT_TRUE(Connect());
  Login(pass);
  EXPECT_TRUE(HearsTheTime());
  EXPECT_THAT(TakeLog(), ElementsAre("login 1"));
}

TEST_F(Session, EndsWhenTheServerIsSilentOrGarbled) {
  SignUp();
  server->connection().garbled = true;
  Request(GetTime{});
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("ReLoginManager.StartLogin"));
  EXPECT_EQ(client.err_str, "CRC err");

  ASSERT_TRUE(Until([this] { return client.enable_login; }));
  server->connection().silent = true;
  for (int i = 0; i < 13; ++i) Frame(1);
  EXPECT_EQ(TakeLog().at(0), "ReLoginManager.StartLogin");
}

TEST_F(Session, RunsOnAThreadOfItsOwn) {
  server->Run();
  client.BeginConnectServer();
  for (int i = 0; i < 2000 && !client.enable_login; ++i) {
    client.Update(now);
    usleep(1000);
  }
  EXPECT_TRUE(client.enable_login);
}

// A second server on the same folder finds what a kill would have left.
TEST_F(Session, HasSavedTheRulerBeforeTheClientHearsOfIt) {
  SignUp();
  LocalServer after_kill(engine::DataFolder(), [this] { return now; });
  EXPECT_EQ(after_kill.game().Get<server::Account>().character, "Ann");
}

TEST_F(Session, GivesEachAccountACityOfItsOwn) {
  SignUp();
  server->game().Get<server::Player>().owned.diamonds = 77;
  in_game = false;
  // The second time as a client that forgot the name, and even its device.
  std::set<std::string> names;
  for (const char* device : {"one", "another"}) {
    ASSERT_TRUE(Connect());
    Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{
        .szPass5 = "none", .szDeviceID7 = device, .bUseRandomName9 = 1});
    ASSERT_TRUE(UntilLogged());
    EXPECT_THAT(TakeLog(), ElementsAre("account 0"));
    EXPECT_NE(server->game().Get<server::Player>().owned.diamonds, 77u);
    EXPECT_EQ(server->game().Get<server::Account>().character, "");
    names.insert(name);
  }
  EXPECT_EQ(names.size(), 1u);

  // The player's keyring may hold a newer credential than a folder restored from a backup.
  name = *names.begin();
  ASSERT_TRUE(Connect());
  Login("newer");
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("login 12"));

  name = "ann";
  ASSERT_TRUE(Connect());
  Login("secret");
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("login 1"));
  EXPECT_EQ(server->game().Get<server::Player>().owned.diamonds, 77u);
}

// As when a network drive is away as the player changes the account.
TEST_F(Session, RefusesALoginUntilTheCityCanBeRead) {
  SignUp();
  in_game = false;
  ASSERT_TRUE(Connect());
  Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szPass5 = "none", .bUseRandomName9 = 1});
  ASSERT_TRUE(UntilLogged());
  TakeLog();
  const std::string city = folder.File("ironhold.json");
  for (const std::string& file : {city, city + ".good"}) {
    std::filesystem::rename(file, file + ".away");
    std::filesystem::create_symlink("/proc/self/mem", file);  // reading it fails
  }
  name = "ann";
  ASSERT_TRUE(Connect());
  Login("secret");
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("connection lost"));
  EXPECT_THAT(server->PopSaveProblem(), ::testing::HasSubstr("Cannot read " + city));
  for (const std::string& file : {city, city + ".good"})
    std::filesystem::rename(file + ".away", file);
  ASSERT_TRUE(Connect());
  Login("secret");
  ASSERT_TRUE(UntilLogged());
  EXPECT_THAT(TakeLog(), ElementsAre("login 1"));
  EXPECT_EQ(server->game().Get<server::Account>().character, "Ann");
}

TEST_F(Session, LeadsAPlayerWhoLostTheSettingsBackToTheRuler) {
  const auto begin = [&] {
    in_game = false;
    ASSERT_TRUE(Connect());
    Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szPass5 = "none", .bUseRandomName9 = 1});
    ASSERT_TRUE(UntilLogged());
  };
  EXPECT_EQ(server->AccountOf("") + server->Home(), "");
  begin();
  Send(TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T{.szName3 = "Ann", .nHeadID4 = 3});
  ASSERT_TRUE(Until([this] { return in_game; }));
  TakeLog();
  EXPECT_EQ(server->AccountOf(""), "player10001");
  EXPECT_EQ(server->Home(), "Ironhold");
  begin();
  EXPECT_THAT(TakeLog(), ElementsAre("login 1"));
  Send(TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T{.szName3 = "Bob", .nHeadID4 = 1});
  ASSERT_TRUE(UntilLogged());
  EXPECT_EQ(server->game().Get<server::Account>().character, "Ann");
}

TEST_F(Session, ALostPasswordIsReplacedByTheNextOneEntered) {
  SignUp();
  server.reset();
  for (const char* file : {"accounts.json", "accounts.json.good"})
    std::filesystem::remove(folder.File(file));
  StartServer();
  name = server->AccountOf("ann@harbour.example");
  for (const auto& [credential, reaction] :
       {std::pair{"new", "login 1"}, {"other", "login 3"}, {"new", "login 1"}}) {
    in_game = false;
    ASSERT_TRUE(Connect());
    Login(credential);
    ASSERT_TRUE(UntilLogged());
    EXPECT_THAT(TakeLog(), ::testing::Contains(reaction));
  }
  EXPECT_EQ(name, "ann@harbour.example");
  EXPECT_EQ(server->game().Get<server::Account>().character, "Ann");
}

TEST_F(Session, SaysOnceThatItCannotSaveAndAgainWhenItCouldInBetween) {
  SignUp();
  const std::string city = folder.File("ironhold.json"), away = engine::DataFolder() + "-away";
  // A network drive that is away may leave an empty folder of another disk in its place.
  std::string left = "/dev/shm/quendirt-test-XXXXXX";
  ASSERT_TRUE(mkdtemp(left.data()));
  for (const bool drive_is_away : {false, true}) {
    EXPECT_FALSE(server->HasSaveProblem());
    ++server->game().Get<server::Player>().owned.diamonds;
    EXPECT_TRUE(HearsTheTime());
    while (engine::ReadFile(city) != engine::ReadFile(city + ".good")) Frame(1);  // being written
    const std::string& taken = drive_is_away ? engine::DataFolder() : city;
    std::filesystem::rename(taken, away);
    if (drive_is_away)
      std::filesystem::create_directory_symlink(left, taken);
    else
      std::filesystem::create_directories(city + "/in the way");
    Frame(1);
    const uint32_t last = drive_is_away ? 88 : 77;
    for (const uint32_t diamonds : {1u, last}) {
      server->game().Get<server::Player>().owned.diamonds = diamonds;
      EXPECT_TRUE(HearsTheTime());
    }
    EXPECT_THAT(server->PopSaveProblem(), ::testing::HasSubstr("Ironhold cannot be saved"));
    Frame(1);
    EXPECT_FALSE(server->HasSaveProblem());
    EXPECT_EQ(std::filesystem::is_empty(taken), drive_is_away) << "a spare would seem a lost city";

    std::filesystem::remove_all(taken);
    std::filesystem::rename(away, taken);
    Frame(1);
    EXPECT_THAT(*engine::ReadFile(city),
                ::testing::HasSubstr("\"diamonds\":" + std::to_string(last)));
  }
  std::filesystem::remove_all(left);
}

// Some containers have no other user, whom root could act as. It may read everything.
bool RootIsAlone() { return geteuid() == 0 && (seteuid(65534) != 0 || seteuid(0) != 0); }

// As when a cloud client brings the files of another computer, where the player went on while the
// game was still open here.
TEST_F(Session, LeavesANewerCityOfAnotherComputerAlone) {
  if (RootIsAlone()) GTEST_SKIP();
  SignUp();
  server->game().Get<server::Player>().owned.diamonds = 1;
  Frame(1);
  EXPECT_FALSE(server->HasSaveProblem());
  const std::string newer = "{}", city = folder.File("ironhold.json");
  const std::string ours = engine::ReadFile(city).value();
  engine::WriteFile(city, newer);
  const auto play = [&] {
    ++server->game().Get<server::Player>().owned.diamonds;
    EXPECT_TRUE(HearsTheTime());
  };
  // On a network drive that is connecting again, a file may be written but not read.
  const auto play_unreadable = [&] {
    using std::filesystem::perms;
    std::filesystem::permissions(engine::DataFolder(), perms::all);
    std::filesystem::permissions(city, perms::none);
    const bool root = geteuid() == 0 && seteuid(65534) == 0;  // root may read everything
    play();
    EXPECT_TRUE(!root || seteuid(0) == 0);
    std::filesystem::permissions(city, perms::owner_all);
  };
  play_unreadable();
  EXPECT_THAT(server->PopSaveProblem(), ::testing::HasSubstr("Ironhold cannot be saved"));
  play();
  EXPECT_THAT(server->PopSaveProblem(), ::testing::HasSubstr("Ironhold was saved by another"));
  play_unreadable();
  play();
  EXPECT_FALSE(server->HasSaveProblem()) << "told again";
  std::filesystem::remove(city);  // as a cloud client does before it brings the next one
  play();
  EXPECT_FALSE(std::filesystem::exists(city));
  engine::WriteFile(city, newer);
  server->game().Save();
  EXPECT_EQ(engine::ReadFile(city), newer);

  // A drive may have shown something else for a moment.
  engine::WriteFile(city, ours);
  server.reset();
  EXPECT_NE(engine::ReadFile(city), ours) << "not saved again";
}

// Any other user of the machine could log in through one.
TEST_F(Session, OpensNoPort) {
  SignUp();
  for (int file = 0; file < 256; ++file) {
    int listens = 0;
    socklen_t size = sizeof listens;
    getsockopt(file, SOL_SOCKET, SO_ACCEPTCONN, &listens, &size);
    EXPECT_EQ(listens, 0) << file;
  }
}

// Somebody who could once write to the folder has put links where the saves go.
TEST_F(Session, WritesThroughNoLinkAndForNobodyElse) {
  const std::string diary = folder.File("diary");
  engine::WriteFile(diary, "Dear diary");
  for (const std::string file : {"ironhold.json", "accounts.json"})
    for (const char* ending : {"", ".new", ".good", ".good.new"}) {
      std::filesystem::create_symlink(diary, folder.File("link"));
      // The link appears in one step, as the server may be writing its spare copy.
      std::filesystem::rename(folder.File("link"), folder.File(file + ending));
    }
  SignUp();
  server.reset();
  EXPECT_EQ(engine::ReadFile(diary), "Dear diary");
  for (const char* file : {"ironhold.json", "accounts.json", "accounts.json.good"}) {
    const auto status = std::filesystem::symlink_status(folder.File(file));
    EXPECT_EQ(status.type(), std::filesystem::file_type::regular) << file;
    EXPECT_EQ(status.permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write)
        << file;
  }
}

// If two users share a folder, the second one would otherwise start anew in place of the first
// one's city.
TEST_F(Session, BeginsNoCityInPlaceOfOneThatItMayNotRead) {
  if (RootIsAlone()) GTEST_SKIP();
  using std::filesystem::perms;
  SignUp();
  server.reset();
  const std::string city = folder.File("ironhold.json"), home = engine::DataFolder();
  for (const auto& [of_city, of_folder] :
       {std::pair{perms::none, perms::all}, {perms::all, perms::none}}) {
    for (const std::string& file : {city, city + ".good"})
      std::filesystem::permissions(file, of_city);
    std::filesystem::permissions(home, of_folder);
    const bool root = geteuid() == 0 && seteuid(65534) == 0;  // root may read everything
    EXPECT_THROW(StartServer(), std::runtime_error);
    EXPECT_TRUE(!root || seteuid(0) == 0);
    std::filesystem::permissions(home, perms::all);
    EXPECT_TRUE(std::filesystem::exists(city));
  }
}

// Earlier versions hashed it with fewer rounds, which made it easier to guess.
TEST_F(Session, AnOldHashOfThePasswordIsAcceptedOnceMoreAndReplaced) {
  const std::string old =
      "5a17:bb406962ac632b694a142da377cb4ced5485247e27fe83db170c47d878e16d50";  // "secret", hashed
  SignUp();
  server.reset();
  const std::string file = folder.File("accounts.json");
  std::string saved = engine::ReadFile(file).value();
  const size_t at = saved.find("credential\":\"") + 13;
  engine::WriteFile(file, saved.replace(at, saved.find('"', at) - at, old));
  for (const bool first : {true, false}) {
    StartServer();
    in_game = false;
    ASSERT_TRUE(Connect());
    Login("secret");
    ASSERT_TRUE(UntilLogged());
    EXPECT_THAT(TakeLog(), ::testing::Contains("login 1")) << first;
    server.reset();
    EXPECT_EQ(engine::ReadFile(file)->find(old), saved.npos);
  }
}

TEST_F(Session, AccountsEditedByHandEndNoGame) {
  SignUp();
  server.reset();
  const std::string file = folder.File("accounts.json"), saved = engine::ReadFile(file).value();
  for (const auto& [from, to] :
       {std::pair{"\"playing\":1", "\"playing\":0"}, {":600000", ":many"}}) {
    ASSERT_NE(saved.find(from), saved.npos);
    engine::WriteFile(file, std::string(saved).replace(saved.find(from), strlen(from), to));
    StartServer();
    in_game = false;
    ASSERT_TRUE(Connect());
    Login("secret");
    ASSERT_TRUE(UntilLogged());
    Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szPass5 = "none", .bUseRandomName9 = 1});
    EXPECT_TRUE(Until([this] { return name != "ann"; }));
    name = "ann";
    TakeLog();
    server.reset();
  }
}

TEST_F(Session, KeepsNoSecretReadable) {
  SignUp();
  server.reset();
  std::string saved;
  for (const auto& file : std::filesystem::directory_iterator(engine::DataFolder())) {
    saved += engine::ReadFile(file.path()).value_or("");
  }
  EXPECT_THAT(saved, ::testing::HasSubstr(R"("character":"Ann")"));
  EXPECT_EQ(saved.find("secret"), saved.npos);
  EXPECT_EQ(saved.find("\"device\":\"device"), saved.npos);
}

}  // namespace
