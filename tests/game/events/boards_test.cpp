// What all events with a score have in common: boards, rewards, the end of a round.
#include "city/building_manager.h"
#include "config/tables/tables.h"
#include "game/events/at_event.h"
#include "login/settings/setting_win.h"
#include "protocol/championship.h"
#include "protocol/dragon_summon.h"
#include "protocol/dragon_tamer.h"
#include "protocol/world.h"
#include "quests/events/event_manager.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "server/features/city/city.h"
#include "server/features/modes/arena.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"
#include "shell/windows/question.h"
#include "social/mail/announce_win.h"

namespace {

using testing::Contains;
using testing::EndsWith;
using testing::StartsWith;

struct BoardCase {
  const char *name, *title, *tab;
  uint32_t event, current, last;
  bool guilds = false, paged = true;
};

class EventBoards : public AtEvent, public testing::WithParamInterface<BoardCase> {};

TEST_P(EventBoards, ShowThisRoundAndThenTheLastOne) {
  const auto& [name, title, tab, event, current, last, guilds, paged] = GetParam();
  EnterGame();
  OpenEvent(title);
  sent.clear();
  Tap(tab);
  EXPECT_THAT(sent, ElementsAre(Asked({current, 0, 10})));
  EXPECT_EQ(TextOf("rank_desc"), "Current ranking");
  ASSERT_EQ(Rows("rank_grid").size(), 10u);
  EXPECT_THAT(Rows("rank_grid")[9], StartsWith("10|"));
  if (!guilds) {
    EXPECT_EQ(Words(hands::The("my_rank")), "00|Marshal Ada|IronDawn|0");
  }
  EXPECT_EQ(engine::Find("turn_page_obj") != nullptr, paged);
  if (paged) {
    Tap("next_btn", "turn_page_obj");
    EXPECT_EQ(sent.back(), Asked({current, 1, 10}));
    EXPECT_THAT(Rows("rank_grid")[0], StartsWith("11|"));
    EXPECT_THAT(TextOf("page_label", "turn_page_obj"), StartsWith("2/"));
  }

  Score(event, 900000);
  Tap("detail_tab");
  Tap(tab);
  const char* const first = guilds ? "01|IronDawn|" : "01|Marshal Ada|IronDawn|900000";
  EXPECT_THAT(Words(hands::The("my_rank")), StartsWith(first));
  EXPECT_EQ(Rows("rank_grid")[0], Words(hands::The("my_rank")));

  RestartAfter(server::EventSecondsLeft(game(), event) + 1);
  hands::Pass(2.5);
  PelmCmn::SendMessage(AnnounceWin::kPath, "DismissPanel");
  OpenEvent(title);
  EXPECT_EQ(TextOf("event_end_desc"), "This event is over.");
  EXPECT_FALSE(engine::Find("status_obj"));
  Tap(tab);
  EXPECT_EQ(sent.back(), Asked({last, 0, 10}));
  EXPECT_EQ(TextOf("rank_desc"), "Last ranking");
  EXPECT_THAT(Words(hands::The("my_rank")), StartsWith(first));
}

INSTANTIATE_TEST_SUITE_P(
    All, EventBoards,
    testing::Values(
        BoardCase{"Race", "Builders' race", "rank_tab", 12,
                  GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER,
                  GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST, false, false},
        BoardCase{"Arena", "Arena week", "rank_tab", 8, GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER,
                  GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST},
        BoardCase{"Champions", "Championship", "personal_tab", 6,
                  GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER, GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_LAST},
        BoardCase{"ChampionGuilds", "Championship", "alliance_tab", 6,
                  GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD, GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_LAST,
                  true},
        BoardCase{"Grails", "Grail war", "personal_tab", 9, GAMECMD_CUP_WAR_GET_RANK_PLAYER,
                  GAMECMD_CUP_WAR_GET_RANK_PLAYER_LAST},
        BoardCase{"GrailGuilds", "Grail war", "alliance_tab", 9, GAMECMD_CUP_WAR_GET_RANK_GUILD,
                  GAMECMD_CUP_WAR_GET_RANK_GUILD_LAST, true},
        BoardCase{"Hunt", "Dragon hunt", "rank_tab", 14, GAMECMD_WORLD_BOSS_GET_RANK_PLAYER,
                  GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST, false, false},
        BoardCase{"Summon", "Call the dragon", "personal_tab", 15,
                  GAMECMD_CALL_BOSS_GET_RANK_PLAYER, GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST},
        BoardCase{"SummonGuilds", "Call the dragon", "alliance_tab", 15,
                  GAMECMD_CALL_BOSS_GET_RANK_GUILD, GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST, true}),
    [](const auto& each) { return each.param.name; });

class EventRound : public AtEvent {
 protected:
  static Bytes Row(uint32_t rank, uint32_t id, const std::string& name) {
    return Wire().U32({rank}).U64({id}).U32({77}).Name(name).Name("Beside").bytes;
  }
};

TEST_F(EventRound, OnlyTheFirstRowCanBeTheOwnOne) {
  Score(kChampionship, 5);
  EnterGame();
  OpenEvent("Championship");
  Tap("personal_tab");
  Tap("next_btn", "turn_page_obj");
  const std::string longest(32, 'W');
  const Wire two = Wire(GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER).U32({0, 10, 2});
  Hear(Wire(two).Add(Row(123, 5, longest)).Add(Row(7, server::kPlayerId, "Ada")));
  Settle();
  const Texts rows{"123|" + longest + "|Beside|77", "07|Ada|Beside|77"};
  EXPECT_EQ(Rows("rank_grid"), rows);
  EXPECT_EQ(Words(hands::The("my_rank")), "00|Marshal Ada|IronDawn|5");
  EXPECT_EQ(TextOf("page_label", "turn_page_obj"), "1/1");

  Hear(Wire(GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER).U32({-1, 0, 0}));
  EXPECT_THROW(Hear(Wire(two).Add(Row(1, 5, "Cut short"))), std::runtime_error);
  // The guilds' board is a different one.
  Hear(Wire(GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD).U32({0, 0, 0}));
  EXPECT_EQ(Rows("rank_grid"), rows);

  Wire twelve = Wire(GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER).U32({0, 0xffffffff, 12});
  for (uint32_t rank = 1; rank <= 12; ++rank) twelve.Add(Row(rank, rank, "Many"));
  Hear(twelve);
  EXPECT_EQ(Rows("rank_grid").size(), 10u);

  Tap("alliance_tab");
  Hear(Wire(GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD).U32({0, 0, 0}));
  Settle();
  EXPECT_EQ(Words(hands::The("my_rank")), "00|IronDawn|0");
  EXPECT_EQ(TextOf("empty_label", "rank_obj"), "Nobody has scored yet.");
  CommonData::player_online_info.AllianceID = 0;
  Hear(Wire(GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD).U32({0, 0, 0}));
  EXPECT_FALSE(engine::Find("my_rank"));
}

TEST_F(EventRound, EndsWithTheRewardsAndBeginsAgain) {
  Score(kChampionship, 900000);
  EnterGame();
  OpenEvent("Championship");
  EXPECT_EQ(TextOf("own_score_label"), "900000");
  Tap("reward_tab");
  EXPECT_THAT(Rows("reward_grid", "personal_reward"),
              ElementsAre("001|+500|+50|+1", "2~5|+200|+30|+10", "6~20|+100|+15"));
  EXPECT_THAT(Rows("reward_grid", "alliance_reward"), Contains("001|+200|+30|+2"));

  ComeAMinuteBeforeEndOf(kChampionship);
  Skip(60);
  EXPECT_THAT(Awards("Champ"), ElementsAre(EndsWith(": 1*500*0,2*50*8000,2*1*3003"),
                                           EndsWith(": 1*200*0,2*30*8000,2*2*3005")));
  EXPECT_THAT(Awards("Grail"), IsEmpty()) << "the player took no part in that";
  hands::Pass(2.5);
  Settle();
  EXPECT_THAT(Words(hands::The(AnnounceWin::kPath)),
              testing::HasSubstr("Marshal Ada has won. The best guild is IronDawn."));
  Score(kChampionship, 7);
  EXPECT_EQ(server::ScoreOf(game(), kChampionship, server::kPlayerId), 900000u);

  RestartAfter(ToNextRoundOf(kChampionship));
  OpenEvent("Championship");
  EXPECT_EQ(TextOf("own_score_label"), "0");
  EXPECT_THAT(TextOf("left_time"), StartsWith("4d23h59m"));
}

TEST_F(EventRound, AnOpenWindowFollowsTheEndOfItsRoundAndTheNextOne) {
  for (const auto& [title, event] : std::vector<std::pair<std::string, uint32_t>>{
           {"Championship", kChampionship},
           {"Arena week", kArena},
           {"Grail war", kGrailWar},
           {"Builders' race", kRaceEvent},
           {"Dragon hunt", SERVER_EVENT_TYPE::DRAGON_TAMER}}) {
    ComeAMinuteBeforeEndOf(event);
    OpenEvent(title);
    for (const char* const words : {"This event is over.", ""}) {
      Skip(server::SecondsToTurn(game(), event) - 3);
      hands::Pass(1.5);  // a new day brings requests of its own
      sent.clear();
      Skip(3);
      EXPECT_EQ(TextOf("event_end_desc"), words) << title;
      std::vector<uint32_t> asked = SentNumbers();
      std::erase(asked, GAMECMD_BROWSE_WORLD);  // the map reloads when holy cities rise
      EXPECT_THAT(asked, testing::Each(GAMECMD_ACTIVITY_GET_STATUS)) << title;
    }
  }
}

TEST_F(EventRound, ListsKeepTheirPlaceUntilAnotherTabOrNewStatuses) {
  EnterGame();
  Tap("events_plate");
  const auto at_its_end = [this](const char* name, const std::function<void()>& then) {
    Scroll& list = *hands::The(name).Get<Scroll>();
    list.SetValue(1);
    Score(kRaceEvent, 1);
    Settle();
    EXPECT_EQ(list.value(), 1) << name;
    then();
    EXPECT_EQ(list.value(), 0) << name;
  };
  at_its_end("event_panel", [this] {
    EventManager::instance().GetEventStatusArray(false);
    Settle();
  });
  OpenEvent("Builders' race");
  Tap("rank_tab");
  at_its_end("reward_panel", [this] {
    Tap("detail_tab");
    Tap("rank_tab");
  });
}

TEST_F(EventRound, AmountsAreWrittenInTheStyleOfEachEvent) {
  EnterGame();
  for (auto& row : CommonMB::tables.UniversalPersonalRewardList)
    row.RewardStr = "1*1500*0,5,2*1500*8000";
  for (const auto& [title, tab, line] :
       std::vector<std::array<std::string, 3>>{{"Championship", "reward_tab", "2~5|+1500|+1500"},
                                               {"Arena week", "reward_tab", "2~5|+1500|+1.5K"},
                                               {"Builders' race", "rank_tab", "02|+1.5K|+1.5K"}}) {
    OpenEvent(title);
    Tap(tab);
    EXPECT_EQ(Rows("reward_grid").at(1), line);
    EXPECT_EQ(Rows("reward_obj", "line01").size(), 3u) << "what cannot be read leaves a gap";
    hands::The(tab).Above<Window>()->DismissPanel();
    Settle();
  }
}

TEST_F(EventRound, APlaceOnTheLadderEarnsPointsEveryHour) {
  server::ArenaLadder(game());
  auto& ladder = game().Get<server::Arena>().ladder;
  ladder.insert(ladder.begin() + 5, server::kPlayerId);
  EnterGame();
  Skip(2 * 3600 + 1);
  OpenEvent("Arena week");
  EXPECT_EQ(TextOf("own_score_label"), "80");
}

class EventsOnNorthGate : public AtEvent {
 protected:
  EventsOnNorthGate() : AtEvent(server::World::kNorthGate) {}
};

TEST_F(EventsOnNorthGate, ARulerWithoutAGuildIsPaidForTheirOwnRankOnly) {
  Score(kGrailWar, 900000);
  EnterGame();
  OpenEvent("Grail war");
  Tap("alliance_tab");
  EXPECT_FALSE(engine::Find("my_rank"));
  EXPECT_FALSE(Rows("rank_grid").empty());
  RestartAfter(server::EventSecondsLeft(game(), kGrailWar) + 1);
  EXPECT_THAT(Awards("Grail"), ElementsAre(StartsWith("Grail war: you took rank 1: 1*500*0")));
}

// ---- the race for development points

class DevelopmentRace : public AtEvent {
 protected:
  void EnterRich() {
    player().owned = {9000000, 9000000, 9000000, 9000000, 90000};
    game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, 9000},
                                       {ItemExcelID::DRAW_POINT, 10},
                                       {ItemExcelID::BLUE_PRINT, 900},
                                       {53001, 900}};
    game().Get<server::Army>().troops.push_back({4, 100, 6});
    game().Get<server::City>().buildings[9] = {BuildingSort::MECHPLANT, 5};
    EnterGame();
  }
  void OpenFirstMachine() {
    BuildingManager::instance().MechPlant->OpenBuildingInfoWin();
    for (const auto& tab : hands::The("tab_obj").children()) {
      if (tab->Below<Label>()->text() == "Machines") Tap(*tab);
    }
    Tap("item00");
  }
  // What the player's score has gained since the last call, as a window writes it.
  std::string Earned() {
    const uint32_t score = server::ScoreOf(game(), kRaceEvent, server::kPlayerId);
    EXPECT_GT(score, counted_);
    return FormatText("+{0}", score - std::exchange(counted_, score));
  }

 private:
  uint32_t counted_ = 0;
};

TEST_F(DevelopmentRace, WorkEarnsWhatItsWindowPromised) {
  player().owned = {9000000, 9000000, 9000000, 9000000, 90000};
  EnterGame();
  Tap("CastleObj");
  const std::string promised = TextOf("develop_point_label");
  Tap("button_1", "Building/CastleInfoWin");
  ASSERT_FALSE(BuildingManager::BuildingTeMap.empty());
  Skip(static_cast<double>(BuildingManager::BuildingTeMap.begin()->second.end) - now() + 1);
  const uint32_t score = server::ScoreOf(game(), kRaceEvent, server::kPlayerId);
  EXPECT_GT(score, 0u);
  EXPECT_EQ(promised, FormatText("+{0}", score));

  const auto points = [](uint32_t level) {
    return PelmCmn::GetSoldierInfoFromMb(1, level).DevelopPoint;
  };
  server::ReportDeed(game(), {server::Deed::kTrained, 1000, 1, 3, 2});
  EXPECT_EQ(server::ScoreOf(game(), kRaceEvent, server::kPlayerId),
            score + static_cast<uint32_t>(1000 * (points(3) - points(2))));
}

TEST_F(DevelopmentRace, ResearchAndShipsEarnWhatTheirWindowsPromised) {
  EnterRich();
  for (const auto& [tile, list, panel] :
       {std::tuple{"research_dock", "Technology/UniversityWin", "research_panel"},
        {"warships_dock", "Destroyer/DestroyerWin", "Destroyer/DestroyerWin"}}) {
    for (const bool at_once : {false, true}) {
      Tap("more_dock");
      Tap(tile);
      Tap("item00", list);
      const std::string promised = TextOf("develop_point_label");
      Tap(at_once ? "button_2" : "button_1", panel);
      if (at_once) Tap("Button1", PopConfirmWin::kPath);
      RestartAfter(3600);
      EXPECT_EQ(Earned(), promised) << tile << at_once;
    }
  }
}

TEST_F(DevelopmentRace, MachinesMadeAndUpgradedEarnWhatTheirWindowsPromised) {
  EnterRich();
  OpenFirstMachine();
  hands::The("field").Get<TextField>()->SetText("");
  hands::Type("field", "2");
  EXPECT_EQ(TextOf("develop_point_label"), "+24");
  Tap("train_btn");
  RestartAfter(3600);
  EXPECT_EQ(Earned(), "+24");

  OpenFirstMachine();
  Tap("upgrade_btn");
  hands::Type("field", "50", "Mech/UpgradeMechWin");
  // All 8 machines are upgraded, and each counts 18 points instead of 12.
  EXPECT_EQ(TextOf("develop_point_label", "Mech/UpgradeMechWin"), "+48");
  Tap("upgrade_btn", "Mech/UpgradeMechWin");
  RestartAfter(6 * 3600);
  EXPECT_EQ(Earned(), "+48");
}

TEST_F(DevelopmentRace, BothLotteriesEarnWhatTheirWindowPromised) {
  EnterRich();
  for (const std::string kind : {"free", "spend"}) {
    Tap("lottery_plate");
    Tap(kind + "_draw_tab");
    const std::string promised = TextOf(kind + "_develop_point_label");
    Tap("draw_btn");
    hands::Pass(2);
    Tap("item04", "Draw/DrawInfoWin");
    EXPECT_EQ(Earned(), promised);
    ComeBackAfter(1);
  }
}

TEST_F(DevelopmentRace, AnOpenWindowCountsWhatIsDoneMeanwhile) {
  EnterGame();
  OpenEvent("Builders' race");
  Tap("achieve_tab");
  EXPECT_EQ(TextOf("own_score_label"), "0");
  server::ReportDeed(game(), {server::Deed::kTrained, 1000, 1, 3, 2});
  Settle();
  const uint32_t score = server::ScoreOf(game(), kRaceEvent, server::kPlayerId);
  EXPECT_GT(score, 50u);
  EXPECT_EQ(TextOf("own_score_label"), std::to_string(score));
  EXPECT_EQ(hands::The("achieve_reward_grid").children()[0]->Child<Sprite>("finish_icon")->art(),
            "duihao");
}

TEST_F(DevelopmentRace, PromisesNothingBetweenTwoRounds) {
  EnterGame();
  const auto runs = [] { return VevuruZoviviManager::instance().start_event; };
  EXPECT_TRUE(runs());
  Hear(Wire(GAMECMD_ACTIVITY_DEVELOP_END_NOTIFY));
  OpenEvent("Builders' race");
  EXPECT_FALSE(runs()) << "the reply to its window's request doesn't count";
  Hear(Wire(GAMECMD_ACTIVITY_DEVELOP_BEGIN_NOTIFY));
  ComeAMinuteBeforeEndOf(kRaceEvent);
  Skip(60);
  EXPECT_FALSE(runs());
  ComeBackAfter(60);
  Tap("CastleObj");
  EXPECT_FALSE(engine::Find("develop_point_label"));
  Skip(ToNextRoundOf(kRaceEvent));
  EXPECT_TRUE(runs());
}

TEST_F(DevelopmentRace, EachMarkIsPaidOnceAndTicked) {
  Score(kRaceEvent, 250);
  Score(kRaceEvent, 749);
  EnterGame();
  EXPECT_THAT(Awards("Builders' race"),
              ElementsAre("Builders' race: 50 reached: 2*2*1001,2*3*8000",
                          "Builders' race: 250 reached: 2*2*1002,2*8*8000"));
  OpenEvent("Builders' race");
  EXPECT_EQ(Rows("chanel_grid").size(), 6u);
  Tap("achieve_tab");
  EXPECT_THAT(Rows("arrow_obj"), ElementsAre("50", "250", "1K", "4K"));
  EXPECT_THAT(Rows("achieve_reward_grid"), Contains("1000|+20|+3"));
  const auto tick = [](size_t row) {
    return hands::The("achieve_reward_grid").children()[row]->Child<Sprite>("finish_icon")->art();
  };
  EXPECT_EQ(tick(1), "duihao");
  EXPECT_EQ(tick(2), "xhao");
  const ProgressBar& bar = *hands::The("point_progress").Get<ProgressBar>();
  EXPECT_FLOAT_EQ(bar.value(), 999 / 4000.f);
  const float width = bar.object().size().x;
  EXPECT_NEAR(hands::Middle(*hands::The("arrow_obj").children()[2]).x,
              hands::Middle(bar.object()).x - width / 4, 1);

  CommonMB::tables.AchieveRewardList = {{1, 0, "1*5*0"}};
  RowOfEvent(CommonMB::tables.ServerEventInfo_List, kRaceEvent).EventStr = "1*x*6*2";
  std::erase_if(CommonMB::tables.ServerControl_List, [](auto& row) { return row.FeatureID == 8; });
  Tap("detail_tab");
  EXPECT_THAT(Rows("chanel_grid"),
              ElementsAre("Finish research at the university", "Build and upgrade buildings"));
  Tap("achieve_tab");
  EXPECT_EQ(bar.value(), 1);
  Tap("help_btn", "VevuruZovivi/VevuruZoviviWin");
  EXPECT_TRUE(engine::Find(SettingWin::kPath));
}

}  // namespace
