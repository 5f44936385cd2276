// The championship and the grail war, fought on the map.
#include "config/tables/tables.h"
#include "game/events/at_event.h"
#include "items/items_manager.h"
#include "protocol/championship.h"
#include "replay/battle_log_win.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::StartsWith;

class EventWars : public AtEvent {
 protected:
  static constexpr const char* kCity = "HolyGrailWar/HolyCityWin";
  uint32_t Own(uint32_t event) { return server::ScoreOf(game(), event, server::kPlayerId); }
  int32_t Looted(uint32_t loot_type) {
    const CombatData report = LastReport();
    for (const LootUnit& unit : *report.LootArray) {
      if (unit.nType1 == loot_type) return unit.nNum3;
    }
    return 0;
  }
  bool CityStands() {
    return server::TileAt(game(), {205, 185}).stands == server::Stands::kHolyCity;
  }
};

TEST_F(EventWars, BeatenSoldiersEarnPointsAndASiegeCostsSome) {
  Stranger().army = {{0, 0, 1, 3, 10}};
  EnterGame();
  marches().StartPvpMarch(combat_pvp_mode_loot, 205, 188, {{0, 0, 1, 3, 300}});
  Settle();
  Walk();
  EXPECT_EQ(Own(kChampionship), 40u);
  EXPECT_EQ(Looted(9), 40);
  BattleLogWin& report = BattleLogWin::OpenWindow();
  report.InitialByMail(LastMail(), false);
  EXPECT_THAT(Words(report.loot->object()), HasSubstr("+40"));
  BeOccupied();
  EXPECT_EQ(Own(kChampionship), 35u);
}

TEST_F(EventWars, ContestsAndTheGamesOwnArmiesEarnNothing) {
  using namespace server;
  const Side own = PlayerSide(game(), Horde(), Losses::kNone);
  Fight(game(), 400, own, RulerSide(game(), Stranger().id, Losses::kNone));
  Fight(game(), combat_type_victor_path, own, {.army = ToCombatUnits(Few())});
  Fight(game(), combat_type_pvp, own, RulerSide(game(), Mate().id, Losses::kAway));
  EXPECT_EQ(Own(kChampionship), 0u);
}

TEST_F(EventWars, TheChampionshipExplainsItself) {
  EnterGame();
  OpenEvent("Championship");
  EXPECT_THAT(TextOf("score_desc"), testing::HasSubstr("you lose 5 points"));
  EXPECT_EQ(Rows("score_grid").back(), "+15");
  RowOfEvent(CommonMB::tables.ServerEventInfo_List, kChampionship).EventNum = 0;
  Tap("reward_tab");
  Tap("detail_tab");
  EXPECT_THAT(TextOf("score_desc"), testing::HasSubstr("you lose 10 points"));

  Tap("help_btn", "Champion/ChampionWin");
  EXPECT_THAT(TextOf("intro_text"), StartsWith("The championship is a contest"));
  Tap("Button", "Event/EventIntroWin");
  hands::Tap("help_btn", "Champion/ChampionWin");  // this time the text closes while opening
  const Ref<Object> pop_up = engine::Find("Event/EventIntroWin");
  ASSERT_TRUE(pop_up);
  pop_up->Call("DismissPanel");
  hands::Pass(.5);
  EXPECT_FALSE(pop_up);
}

TEST_F(EventWars, AHolyCityIsWornDownTakenAndRisesAgain) {
  game().Get<server::Army>() = {.troops = {{1, 5, 3000}, {1, 2, 300}}};
  OpenMap();
  marches().StartHolyCityMarch(205, 185, {{0, 0, 1, 2, 300}});
  Settle();
  Walk();
  EXPECT_EQ(Said(), PelmCmn::GetWarnErrTipFromMB(MB_TEXT::MARCH_LOSE_RETURN_CITY));
  EXPECT_EQ(Own(kGrailWar), 0u);

  RestartAfter(600);
  const uint32_t medals = ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2;
  GoTo(205, 185);
  sent.clear();
  Tap(Slot(205, 185).object());
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_CUP_WAR_GET_CITY, 205, 185})));
  EXPECT_EQ(TextOf("city_label"), "Tide Temple");
  EXPECT_EQ(TextOf("pos_label", kCity), "205,185");
  EXPECT_THAT(Rows("reward_obj", kCity), ElementsAre("10", "10", "20K"));
  EXPECT_LT(hands::The("force_slider").Get<ProgressBar>()->value(), 1);
  Tap("attack_btn", kCity);
  SendStrongest();
  EXPECT_FALSE(engine::Find(kCity));
  Walk();
  EXPECT_EQ(Own(kGrailWar), 10u);
  EXPECT_EQ(Looted(10), 10);
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2, medals + 10);
  EXPECT_EQ(Seen(205, 185), "");

  ComeBackAfter(600);
  OpenEvent("Grail war");
  EXPECT_EQ(TextOf("own_score_label"), "10");
  EXPECT_EQ(Rows("city_grid").size(), 3u);
  GoTo(189, 196);
  Tap(Slot(189, 196).object());
  Skip(3000);
  EXPECT_EQ(TextOf("city_label"), "Ember Temple") << "another city's rise has closed its window";
  ComeBackAfter(1);
  OpenEvent("Grail war");
  EXPECT_THAT(Rows("city_grid").at(0), StartsWith("Tide Temple [205,185]|"));
  EXPECT_EQ(hands::The("force_slider", "city_grid").Get<ProgressBar>()->value(), 1);
}

TEST_F(EventWars, NoHolyCityStandsBetweenTwoWars) {
  ComeAMinuteBeforeEndOf(kGrailWar);
  GoTo(205, 185);
  Skip(60);
  EXPECT_FALSE(CityStands());
  Tap(Slot(205, 185).object());  // the map still shows the city
  EXPECT_FALSE(engine::Find(kCity));
  EXPECT_EQ(Seen(205, 185), "");
  ComeBackAfter(1);
  OpenEvent("Grail war");
  EXPECT_EQ(TextOf("no_city_label"), "There are no holy cities right now.");
  GoTo(205, 185);
  Skip(ToNextRoundOf(kGrailWar));
  EXPECT_TRUE(CityStands());
  EXPECT_NE(Seen(205, 185), "") << "the map doesn't show it";
}

TEST_F(EventWars, AnOpenWindowFollowsTheScore) {
  EnterGame();
  OpenEvent("Championship");
  Score(kChampionship, 120);
  Settle();
  EXPECT_EQ(TextOf("own_score_label"), "120");
}

TEST_F(EventWars, ScoutsCountTheGrailsWhileTheWarLasts) {
  const uint64_t greta = RulerAt(201, 186).id;
  const auto scouted = [&] {
    TapTile(201, 186);
    Tap("detect_btn");
    Tap("Button1");
    return Words(*hands::The("Battle/DetectResultWin").FindChild("champion_point"));
  };
  server::AddScore(game(), kGrailWar, greta, -900000);
  server::AddScore(game(), kGrailWar, greta, 2500);
  OpenMap();
  EXPECT_EQ(scouted(), "Grails|2.5K");
  RestartAfter(server::EventSecondsLeft(game(), kGrailWar) + 1);
  EXPECT_EQ(scouted(), "");
}

TEST_F(EventWars, CitiesAreReadAsTheyAreSent) {
  EnterGame();
  OpenEvent("Grail war");
  const std::string longest(33, 'W');
  Hear(Wire(GAMECMD_CUP_WAR_GET_CITY_LIST)
           .U32({0, 11, 2})
           .Name(longest, 33)
           .U32({1, 2, 2, 1500, 3000})
           .Name("Unknown", 33)
           .U32({3, 4, 99, 0, 0}));
  Settle();
  EXPECT_THAT(Rows("city_grid"), ElementsAre(longest + " [1,2]|1.5K/3K|25", "Unknown [3,4]|0/0|0"));
  EXPECT_EQ(hands::The("city_grid").children()[1]->Child<ProgressBar>("force_slider")->value(), 1);
  Hear(Wire(GAMECMD_CUP_WAR_GET_STATUS).U32({0, 0, 0}));
  Settle();
  EXPECT_EQ(TextOf("event_end_desc"), "This event is over.");
  EXPECT_EQ(Rows("city_grid").size(), 2u) << "the server says which cities stand";
  Tap("next_btn", "city_pager");
  EXPECT_EQ(sent.back(), Asked({GAMECMD_CUP_WAR_GET_CITY_LIST, 1, 10}));
  EXPECT_EQ(TextOf("page_label", "city_pager"), "1/1");
  EXPECT_EQ(Rows("city_grid").size(), 4u) << "a page that is gone is answered with the last one";

  for (const uint32_t row : {0, 7}) {  // fills the window twice; there is no row 7
    Hear(Wire(GAMECMD_CUP_WAR_GET_CITY)
             .U32({0})
             .Name("Shrine", 33)
             .U32({5, 6, 1, 50, 100, 1})
             .U32({row, 1, 2, 2, 0, 0, 17}));
    Settle();
    EXPECT_EQ(TextOf("force_label", kCity), "50/100");
    EXPECT_EQ(Rows("reward_obj", kCity).size(), 3u);
    EXPECT_EQ(Words(hands::The("Pos1", kCity)).find("17/240") != std::string::npos, row == 0);
  }
}

}  // namespace
