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
#include "protocol/army.h"
#include "protocol/assist.h"
#include "protocol/calendar.h"
#include "protocol/campaign.h"
#include "protocol/caves.h"
#include "protocol/chat.h"
#include "protocol/city.h"
#include "protocol/equipment.h"
#include "protocol/events.h"
#include "protocol/expedition.h"
#include "protocol/friends.h"
#include "protocol/guild.h"
#include "protocol/guild_hall.h"
#include "protocol/items.h"
#include "protocol/mail.h"
#include "protocol/march.h"
#include "protocol/player.h"
#include "protocol/quests.h"
#include "protocol/research.h"
#include "protocol/shipping.h"
#include "protocol/siege.h"
#include "protocol/skills.h"
#include "protocol/special_tech.h"
#include "protocol/store.h"
#include "protocol/workshop.h"
#include "protocol/world.h"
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
  bool LoginIsOver() const {
    return std::ranges::count(SentNumbers(), GAMECMD_GET_CHAT_GUILD) != 0;
  }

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

const Numbers
    kCity = {GAMECMD_GET_BUILDING_LIST, GAMECMD_GET_BUILDING_TE_LIST, GAMECMD_GET_SERVER_TIME},
    kArmy = {GAMECMD_GET_ARMY, GAMECMD_GET_TRAIN_ARMY_TE, GAMECMD_GET_HATCH_ARMY_QUEUE,
             GAMECMD_GET_WALL},
    kMarches = {GAMECMD_GET_ATTACK_MARCH_STATUS,        GAMECMD_GET_DEFEND_MARCH_STATUS,
                GAMECMD_GET_COLLECT_MARCH_STATUS,       GAMECMD_GET_SENT_ASSIST_DEFENDER,
                GAMECMD_GET_RECEIVED_ASSIST_DEFENDER,   GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY,
                GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS},
    kItems = {GAMECMD_GET_ITEM, GAMECMD_GET_EQUIPMENT},
    kResearch = {GAMECMD_GET_TECHNOLOGY, GAMECMD_GET_RESEARCH_TE}, kSkills = {GAMECMD_GET_SKILL},
    kWarships = {GAMECMD_GET_MAGIC, GAMECMD_GET_MAGIC_QUEUE},
    kWorkshop = {GAMECMD_GET_MAKE_ITEM_QUEUE, GAMECMD_GET_MAKE_EQUIPMENT_QUEUE,
                 GAMECMD_GET_MAKE_DIAMOND_QUEUE},
    kQuests = {GAMECMD_GET_CHAR_QUEST, GAMECMD_GET_BUILDING_QUEST, GAMECMD_GET_ONLINE_QUEST},
    kMail = {GAMECMD_GET_NOTIFICATION, GAMECMD_GET_MAIL, GAMECMD_GET_MAIL},
    kBookmarks = {GAMECMD_POSITION_MARK_GET_RECORD},
    kCampaign = {GAMECMD_GET_VICTOR_PATH_STATUS, GAMECMD_GET_VICTOR_PATH_TOTAL_STAR},
    kFriends = {GAMECMD_BLACK_LIST_GET, GAMECMD_GET_FRIEND_APPLY, GAMECMD_GET_WISH_TREE},
    kGuild = {GAMECMD_GET_IS_RECHARGE_GUILD_AWARD, GAMECMD_GET_GUILD_TECH,
              GAMECMD_IS_GUILD_MEMBER_IN_COMBAT, GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD,
              GAMECMD_GET_GUILD_JOIN_EVENT},
    kExpedition = {GAMECMD_GET_BURIED_TREASURE_STATUS}, kCaves = {GAMECMD_GLOBAL_MINE_GET_STATUS},
    kChat = {GAMECMD_GET_CHAT_GUILD, GAMECMD_GET_CHAT_WORLD}, kPlayer = {GAMECMD_GET_CHAR_ATB},
    kWorn = {GAMECMD_GET_CHAR_EQUIPMENT},
    kStatuses = {GAMECMD_GET_STATUS, GAMECMD_GET_SYSTEM_STATUS};

TEST_F(Login, AsksForAllItNeedsInItsOrder) {
  EnterGame();
  ExpectToBeginWith(
      {kPlayer, kWorn, kStatuses, kCity, kArmy, kMarches, kItems, kResearch, kSkills, kWarships,
       kWorkshop, kQuests, kMail, kBookmarks, kCampaign, kFriends, kGuild, kExpedition, kCaves},
      GAMECMD_GET_CHAR_ATB);
}

TEST_F(Login, EndsWithTheLastOfItsRepliesWhicheverThatIs) {
  const std::set<uint32_t> awaited = {GAMECMD_GET_BUILDING_LIST,
                                      GAMECMD_GET_BUILDING_TE_LIST,
                                      GAMECMD_POSITION_MARK_GET_RECORD,
                                      GAMECMD_GET_ITEM,
                                      GAMECMD_GET_EQUIPMENT,
                                      GAMECMD_GET_ATTACK_MARCH_STATUS,
                                      GAMECMD_GET_DEFEND_MARCH_STATUS,
                                      GAMECMD_GET_COLLECT_MARCH_STATUS,
                                      GAMECMD_GET_MAIL,
                                      GAMECMD_GET_CHAR_ATB,
                                      GAMECMD_GET_CHAR_EQUIPMENT,
                                      GAMECMD_GET_STATUS,
                                      GAMECMD_GET_FINISHED_QUEST_NUM,
                                      GAMECMD_GET_SKILL,
                                      GAMECMD_GET_ARMY,
                                      GAMECMD_GET_TRAIN_ARMY_TE,
                                      GAMECMD_GET_WALL,
                                      GAMECMD_GET_TECHNOLOGY,
                                      GAMECMD_GET_RESEARCH_TE,
                                      GAMECMD_GET_VICTOR_PATH_STATUS,
                                      GAMECMD_GET_MAKE_ITEM_QUEUE,
                                      GAMECMD_BLACK_LIST_GET};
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
  setenv("TZ", "JDT-10", 1);  // as a journey does, without telling the game
  Skip(3600);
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
  ExpectToBeginWith({kChat,
                     {GAMECMD_GET_NEXT_GUIDE_QUEST, GAMECMD_GET_TIMED_STORE, GAMECMD_UPLOAD_SHADOW,
                      GAMECMD_ACTIVITY_GET_STATUS, GAMECMD_ACTIVITY_DEVELOP_GET_STATUS}},
                    GAMECMD_GET_CHAT_GUILD);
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
  ExpectToBeginWith(
      {kPlayer,
       kExpedition,
       kCity,
       kMarches,
       kWorkshop,
       kItems,
       kSkills,
       kQuests,
       kMail,
       kArmy,
       kResearch,
       kWarships,
       kCampaign,
       kFriends,
       {GAMECMD_GET_BURIED_TREASURE_TEAM_DATA, GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS},
       kChat,
       kBookmarks,
       {GAMECMD_GET_KICK_CLIENT_ALL, GAMECMD_GET_CHAR_QUEST, GAMECMD_GET_BUILDING_QUEST,
        GAMECMD_GET_NEXT_GUIDE_QUEST},
       kWorn,
       kStatuses,
       {GAMECMD_IS_GUILD_MEMBER_IN_COMBAT, GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD,
        GAMECMD_GET_GUILD_JOIN_EVENT, GAMECMD_GET_IS_RECHARGE_GUILD_AWARD},
       {GAMECMD_UPLOAD_SHADOW, GAMECMD_ACTIVITY_DEVELOP_GET_STATUS}},
      GAMECMD_GET_CHAR_ATB);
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
