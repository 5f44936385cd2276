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
// An Onlooker watches every test. At its end server and client start anew, and what the client then
// learns must be what it believed (beliefs.cpp).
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
  // Starts the game, or starts it anew, and plays up to the city.
  void EnterGame();
  void ComeBackAfter(double seconds);  // the game is closed meanwhile
  void RestartAfter(double seconds);   // the server too: references into its state end here
  void GoOffline();
  void LogInAgain();      // as after a lost connection
  void CompareBeliefs();  // as at the test's end

  // ---- time; hands::Pass lives through it frame by frame
  double now() const;  // Unix time
  // Until the server has answered all and the windows stand still, which takes half a second of the
  // game's time at most. Then the onlooker looks.
  void Settle();
  bool HearAll();  // all that is on its way, and what follows from it. False: there was nothing
  void Skip(double seconds);  // the clock jumps, for what takes hours; then Settle
  // Frames of the game, until something holds or two seconds of its time are over.
  bool Until(const std::function<bool()>& holds);
  void StopTheClock() { stopped_at_ = now(); }  // Unix time; frames go on
  void StartTheClock();
  bool Await(const std::function<bool()>& holds);  // while the game's time stands still

  // hands::Tap, and then Settle.
  void Tap(const std::string& name, const std::string& in = "");
  void Tap(engine::Object& object);

  // ---- notices and questions
  std::string Told();  // reads a warning or notice and puts it away; "" when there is none
  void Agree() { Tap("Button1", "PopWindow/PopConfirmWin"); }
  static std::string Tip(int32_t number, const auto&... values) {
    return PelmCmn::FormatTip(number, values...);
  }

  // ---- what the client sent
  std::vector<Bytes> sent;                    // whole, from the 6 on; a test may clear it
  std::vector<uint32_t> SentNumbers() const;  // of those

  // ---- made-up states
  // The test changes one side behind the other's back, so they are not compared at the end.
  void Pretend() { pretends_ = true; }
  // Something that the server did not say; pretends.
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
  int32_t server_id = 1;           // in the tables, which say what is open there
  bool sees_daily_events = false;  // else he has seen them today, and their list stays shut

 private:
  void Watch();
  void Connect();
  void SignUp();

  const NetHooks hooks_before_;
  bool pretends_ = false, in_game_ = false, echoed_ = false;
  uint64_t messages_ = 0;  // in both directions
};
