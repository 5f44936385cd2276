// What the client requests at login, and what it forgets at logout.
#include <gmock/gmock.h>

#include <set>

#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "city/windows/building_window.h"
#include "items/workshop/workshop_manager.h"
#include "login/settings/setting_win.h"
#include "modes/expedition/bt_battle_win.h"
#include "modes/expedition/bt_manager.h"
#include "player/player_info_manager.h"
#include "server/world/bag.h"
#include "server/world/player.h"
#include "shell/format/shown_time.h"
#include "support/beliefs.h"
#include "support/playing.h"
#include "support/reading.h"

namespace {

using testing::Contains;

using Numbers = std::vector<uint32_t>;

class Login : public Playing {
 protected:
  // Once all replies that the login waits for are there, the client requests the chats.
  bool LoginIsOver() const { return std::ranges::count(SentNumbers(), 11006) != 0; }

  // Checks the requests from the first one numbered `from` on. What comes after `steps` is caused
  // by the replies.
  void ExpectToBeginWith(std::initializer_list<Numbers> steps, uint32_t from) {
    Numbers expected, asked = SentNumbers();
    for (const Numbers& step : steps) expected.insert(expected.end(), step.begin(), step.end());
    asked.erase(asked.begin(), std::ranges::find(asked, from));
    asked.resize(expected.size());
    EXPECT_THAT(asked, testing::ElementsAreArray(expected));
  }
};

const Numbers kCity = {2003, 2004, 1017}, kArmy = {3003, 3004, 3100, 2006},
              kMarches = {12001, 12002, 12003, 13107, 13109, 34502, 34501}, kItems = {5001, 6003},
              kResearch = {9001, 9002}, kSkills = {16001}, kWarships = {34801, 34802},
              kWorkshop = {5005, 6008, 25101}, kQuests = {7001, 7100, 7300},
              kMail = {1001, 4003, 4003}, kBookmarks = {8003}, kCampaign = {14001, 14004},
              kFriends = {8102, 8200, 8300}, kGuild = {10039, 10027, 10034, 10037, 10003},
              kExpedition = {14310}, kCaves = {34401}, kChat = {11006, 11005}, kPlayer = {1006},
              kWorn = {6004}, kStatuses = {15001, 15004};

TEST_F(Login, AsksForAllItNeedsInItsOrder) {
  EnterGame();
  ExpectToBeginWith(
      {kPlayer, kWorn, kStatuses, kCity, kArmy, kMarches, kItems, kResearch, kSkills, kWarships,
       kWorkshop, kQuests, kMail, kBookmarks, kCampaign, kFriends, kGuild, kExpedition, kCaves},
      1006);
}

TEST_F(Login, EndsWithTheLastOfItsRepliesWhicheverThatIs) {
  const std::set<uint32_t> awaited = {2003, 2004, 8003, 5001,  6003, 12001, 12002, 12003,
                                      4003, 1006, 6004, 15001, 7900, 16001, 3003,  3004,
                                      2006, 9001, 9002, 14001, 5005, 8102};
  const auto tick_off = net_hooks.ReplyArrived;
  for (const uint32_t late : awaited) {
    SCOPED_TRACE(late);
    std::set<uint32_t> missing = awaited;
    net_hooks.ReplyArrived = [&](uint32_t number) {
      if (number != late || missing.empty()) tick_off(number);
      if (missing.erase(number) == 0 || !missing.empty()) return;
      EXPECT_FALSE(LoginIsOver());
      tick_off(late);
      EXPECT_TRUE(LoginIsOver());
    };
    sent.clear();
    EnterGame();
    net_hooks.ReplyArrived = tick_off;
    ASSERT_THAT(missing, testing::IsEmpty()) << "these never came";
  }
}

TEST_F(Login, BringsThePlayersTimeZone) {
  const TimeZone there("JST-9");
  EnterGame();
  EXPECT_EQ(DataConvert::TimeOffset, 9 * 3600);
  const TimeZone in_summer("JDT-10");
  Skip(24 * 3600);
  hands::Pass(2);
  Settle();
  EXPECT_EQ(DataConvert::TimeOffset, 10 * 3600);
}

TEST_F(Login, TakesItsLastStepsOnceTheRepliesAreThere) {
  sees_daily_events = true;
  server::Player& player = server.game().Get<server::Player>();
  player.owned.iron = 1'000'000'000;
  player.guide_quests_done = false;
  EnterGame();
  ExpectToBeginWith({kChat, {7450, 22001, 19001, 24101, 26103}}, 11006);
  EXPECT_EQ(PlayerInfoManager::instance().IronLabel->look.color, engine::NamedColor("red"));
  EXPECT_TRUE(engine::Root().FindChild("TiledPanel")) << "the world map is loaded ahead";
}

TEST_F(Login, AsksAgainAfterALostConnection) {
  server.game().Get<server::Player>().guide_quests_done = false;
  EnterGame();
  BTManager::instance().bt_status = {.nInstanceID2 = 7, .nInstanceStatus9 = TeamStatus::kReady};
  OpenWindow<BTBattleWin>();
  Settle();
  sent.clear();
  LogInAgain();
  ExpectToBeginWith({kPlayer,       kExpedition, kCity,
                     kMarches,      kWorkshop,   kItems,
                     kSkills,       kQuests,     kMail,
                     kArmy,         kResearch,   kWarships,
                     kCampaign,     kFriends,    {14311, 14312},
                     kChat,         kBookmarks,  {1004, 7001, 7100, 7450},
                     kWorn,         kStatuses,   {10034, 10037, 10003, 10039},
                     {19001, 26103}},
                    1006);
}

TEST_F(Login, ShowsNoWorkThatEndedWhileTheConnectionWasLost) {
  server::Player& player = server.game().Get<server::Player>();
  player.owned = {1'000'000, 1'000'000, 1'000'000, 1'000'000, 1000};
  server.game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, 100}, {53001, 10}};
  EnterGame();
  BuildingManager& city = BuildingManager::instance();
  const BuildingStateInfo& mint = city.Mint_Map.begin()->second->state;
  const struct {
    const BuildingStateInfo& building;
    std::function<void()> begin;
    const char* page;  // a method of the window that turns to its list of orders
  } cases[] = {{mint, [&] { city.ReqBuild(mint.ExcelID, mint.AutoID); }, nullptr},
               {city.BarrackObj1->state,
                [] { SoldierManager::instance().TrainSoldier(1, 4, 1, 20); }, "ShowTrainingPanel"},
               {city.MechPlant->state, [] { MechManager::instance().TrainMech(4, 100, 1); },
                "ShowTrainingPanel"},
               {city.WorkShopObj->state, [] { WorkshopManager::instance().ReqMakeProps(1001, 1); },
                "ShowMakingPanel"}};
  for (const auto& [building, begin, page] : cases) {
    const char* const window = BuildingWindowPath(building.ExcelID);
    SCOPED_TRACE(window);
    begin();
    Settle();
    OpenBuildingWindow(building);
    if (page) engine::SendMessage(window, page);
    Settle();
    EXPECT_THAT(hands::Words(hands::The(window)), testing::HasSubstr("Stop"));
    GoOffline();
    Skip(24 * 60 * 60);
    LogInAgain();
    EXPECT_THAT(hands::Words(hands::The(window)), testing::Not(testing::HasSubstr("Stop")));
    engine::SendMessage(window, "DismissPanel");
  }
}

TEST_F(Login, IsForgottenWithAllThatItBrought) {
  const Beliefs at_the_start = WhatTheClientBelieves();
  EnterGame();
  ASSERT_NE(WhatTheClientBelieves(), at_the_start);
  SettingWin::OpenHelp(SettingWin::OpenHelpArena);
  ForgetLogin();
  EXPECT_TRUE(engine::Canvas().children().empty());
  EXPECT_EQ(WhatTheClientBelieves(), at_the_start);
  EXPECT_EQ(BuildingManager::CastleLevel, 0u);
  EXPECT_EQ(CommonData::player_online_info.AccountPass, "");
  EXPECT_FALSE(SettingWin::OpenHelpArena);
  EXPECT_FALSE(client.InSession());
}

TEST_F(Login, ANewLevelSendsTheArmysShadowAgain) {
  EnterGame();
  sent.clear();
  server::GrantExp(server.game(), 100'000);
  PlayerInfoManager::instance().GetPlayerSmpInfo();
  Settle();
  EXPECT_THAT(SentNumbers(), Contains(GAMECMD_UPLOAD_SHADOW));
}

}  // namespace
