// The game from its first screen on: the real client against the local servers, step by step, in a
// data folder of its own. The client's log is kept in `log` for the test to read; an Onlooker
// watches everything else.
#pragma once
#include <gmock/gmock.h>
#include <unistd.h>

#include "app/own_servers.h"
#include "config/tips.h"
#include "config/update/updater.h"
#include "engine/platform/clock.h"
#include "engine/platform/credentials.h"
#include "engine/platform/log.h"
#include "engine/platform/settings.h"
#include "login/account/credential_store.h"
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
    SceneManager::CheckEvent();  // marks today's events as seen, so that their list stays closed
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

  // As if the program had just been started: only the data folder remembers anything.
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
  // The tables arrive in real time, not in the game's.
  void WaitForTables() {
    for (int i = 0; i < 20'000 && !LoginManager::alreadyLoadMB && !Shown("PopWindow/PopWarnWin");
         ++i) {
      Frame();
      usleep(1000);
    }
    hands::Frames(2);
  }
  static void Leave() { ForgetLogin(); }
  // The game is closed first, as it saves its own login in the background.
  static void ReplaceSavedLogin(const std::string& credential) {
    Leave();
    engine::SaveCredential(credential);
  }

  // Waits for what is done on a thread, in real time, while the game's time stands still. Returns
  // whether `holds` then.
  static bool Await(const std::function<bool()>& holds) {
    for (int i = 0; i < 600'000 && !holds(); ++i) usleep(100);
    return holds();
  }
  // Runs frames until `holds`, for ten seconds of game time at most. Returns whether it holds.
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
    Await(CredentialStore::Ready);
    if (game) {
      game->Step();
      ShowSaveProblem(*game);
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

  // Signs up a new player with a device account, and plays up to the main scene.
  void FoundCity() {
    hands::Tap("term_check_box");
    hands::Tap("inner_startbtn");
    ASSERT_TRUE(UntilShown("create_char_panel")) << log;
    hands::Pass(.5);
    hands::Tap("found_btn");
    ASSERT_TRUE(InGame()) << log;
  }

  // The world where a new player begins.
  server::Game& NorthGate() { return game->game(server::World::kNorthGate); }
  server::ConnectionServer& NorthGateDoor() { return game->connection(server::World::kNorthGate); }

  DataFolderForTest folder;
  std::string log;
  Onlooker onlooker;
  std::unique_ptr<server::LocalServer> game;
  std::unique_ptr<server::UpdateServer> tables;
};
