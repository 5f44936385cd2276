// A player in the main scene: the real client, logged in to a local server that steps with the
// frames and on the same clock.
//
//   TEST_F(Playing, BuildsAFactory) {
//     engine::BuildLayout("Main/TopBar", engine::Canvas(), "PlayerInfoManager");
//     Settle();
//     hands::Tap("char_icon");
//     ...
#pragma once
#include <unistd.h>

#include "engine/layout/layout.h"
#include "engine/platform/clock.h"
#include "net/game_logic.h"
#include "net/hooks.h"
#include "net/request.h"
#include "protocol/login.h"
#include "server/features/player.h"
#include "server/local_server.h"
#include "shell/login_state.h"
#include "support/data_folder.h"
#include "support/hands.h"
#include "support/whole_game.h"

class Playing : public ::testing::Test {
 protected:
  static void SetUpTestSuite() { LoadWholeGame(); }

  Playing() {
    ForgetLogin();
    engine::SetWallClock([this] { return now(); });
    engine::on_message_step = [this] {
      server.Step();
      client.Update(now());
    };
    net_hooks.SelectedServer = [this] {
      return ServerAddress{"127.0.0.1", "", server.port(), false};
    };
    net_hooks.LoadScene = [this](std::string_view) { in_game_ = true; };
    net_hooks.ObjectExists = [this](std::string_view) { return in_game_; };
    SignUp();
  }
  ~Playing() override {
    ForgetLogin();
    engine::on_message_step = {};
    engine::SetWallClock({});
    net_hooks = hooks_before_;
  }

  double now() const { return 1'700'000'000 + engine::Now(); }

  // Frames of the game, until something holds or two seconds of its time are over.
  bool Until(const std::function<bool()>& holds) {
    for (int i = 0; i < 120 && !holds(); ++i) Frame();
    return holds();
  }
  // Until all that was asked for has been answered.
  void Settle() {
    for (int i = 0; i < 20; ++i) Frame();
  }

  // As after a lost connection.
  void LogInAgain() {
    client.enable_login = false;
    client.BeginConnectServer();
    ASSERT_TRUE(Until([this] { return client.enable_login; }));
    TTY_CLIENT_LPGAMEPLAY_LOGIN_T login{.szAccount3 = "ada"};
    DataConvert::SetArray(login.nPassLen8, login.szPass9, std::string("secret"));
    Send(login);
    Settle();
  }

  // Something that the server did not say.
  template <class Record, class... Row>
  void Hear(uint32_t number, const Record& record, const std::vector<Row>&... rows) {
    Bytes message{6};
    const auto add = [&](const Bytes& more) {
      message.insert(message.end(), more.begin(), more.end());
    };
    add(DataConvert::StructToByte(number));
    add(DataConvert::StructToByte(record));
    (add(DataConvert::StructArrayToByte(rows)), ...);
    GameLogicMsg::DealCmdIn(message);
  }

  server::LocalServer server{"", 0, [this] { return now(); }};
  TcpMsger& client = TcpMsger::instance();

 private:
  DataFolderForTest folder_;
  void Frame() {
    hands::Frames();
    usleep(100);  // the messages travel in real time
  }
  void SignUp() {
    server::Player& player = server.game().Get<server::Player>();
    player.level = 24;
    player.exp = 21000;
    client.BeginConnectServer();
    ASSERT_TRUE(Until([this] { return client.enable_login; }));
    Send(TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T{.szAccountName3 = "ada", .szPass5 = "secret"});
    Send(TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T{.szName3 = "Marshal Ada", .nHeadID4 = 1});
    ASSERT_TRUE(Until([this] { return in_game_; }));
  }

  const NetHooks hooks_before_ = net_hooks;
  bool in_game_ = false;
};
