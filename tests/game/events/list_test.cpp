// The list of events, and the events that only have something to read.
#include "config/tables/tables.h"
#include "engine/platform/clock.h"
#include "game/events/at_event.h"
#include "items/items_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/championship.h"
#include "quests/events/event_manager.h"
#include "server/features/modes/campaign.h"
#include "server/world/deeds.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

class EventList : public AtEvent {
 protected:
  using Statuses = std::vector<std::array<uint32_t, 3>>;  // event, status, seconds
  void HearStatuses(const Statuses& statuses) {
    Wire list = Wire(GAMECMD_ACTIVITY_GET_STATUS).U32({0, std::ssize(statuses)});
    for (const auto& [event, status, left] : statuses) list.U32({event, status, left});
    Hear(list);
  }
  static Texts Titles() {
    Texts titles = Rows("event_grid");
    for (std::string& title : titles) title.resize(title.find('|'));
    return titles;
  }
  void OpenList() {
    EnterGame();
    sent.clear();
    Tap("events_plate");
  }
};

TEST_F(EventList, ShowsEveryKindWithItsBannerAndLeadsToItsWindow) {
  OpenList();
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_ACTIVITY_GET_STATUS})));
  EXPECT_THAT(Titles(), ElementsAre("First purchase", "Call the dragon", "Dragon hunt",
                                    "Crystal caves", "Builders' race", "Grail war", "Harvest feast",
                                    "First to the stars", "Arena week", "Championship"));
  EXPECT_EQ(Rows("event_grid")[0], "First purchase|Once per player");
  EXPECT_THAT(Rows("event_grid")[4], StartsWith("Builders' race|Under way|Ends in|2d"));
  std::set<std::string> banners;
  for (const auto& row : hands::The("event_grid").children())
    banners.insert(row->Child<Sprite>("event_bg")->art());
  EXPECT_EQ(banners.size(), 10u);

  for (const auto& [title, window, requests] :
       std::vector<std::tuple<std::string, std::string, std::vector<Bytes>>>{
           {"Championship", "Champion/ChampionWin", {Asked({GAMECMD_CHAMPIONSHIP_GET_STATUS})}},
           {"Arena week", "Arena/ArenaEventWin", {Asked({GAMECMD_ACTIVITY_ARENA_GET_STATUS})}},
           {"Grail war",
            "HolyGrailWar/HolyGrailWarWin",
            {Asked({GAMECMD_CUP_WAR_GET_STATUS}), Asked({GAMECMD_CUP_WAR_GET_CITY_LIST, 0, 10})}},
           {"Builders' race",
            "VevuruZovivi/VevuruZoviviWin",
            {Asked({GAMECMD_ACTIVITY_DEVELOP_GET_STATUS})}},
           {"First to the stars", "Event/AchievementWin", {}},
           {"Harvest feast", "Event/UniversalEventWin", {}}}) {
    OpenEvent(title);
    EXPECT_EQ(sent, requests) << title;
    Tap("close", window);
  }
}

TEST_F(EventList, IsFilteredAndSortedByTheStatuses) {
  player().diamonds_bought = 10000;
  OpenList();
  const auto tables_before = CommonMB::tables.EventInfo_List;
  for (const auto& [statuses, titles] : std::vector<std::pair<Statuses, Texts>>{
           {{{6, 2, 86400}, {8, 2, 86500}, {20, 2, 86500}}, {"Championship"}},
           {{{6, 3, 172800}, {8, 3, 172900}, {20, 3, 999999}, {21, 3, 0}, {13, 3, 5}},
            {"First to the stars", "Championship"}},
           {{{15, 1, 0}, {14, 2, 50}, {6, 1, 50}, {8, 1, 9}, {777, 1, 5}},
            {"Arena week", "Championship", "Dragon hunt", "Call the dragon"}},
           {{}, {}}}) {
    HearStatuses(statuses);
    Settle();
    EXPECT_EQ(Titles(), titles);
  }
  EXPECT_EQ(TextOf("empty_label", "Event/EventWin"), "No events are on right now.");
  EXPECT_TRUE(std::ranges::equal(CommonMB::tables.EventInfo_List, tables_before, {}, &EventInfo::ID,
                                 &EventInfo::ID));

  CommonData::player_online_info.TotalDiamond = 9999;
  RowOfEvent(CommonMB::tables.EventInfo_List, 8).IsOpen = 0;
  HearStatuses({{6, 1, 50}, {8, 1, 50}});
  EXPECT_THAT(Titles(), ElementsAre("Purchase rewards", "Championship"));
}

TEST_F(EventList, AsksAgainWhenACountdownRunsOut) {
  player().diamonds_bought = 10000;
  OpenList();
  for (const auto& [status, words, seconds] : std::vector<std::tuple<uint32_t, std::string, int>>{
           {1, "Championship|Under way|Ends in|4s", 5},
           {2, "Championship|Closed|Starts in 8s", 9}}) {
    hands::Pass(engine::ToNextSecond());
    sent.clear();
    HearStatuses({{6, status, 3}, {20, 2, 1}});
    EXPECT_THAT(Rows("event_grid"),
                testing::UnorderedElementsAre(words, "First to the stars|Closed"));
    hands::Pass(seconds - .3);
    EXPECT_THAT(sent, IsEmpty());
    hands::Pass(.5);
    Settle();
    EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_ACTIVITY_GET_STATUS})));
  }
  sent.clear();
  HearStatuses({{6, 1, 3}, {8, 1, 3}, {9, 1, 3}});
  hands::Pass(5.2);
  EXPECT_THAT(sent, testing::SizeIs(3)) << "each asks when its own time is up";
}

TEST_F(EventList, KeepsWhatItHadAfterARefusedOrShortReply) {
  OpenList();
  Hear(Wire(GAMECMD_ACTIVITY_GET_STATUS).U32({-1, 0}));
  EXPECT_THROW(Hear(Wire(GAMECMD_ACTIVITY_GET_STATUS).U32({0, 2, 6, 1, 50})), std::runtime_error);
  EXPECT_EQ(Titles().size(), 10u);
  EXPECT_EQ(EventManager::instance().GetEventStatus(8).nStatus2, 1u);
}

TEST_F(EventList, OpensByItselfOnceADay) {
  sees_daily_events = true;
  EnterGame();
  EXPECT_EQ(Titles().size(), 10u);
  ComeBackAfter(60);
  EXPECT_FALSE(engine::Find("Event/EventWin"));

  player().diamonds_bought = 10000;  // with no purchase reward left, the statuses decide
  sent.clear();
  RestartAfter(24 * 3600);
  EXPECT_EQ(Titles().size(), 9u);
  EXPECT_EQ(std::ranges::count(SentNumbers(), GAMECMD_ACTIVITY_GET_STATUS), 1);
  Tap("close", "Event/EventWin");
  HearStatuses({{6, 1, 0}, {777, 1, 50}});
  EXPECT_FALSE(engine::Find("Event/EventWin"));
}

TEST_F(EventList, ATimedRowWithoutAStatusShowsOnlyItsTitle) {
  RowOfEvent(CommonMB::tables.EventInfo_List, 0).TimeLimit = 1;
  OpenList();
  EXPECT_EQ(Rows("event_grid")[0], "First purchase");
}

TEST_F(EventList, ABannerThatTheGameLacksIsAPlainRow) {
  RowOfEvent(CommonMB::tables.EventInfo_List, 0).BgName = "banner_of_next_year";
  OpenList();
  EXPECT_EQ(hands::ArtOf("event_bg", "event_grid"), "row");
}

TEST_F(EventList, CavesThatDoNotRunSaySo) {
  OpenList();
  HearStatuses({{13, 2, 500}});
  Settle();
  OpenEvent("Crystal caves");
  EXPECT_EQ(Said(), "This event is not open right now.");
}

TEST_F(EventList, TheStarsPrizeIsWonOnceAndItsWinnersAreNamed) {
  EnterGame();
  OpenEvent("First to the stars");
  EXPECT_EQ(TextOf("reward_gem_label"), "+500");
  EXPECT_THAT(Rows("reward_root"), ElementsAre("x50", "x1"));
  EXPECT_EQ(TextOf("winner_result_label"), "The race is still on.");

  server::ReportDeed(game(), {server::Deed::kWonStage});
  RestartAfter(server::EventSecondsLeft(game(), 20) + 1);
  game().Get<server::Campaign>().stars.assign(CommonMB::tables.VictorPathInfo_Map.size(), 3);
  server::ReportDeed(game(), {server::Deed::kWonStage});
  EXPECT_THAT(Awards("First to"), IsEmpty()) << "between two rounds";
  RestartAfter(ToNextRoundOf(20));
  server::ReportDeed(game(), {server::Deed::kWonStage});
  EXPECT_THAT(Awards("First to"), ElementsAre("First to the stars: 1*500*0,2*50*8000,2*1*3004"));

  RestartAfter(server::EventSecondsLeft(game(), 20) + 1);
  OpenEvent("First to the stars");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_ACTIVITY_GET_CHAMPION, 20})));
  EXPECT_THAT(TextOf("winner_result_label"), StartsWith("Marshal Ada,"));
  Hear(Wire(GAMECMD_ACTIVITY_GET_CHAMPION)
           .U32({0, 20, 2})
           .U64({1})
           .Name("A")
           .U32({9})
           .U64({2})
           .Name("B")
           .U32({9}));
  EXPECT_EQ(TextOf("winner_result_label"), "A,B");

  RestartAfter(ToNextRoundOf(20));
  Tap("events_plate");
  EXPECT_THAT(Titles(), Not(Contains("First to the stars"))) << "the player can't win it again";
}

TEST_F(EventList, TheFeastShowsItsGiftAndSendsItAtTheEnd) {
  EnterGame();
  for (const auto& [scheduled, own, shown] :
       std::vector<std::array<std::string, 3>>{{"1*1500*0,2*5,x*1*1,2*2*1002", "1*7*0", "x1500|x2"},
                                               {"", "1*7*0", "x7"},
                                               {"", "A surprise", "A surprise"}}) {
    RowOfEvent(CommonMB::tables.ServerEventInfo_List, 21).RewardStr = scheduled;
    RowOfEvent(CommonMB::tables.EventInfo_List, 21).EventReward = own;
    OpenEvent("Harvest feast");
    EXPECT_EQ(TextOf("reward_str") + Words(hands::The("reward_root")), shown);
    Tap("close", "Event/UniversalEventWin");
    Tap("close", "Event/EventWin");
  }
  RestartAfter(server::EventSecondsLeft(game(), 21) + 1);
  EXPECT_THAT(Awards("Harvest"), ElementsAre("Harvest feast: 1*100*0,2*5*8000,2*2*1002"));
}

TEST_F(EventList, PurchaseAwardsBringTheirItemsButNoDiamonds) {
  EnterGame();
  const auto medals = [] { return ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2; };
  const uint32_t before = medals(), diamonds = CommonData::player_online_info.Diamond;
  Hear(Wire(GAMECMD_FIRST_RECHARGE_AWARD).U32({70, 1, 8000, 3}));
  EXPECT_THAT(TextOf("pop_text"), HasSubstr("*70,"));
  Hear(Wire(GAMECMD_TOTAL_RECHARGE_AWARD).U32({500, 80, 1, 8000, 4}));
  EXPECT_THAT(TextOf("pop_text"), HasSubstr("*150,")) << "the first one is still being read";
  EXPECT_EQ(medals(), before + 7);
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds);
}

TEST_F(EventList, OneDayAWeekAllCitiesProduceMore) {
  EnterGame();
  const auto iron_in_a_minute = [&] {
    player().owned.iron = 0;
    Skip(60);
    return player().owned.iron;
  };
  RestartAfter(6 * 24 * 3600 - 600);
  const uint32_t usual = iron_in_a_minute();
  Skip(600);
  EXPECT_EQ(iron_in_a_minute(), usual * 3 / 2);
  const auto known = [&] { return KingdomStatusManager::instance().EventStatusMap[3].end > now(); };
  EXPECT_TRUE(known());
  ComeBackAfter(60);
  EXPECT_TRUE(known());
  RestartAfter(24 * 3600);
  EXPECT_EQ(iron_in_a_minute(), usual);
}

}  // namespace
