// The game from its first picture on: the real client against the local servers, step by step, in a
// data folder of its own. Its log is the test's to read; else an Onlooker watches.
#pragma once
#include <gmock/gmock.h>
#include <unistd.h>

#include "app/own_servers.h"
#include "config/tips.h"
#include "config/update/updater.h"
#include "engine/platform/clock.h"
#include "engine/platform/log.h"
#include "engine/platform/settings.h"
#include "login/login_manager.h"
#include "login/selected_server.h"
#include "net/logic_deal.h"
#include "net/tcp_msger.h"
#include "player/player_record.h"
#include "server/local_server.h"
#include "server/net/update_server.h"
#include "server/world/player.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/loading_manager.h"
#include "support/data_folder.h"
#include "support/hands.h"
#include "support/onlooker.h"
#include "support/samples.h"
#include "support/whole_game.h"

inline std::string Tip(int32_t tip) { return PelmCmn::GetWarnErrTipFromMB(tip); }

class AtLogin : public ::testing::Test {
 protected:
  AtLogin() {
    LoadWholeGame();
    engine::SetLog([this](std::string_view line) { log += std::string(line) + "\n"; });
    engine::SetWallClock([] { return Now(); });
    LogicDeal::intercept = [](Body message) {
      TakeSample(message, /*made_up=*/false);
      return message;
    };
    SceneManager::CheckEvent();  // he has seen the events today, so their list stays shut
    StartServer();
    TcpMsger::instance().dial = [this](auto&, uint16_t port) {
      return game ? game->Connect(port) : DialTcp("127.0.0.1", 1);
    };
    MBAutoUpdate::server = tables->address();
  }
  ~AtLogin() override {
    Leave();
    engine::SetWallClock({});
    LogicDeal::intercept = {};
  }

  void TearDown() override {
    hands::Pass(.5);
    onlooker.Look();
  }

  static double Now() { return 1'700'000'000 + engine::Now(); }

  void StartServer() {
    game = std::make_unique<server::LocalServer>(engine::DataFolder(), Now);
    if (!tables) tables = std::make_unique<server::UpdateServer>("resources/MB/Update");
  }

  // As if the program was started: only the data folder remembers anything.
  void Open() {
    Leave();
    engine::settings::Reload();
    if (game) RememberPlayer(*game);
    engine::ReplaceScene("login");
  }
  void OpenAndLoad() {
    Open();
    WaitForTables();
  }
  // They are written in real time.
  void WaitForTables() {
    for (int i = 0; i < 20'000 && !LoginManager::alreadyLoadMB && !Shown("PopWindow/PopWarnWin");
         ++i) {
      Frame();
      usleep(1000);
    }
    hands::Frames(2);
  }
  static void Leave() { ForgetLogin(); }

  // Frames of the game, until something holds or ten seconds of its time are over.
  bool Until(const std::function<bool()>& holds) {
    for (int i = 0; i < 600 && !holds(); ++i) Frame();
    return holds();
  }
  static bool Shown(const std::string& name) {
    const Object* object = engine::Find(name);
    return object && object->Visible();
  }
  bool UntilShown(const std::string& name) {
    return Until([&] { return Shown(name); });
  }
  void Frame() {
    if (game) {
      game->Step();
      ShowTrouble(*game);
    }
    hands::Frames();
    FinishSamples();
    usleep(100);  // the messages travel in real time
  }

  bool InGame() {
    return UntilShown("SceneManager") && Until([] { return !LoadingManager::instance().shown(); });
  }
  std::string Warning() {
    return UntilShown("PopWindow/PopWarnWin") ? hands::TextOf("pop_text", "PopWindow/PopWarnWin")
                                              : "";
  }
  void CloseWarning() {
    hands::Tap("Button", "PopWindow/PopWarnWin");
    hands::Pass(.5);
  }

  // A new player with a device account, up to the main scene.
  void FoundCity() {
    hands::Tap("term_check_box");
    hands::Tap("inner_startbtn");
    ASSERT_TRUE(UntilShown("create_char_panel")) << log;
    hands::Pass(.5);
    hands::Tap("found_btn");
    ASSERT_TRUE(InGame()) << log;
  }

  // Where a new player begins.
  server::Game& NorthGate() { return game->game(server::World::kNorthGate); }
  server::ConnectionServer& NorthGateDoor() { return game->connection(server::World::kNorthGate); }

  DataFolderForTest folder;
  std::string log;
  Onlooker onlooker;
  std::unique_ptr<server::LocalServer> game;
  std::unique_ptr<server::UpdateServer> tables;
};
