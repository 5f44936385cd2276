// A player in the game: the real client in its real main scene, logged in to a local server that
// steps with the frames and on the same clock.
//
//   TEST_F(Playing, RaisesTheCastle) {
//     server.game().Get<server::Player>().owned.iron = 6000;  // the state that the test needs
//     EnterGame();
//     Tap("CastleObj");
//     Tap("button_1", "Building/CastleInfoWin");
//     EXPECT_EQ(hands::TextOf("IronLabel"), "0");
//   }
//
// An Onlooker watches every test. At its end client and server are restarted, and what the client
// then learns must be what it believed before (beliefs.cpp).
#pragma once
#include <functional>
#include <optional>

#include "config/tips.h"
#include "engine/platform/clock.h"
#include "net/request.h"
#include "server/local_server.h"
#include "support/data_folder.h"
#include "support/hands.h"
#include "support/onlooker.h"
#include "support/time_zone.h"
#include "support/wire.h"

class Playing : public ::testing::Test {
  DataFolderForTest folder_;
  const TimeZone zone_{"UTC"};
  const double begun_ = engine::Now();
  double skipped_ = 0;
  std::optional<double> stopped_at_;

 protected:
  // server.game() is Ironhold; who plays elsewhere asks for server.game(world).
  explicit Playing(server::World world = server::World::kIronhold);
  ~Playing() override;
  void TearDown() final;

  // ---- coming and going
  // Starts or restarts the game, and enters the city.
  void EnterGame();
  void ComeBackAfter(double seconds);  // the game is closed meanwhile
  void RestartAfter(double seconds);   // the server too: references into its state are invalid
  void GoOffline();
  void LogInAgain();      // as after a lost connection
  void CompareBeliefs();  // as at the test's end

  // ---- time; hands::Pass plays through it frame by frame
  double now() const;  // Unix time
  // Runs until the server has answered everything and the windows stand still, but for half a
  // second of game time at most. Then the onlooker checks the screen.
  void Settle();
  bool HearAll();             // all messages on their way and those that follow; false if none
  void Skip(double seconds);  // the clock jumps, for things that take hours; then Settle
  // Runs frames until `holds`, for two seconds of game time at most. Returns whether it holds.
  bool Until(const std::function<bool()>& holds);
  void StopTheClock() { stopped_at_ = now(); }  // Unix time; frames go on
  void StartTheClock();
  bool Await(const std::function<bool()>& holds);  // waits while game time stands still

  // hands::Tap, and then Settle.
  void Tap(const std::string& name, const std::string& in = "");
  void Tap(engine::Object& object);

  // ---- notices and questions
  std::string Told();  // reads and closes a warning or notice; "" if there is none
  void Agree() { Tap("Button1", "PopWindow/PopConfirmWin"); }
  static std::string Tip(int32_t number, const auto&... values) {
    return PelmCmn::FormatTip(number, values...);
  }

  // ---- what the client sent
  std::vector<Bytes> sent;                    // whole, with the leading 6; a test may clear it
  std::vector<uint32_t> SentNumbers() const;  // of the messages in `sent`

  // ---- made-up states
  // The test changes one side behind the other's back, so they are not compared at the end.
  void Pretend() { pretends_ = true; }
  // Delivers a message that the server did not send. This implies Pretend().
  template <class Record, class... Row>
  void Hear(uint32_t number, const Record& record, const std::vector<Row>&... rows) {
    Wire message(number);
    message.Add(DataConvert::StructToByte(record));
    (message.Add(DataConvert::StructArrayToByte(rows)), ...);
    Hear(message);
  }
  void Hear(const Wire& message);

  Onlooker onlooker;

 private:
  const server::World world_;
  std::optional<server::LocalServer> server_;
  server::LocalServer& StartServer();

 protected:
  server::LocalServer& server;
  TcpMsger& client = TcpMsger::instance();
  int32_t server_id = 1;           // in the tables, which say what this server offers
  bool sees_daily_events = false;  // if false, their list counts as seen and stays closed

 private:
  void HookMessages();
  void Connect();
  void SignUp();

  const NetHooks hooks_before_;
  bool pretends_ = false, in_game_ = false, echoed_ = false;
  uint64_t messages_ = 0;  // sent and received
};
