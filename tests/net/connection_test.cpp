#include <gmock/gmock.h>

#include <random>
#include <thread>

#include "net/codec.h"
#include "net/frame.h"
#include "net/hooks.h"
#include "net/scrambler.h"
#include "net/tcp_msger.h"
#include "protocol/city.h"
#include "protocol/login.h"

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

// The server's end of a connection, which outlives the client's.
struct Line {
  std::string address;
  uint16_t port = 0;
  bool connected = false;
  bool hung_up = false;
  bool open = true;
  std::deque<Bytes> pieces{};  // to the client
  Bytes sent{};                // by the client
};

class FakeLink : public Link {
 public:
  explicit FakeLink(std::shared_ptr<Line> line) : line_(std::move(line)) {}
  ~FakeLink() override { line_->open = false; }
  bool Connected() override { return line_->connected; }
  std::optional<size_t> Receive(std::span<uint8_t> to) override {
    if (line_->pieces.empty()) return line_->hung_up ? std::nullopt : std::optional<size_t>(0);
    const Bytes piece = line_->pieces.front();
    line_->pieces.pop_front();
    EXPECT_LE(piece.size(), to.size());
    std::copy(piece.begin(), piece.end(), to.begin());
    return piece.size();
  }
  bool Send(Body bytes) override {
    if (line_->hung_up) return false;
    line_->sent.insert(line_->sent.end(), bytes.begin(), bytes.end());
    return true;
  }

 private:
  std::shared_ptr<Line> line_;
};

struct GetTime {
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SERVER_TIME;
};

const Bytes kKey(16, 7);

class Connection : public ::testing::Test {
 protected:
  Connection() {
    net_hooks = {};
    net_hooks.SelectedServer = [this] { return server; };
    net_hooks.SetServerVersion = [this](const auto& version) { Log("version " + version); };
    net_hooks.ShowWarnWindow = [this](int32_t tip) { Log("tip " + std::to_string(tip)); };
    net_hooks.ShowNetErrWindow = [this] { Log("connection lost"); };
    net_hooks.ReplyArrived = [this](uint32_t number) { Log("reply " + std::to_string(number)); };
    net_hooks.LoadingShown = [this] { return waiting; };
    net_hooks.ObjectExists = [this](std::string_view) { return in_game; };
    net_hooks.SendMessage = [this](std::string_view object, std::string_view method, auto) {
      Log(std::string(object) + "." + std::string(method));
    };
  }
  ~Connection() override { net_hooks = {}; }

  void Log(const std::string& event) { log.push_back(event); }
  std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

  void Step(double seconds = 0.01) { client.Update(now += seconds); }
  Line& Last() { return *lines.back(); }

  void Say(uint8_t command, const Bytes& body, int32_t id = 5) {
    Bytes frame = DataConvert::PackageData(body, id, MSG_KA);
    frame[8] = command;  // the command, which isn't scrambled
    Last().pieces.push_back(frame);
  }
  void SendKey(int32_t id) {
    CMN_MSG_EXCHANGEKEY_T key{.CryptType1 = 0, .KATimeout2 = 30};
    DataConvert::SetArray(key.Len3, key.szKey4, kKey);
    Say(MSG_EXCHANGE_KEY, DataConvert::StructToByte(key), id);
  }
  template <class Record>
  void SayPlain(const Record& record) {
    Bytes body = DataConvert::StructToByte(record);
    body.insert(body.begin(), DataConvert::CRC8(body));
    Say(MSG_DATA, body);
  }
  Bytes GameMessage(uint32_t number) {
    return DataConvert::PackageData(
        DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = number}), 0,
        MSG_DATA, {CLS4Web_CLIENT_DATA}, server_key);
  }
  void Redirect(uint16_t port) {
    SayPlain(CAAFS4Web_CLIENT_GOTOCLS4Web_T{.nPort2 = port, .nPassword4 = 99, .nClientID5 = 8});
    Step();
  }
  // Connects through both servers, until a login may be sent.
  void Play() {
    client.BeginConnectServer();
    PassBothServers();
  }
  void PassBothServers() {
    Last().connected = true;
    SendKey(1);
    Step();
    Redirect(40000);
    Last().connected = true;
    SendKey(2);
    server_key = DeriveSessionKey(kKey);
    Step();
    ASSERT_EQ(client.tcpstate, TcpSate::INCLS);
    TakeLog();
  }

  ServerAddress server{"10.0.0.1", "fd00::1", 7000, false};
  bool waiting = false;
  bool in_game = false;
  std::vector<std::string> log;
  std::vector<std::shared_ptr<Line>> lines;
  SessionKey server_key{};
  double now = 100;
  TcpMsger client{[this](const std::string& address, uint16_t port) {
    lines.push_back(std::make_shared<Line>(Line{.address = address, .port = port}));
    return std::make_unique<FakeLink>(lines.back());
  }};
};

TEST_F(Connection, GoesThroughBothServersToTheGame) {
  client.BeginConnectServer();
  EXPECT_EQ(Last().address, "10.0.0.1");
  EXPECT_EQ(Last().port, 7000);
  Last().connected = true;
  Step();
  EXPECT_EQ(client.tcpstate, TcpSate::INCAAFS);
  SendKey(258);
  Step();
  // The key comes back with the kind of client, then the first keep-alive follows.
  const Bytes sent = Last().sent;
  ASSERT_EQ(sent.size(), 41u + 9u);
  EXPECT_THAT(Bytes(sent.begin() + 37, sent.end()),
              ElementsAre(1, 0, 0, 0, 1, 0, 0, 0, 2, 1, 0, 0, 2));
  client.SendLogicData(DataConvert::StructToByte(GetTime{}));
  EXPECT_THAT(TakeLog(), ElementsAre("tip 1"));

  SayPlain(CAAFS4Web_CLIENT_CAAFS4WebINFO_T{.szVer4 = "1.2"});
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("version 1.2"));
  Redirect(40000);
  EXPECT_FALSE(lines[0]->open);
  EXPECT_EQ(Last().address, "10.0.0.1");
  EXPECT_EQ(Last().port, 40000);
  Last().connected = true;
  Step();
  EXPECT_FALSE(client.enable_login);
  client.SendLogicData(DataConvert::StructToByte(GetTime{}));
  EXPECT_THAT(TakeLog(), ElementsAre("tip 1"));
  Last().sent.clear();
  SendKey(3);
  Step();
  EXPECT_TRUE(client.enable_login);
  // The answer ends with the client id and the password of the redirect.
  ASSERT_EQ(Last().sent.size(), 45u);
  EXPECT_THAT(Bytes(Last().sent.end() - 8, Last().sent.end()),
              ElementsAre(8, 0, 0, 0, 99, 0, 0, 0));

  Last().sent.clear();
  client.SendLogicData(DataConvert::StructToByte(GetTime{}));
  Bytes request(Last().sent.begin() + 10, Last().sent.end());
  SessionKey key = DeriveSessionKey(kKey);
  CSM::decode2(request, key);
  EXPECT_THAT(request, ElementsAre(102, 6, 0xF9, 3, 0, 0));
  EXPECT_EQ(Last().sent[9], DataConvert::CRC8(request));
}

TEST_F(Connection, HandlesOneMessageInEachStepHoweverTheyArrive) {
  Play();
  Bytes burst;
  for (uint32_t number : {11, 12, 13}) {
    const Bytes frame = GameMessage(number);
    burst.insert(burst.end(), frame.begin(), frame.end());
  }
  Last().pieces.emplace_back(burst.begin(), burst.begin() + 3);
  Last().pieces.emplace_back(burst.begin() + 3, burst.begin() + 12);
  Last().pieces.emplace_back(burst.begin() + 12, burst.end());
  Step();
  Step();
  EXPECT_THAT(TakeLog(), IsEmpty());
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 11"));
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 12"));
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 13"));
}

TEST_F(Connection, CountsAsLostAndAsksForANewLogin) {
  in_game = true;
  const struct {
    const char* name;
    std::function<void()> happens;
  } cases[] = {
      {"the server hangs up", [&] { Last().hung_up = true; }},
      {"the server ends the session", [&] { Say(MSG_CLOSE, {}); }},
      {"wrong checksum",
       [&] {
         Say(MSG_DATA, {1, 2, 3});
       }},
      {"message without a command", [&] { Say(MSG_DATA, {1}); }},
      {"key exchange cut short",
       [&] {
         Say(MSG_EXCHANGE_KEY, {1, 2});
       }},
      {"empty frame", [&] { Last().pieces.push_back(Bytes(8, 0)); }},
      {"negative size", [&] { Last().pieces.push_back(Bytes(8, 0xFF)); }},
      {"more than the buffer",
       [&] {
         Last().pieces.push_back({0xF9, 0xFF, 0x0F, 0, 0, 0, 0, 0});
       }},
      {"silence", [&] { Step(6), Step(6); }},
  };
  for (const auto& loss : cases) {
    SCOPED_TRACE(loss.name);
    Play();
    loss.happens();
    Step();
    Step();
    EXPECT_THAT(TakeLog(), ElementsAre("ReLoginManager.StartLogin"));
    EXPECT_EQ(client.tcpstate, TcpSate::nothing);
    EXPECT_FALSE(Last().open);
    Step(20);
    EXPECT_THAT(TakeLog(), IsEmpty());
  }
}

TEST_F(Connection, ReportsALossInTheLoginSceneOnlyToAPlayerWhoWaits) {
  Play();
  Last().hung_up = true;
  Step();
  Step();
  EXPECT_THAT(TakeLog(), IsEmpty());

  Play();
  waiting = true;
  Last().hung_up = true;
  Step();
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("connection lost"));
}

TEST_F(Connection, AServerThatNeverSpeaksCountsAsLost) {
  waiting = true;
  client.BeginConnectServer();
  Last().connected = true;
  Step();
  Step(5);
  EXPECT_THAT(TakeLog(), IsEmpty());
  Step(2);
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("connection lost"));
}

TEST_F(Connection, HearsWhatTheServerSaidBeforeItHungUp) {
  Play();
  Last().pieces.push_back(GameMessage(11));
  Last().pieces.push_back(GameMessage(12));
  Last().hung_up = true;
  for (int i = 0; i < 5; ++i) Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 11", "reply 12"));
  EXPECT_EQ(client.tcpstate, TcpSate::nothing);
}

TEST_F(Connection, HearsNothingAfterTheEndOfTheSession) {
  Play();
  Bytes burst = DataConvert::PackageData({}, 0, MSG_CLOSE);
  std::ranges::copy(GameMessage(11), std::back_inserter(burst));
  Last().pieces.push_back(burst);
  for (int i = 0; i < 3; ++i) Step();
  EXPECT_THAT(TakeLog(), IsEmpty());
  EXPECT_EQ(client.err_str, "net err 3");
}

TEST_F(Connection, LeavesAFloodWithTheServerAndStillTakesItAsASignOfLife) {
  Play();
  for (int piece = 0; piece < 2; ++piece) {
    Bytes& burst = Last().pieces.emplace_back();
    for (int i = 0; i < 20; ++i) std::ranges::copy(GameMessage(11), std::back_inserter(burst));
  }
  for (int i = 0; i < 20; ++i) Step(1);
  EXPECT_EQ(Last().pieces.size(), 1u);
  for (int i = 0; i < 20; ++i) Step(1);
  EXPECT_EQ(TakeLog(), std::vector<std::string>(40, "reply 11"));
}

TEST_F(Connection, AsksThePlayerWhenOneReLoginAfterAnotherIsDropped) {
  in_game = true;
  const auto drop = [&] {
    client.ConnectCaafs(7000, 3000);
    Last().connected = Last().hung_up = true;
    Step();
    Step();
    return TakeLog();
  };
  for (int i = 0; i < 4; ++i) EXPECT_THAT(drop(), ElementsAre("ReLoginManager.StartLogin"));
  // A re-login that leads back into the game restarts the count.
  const auto answer = [&] {
    client.ConnectCaafs(7000, 3000);
    PassBothServers();
    Last().pieces.push_back(GameMessage(11));
    Step();
    TakeLog();
  };
  answer();
  for (int i = 0; i < 5; ++i) EXPECT_THAT(drop(), ElementsAre("ReLoginManager.StartLogin"));
  waiting = true;  // for more than this answer
  answer();
  EXPECT_THAT(drop(), ElementsAre("connection lost"));
}

TEST_F(Connection, TakesTheAddressFamilyOfTheWebSiteWhereTheServersAskForIt) {
  const struct {
    bool asked;
    const char* site;
    const char* dialled;
  } cases[] = {{true, "http://[::1]:8080", "fd00::1"},
               {true, "", "fd00::1"},  // without an answer nothing changes
               {false, "http://[::1]:8080", "10.0.0.1"},
               {true, "http://[::1]", "fd00::1"},
               {true, "https://127.0.0.1:8080/game", "10.0.0.1"}};
  for (const auto& [asked, site, dialled] : cases) {
    net_hooks.MayUseIpv6 = [on = asked] { return on; };
    client.web_site = site;
    lines.clear();
    for (client.BeginConnectServer(); lines.empty(); Step(0)) std::this_thread::yield();
    EXPECT_EQ(Last().address, dialled) << site;
  }
}

TEST_F(Connection, StaysWhileTheServerGivesSignsOfLife) {
  Play();
  Last().sent.clear();
  for (int i = 0; i < 24; ++i) {
    if (i % 5 == 0) Say(MSG_KA, {});
    Step(1);
  }
  EXPECT_EQ(client.tcpstate, TcpSate::INCLS);
  EXPECT_EQ(Last().sent.size(), 2u * 9);
}

TEST_F(Connection, StaysWhileTheGameDoesNotListenAndKeepsItsMessages) {
  Play();
  Last().pieces.push_back(GameMessage(11));
  for (int i = 0; i < 20; ++i) client.Update(++now, false);
  EXPECT_THAT(TakeLog(), IsEmpty());
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 11"));
  EXPECT_EQ(client.tcpstate, TcpSate::INCLS);
}

TEST_F(Connection, CountsAsLostInSilenceEvenWhileTheGameDoesNotListen) {
  Play();
  for (int i = 0; i < 13; ++i) client.Update(++now, i % 3 != 0);  // the player taps all the time
  EXPECT_EQ(client.err_str, "no recv heart tick");
}

TEST_F(Connection, TriesTheOtherAddressOnceAndThenAsks) {
  client.BeginConnectServer();
  Step();
  Step(2.9);
  EXPECT_EQ(lines.size(), 1u);
  Step(0.2);
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_FALSE(lines[0]->open);
  EXPECT_EQ(Last().address, "fd00::1");
  EXPECT_THAT(TakeLog(), IsEmpty());
  Step();
  Step(3);
  EXPECT_EQ(lines.size(), 2u);
  EXPECT_THAT(TakeLog(), ElementsAre("connection lost"));

  // A re-login has no second attempt left. A connection that the player asks for has one again.
  client.ConnectCaafs(7000, 3000);
  EXPECT_EQ(Last().address, "fd00::1");
  Step();
  Step(3);
  EXPECT_THAT(TakeLog(), ElementsAre("connection lost"));
  client.BeginConnectServer();
  EXPECT_EQ(Last().address, "10.0.0.1");
  Step();
  Step(3);
  EXPECT_EQ(lines.size(), 5u);
}

TEST_F(Connection, AsksAtOnceWhenTheServerCannotBeDialled) {
  server.ServerPort = 70000;
  client.BeginConnectServer();
  EXPECT_THAT(TakeLog(), ElementsAre("connection lost"));
  server.ServerIsFull = true;
  client.BeginConnectServer();
  EXPECT_THAT(TakeLog(), ElementsAre("tip 236"));
  EXPECT_THAT(lines, IsEmpty());
}

TEST_F(Connection, ReplacesALiveSessionOnceTheNewOneIsReady) {
  Play();
  const auto old = lines.back();
  client.BeginConnectServer();
  Step();
  EXPECT_TRUE(old->open);
  old->pieces.push_back(GameMessage(11));
  old->pieces.push_back(GameMessage(12));
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 11"));
  Last().connected = true;
  Step();
  EXPECT_FALSE(old->open);
  EXPECT_EQ(client.tcpstate, TcpSate::INCAAFS);
  SendKey(4);
  Step();
  Redirect(40001);
  Last().connected = true;
  SendKey(5);
  Step();
  EXPECT_TRUE(client.enable_login);
  EXPECT_THAT(TakeLog(), IsEmpty());

  // A new connection that fails leaves the session as it is.
  client.BeginConnectServer();
  Say(MSG_KA, {});
  Step();
  lines[lines.size() - 2]->pieces.push_back(DataConvert::PackageData({}, 0, MSG_KA));
  Step(3);
  EXPECT_EQ(client.tcpstate, TcpSate::INCLS);
  EXPECT_THAT(TakeLog(), IsEmpty());
}

// Frames of any kind at any time, mostly with a valid checksum. The sanitizers do the judging.
TEST_F(Connection, PlaysAgainWhateverAServerHasSaid) {
  std::mt19937 random(3);
  const auto any = [&](std::initializer_list<uint8_t> of) {
    return of.begin()[random() % of.size()];
  };
  for (int session = 0; session < 200; ++session) {
    Play();
    for (int i = 0; i < 30 && client.tcpstate != TcpSate::nothing; ++i) {
      Bytes body(1 + random() % 150);
      for (uint8_t& byte : body) byte = random() % 4 ? 0 : random();
      body[0] = any({3, 4, 5, 6, 6, 7, 91});
      if (random() % 10 == 0) {
        Say(any({0, MSG_EXCHANGE_KEY, MSG_KA, MSG_CLOSE, MSG_DATA, 255}), body);
      } else {
        const uint8_t command = any({91, 92, 93, 0, 112, 112, 112, 112, 112, 112});
        Last().pieces.push_back(DataConvert::PackageData(body, 0, MSG_DATA, {command}, server_key));
      }
      Step();
      Last().connected = true;  // in case it was redirected
      Step();
    }
    client.Clear();
  }
  Play();
  Last().pieces.push_back(GameMessage(11));
  Step();
  EXPECT_THAT(TakeLog(), ElementsAre("reply 11"));
}

TEST_F(Connection, SurvivesAHandlerThatFails) {
  Play();
  net_hooks.ReplyArrived = [](uint32_t) { throw std::runtime_error("broken"); };
  Last().pieces.push_back(GameMessage(11));
  Step();
  EXPECT_EQ(client.tcpstate, TcpSate::INCLS);
}

}  // namespace
