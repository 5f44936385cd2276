// What the client makes of replies that are written byte by byte.
#include <bit>

#include "game/caves/in_caves.h"
#include "modes/caves/alliance_cave_defender_win.h"
#include "modes/caves/alliance_cave_npc_win.h"
#include "modes/caves/cave_views.h"
#include "shell/windows/loading_manager.h"

namespace {

class CaveReplies : public InCaves {
 protected:
  // The first cave is free, the others are held.
  static Wire List(int count, int reset = 600, int bonus = 300, float attack = 0,
                   float armour = 0) {
    Wire list = Wire(GAMECMD_GLOBAL_MINE_GET_LIST).U32({0, reset, bonus, count});
    for (int id = 1; id <= count; ++id) {
      list.U32({id, id}).U64({id - 1});
      list.U32({0, std::bit_cast<uint32_t>(attack), std::bit_cast<uint32_t>(armour)});
      list.Name(id == 1 ? "" : FormatText("Guild {0}", id));
    }
    return list;
  }
  static Wire Defenders(int count, int reward = 90) {
    return Wire(GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST)
        .U32({0, 2, reward})
        .U64({77})
        .Name("[FF0000]Reds")
        .U32({2, count});
  }
};

TEST_F(CaveReplies, RequestsWithArmiesByteForByte) {
  HoldFirstCave();
  const Troops army{{0, 1, 101, 3, 500}};
  sent.clear();
  caves().StartCombat(2, army);
  caves().DefendArmy(1, 1, army);
  caves().DefendArmy(1, 4, {});
  caves().GetCaveDefenderList(3);
  EXPECT_THAT(
      sent,
      ElementsAre(
          Wire(GAMECMD_START_COMBAT_GLOBAL_MINE).U32({2, 20, 0, 1, 101, 3, 500}).bytes,
          Wire(GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE).U32({1, 1, 20, 0, 1, 101, 3, 500}).bytes,
          Wire(GAMECMD_DEFEND_GLOBAL_MINE).U32({1, 4, 0}).bytes,
          Wire(GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST).U32({3}).bytes));
  Settle();
}

TEST_F(CaveReplies, EachFailureHasItsConsequence) {
  const std::string closed = "This event is not open right now.",
                    has_one = "You or your guild already hold a cave.",
                    no_guild = "Join a guild to enter the crystal caves.",
                    lost = "You have lost your position in the crystal cave.",
                    back = "Your troops are back from the crystal cave.";
  const Numbers reload{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST},
      both{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST,
           GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST};
  const std::string all = "map defenders garrison";
  struct Case {
    uint32_t number;
    int32_t code;
    std::string said;
    Numbers asked;
    std::string open;
  };
  const Case cases[] = {{GAMECMD_GLOBAL_MINE_GET_STATUS, -1, "", {}, all},
                        {GAMECMD_GLOBAL_MINE_GET_LIST, -1, closed, {}, ""},
                        {GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST, -1, "", reload, all},
                        {GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY, -1, "", {}, all},
                        {GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC, -1, "", reload, all},
                        {GAMECMD_START_COMBAT_GLOBAL_MINE, -20, has_one, {}, "map"},
                        {GAMECMD_START_COMBAT_GLOBAL_MINE, -2, no_guild, {}, all},
                        {GAMECMD_START_COMBAT_GLOBAL_MINE, -200, "", both, all},
                        {GAMECMD_COMBAT_RESULT_GLOBAL_MINE, 2, no_guild, {}, all},
                        {GAMECMD_COMBAT_RESULT_GLOBAL_MINE, 1, "", both, "map"},
                        {GAMECMD_COMBAT_RESULT_GLOBAL_MINE, 9, "", both, "map"},
                        {GAMECMD_RECALL_ARMY_GLOBAL_MINE, -20, "", {}, all},
                        {13203, -1, "", {}, all},  // GAMECMD_RETURN_ARMY_GLOBAL_MINE has no handler
                        {GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE, -11, "", {}, all},
                        {GAMECMD_DEFEND_GLOBAL_MINE, -11, has_one, {}, all},
                        {GAMECMD_DEFEND_GLOBAL_MINE, -5, "", both, all},
                        {GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE, 2, "", {}, all},
                        {GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE, 1, lost, reload, "map garrison"},
                        {GAMECMD_GLOBAL_MINE_ARMY_RECALL_NOTIFY,
                         0,
                         back,
                         {GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_STATUS,
                          GAMECMD_GLOBAL_MINE_GET_LIST},
                         all}};
  HoldFirstCave();
  for (const Case& c : cases) {
    SCOPED_TRACE(FormatText("{0} with {1}", c.number, c.code));
    caves().GetCrystalCave(true);
    Settle();
    AllianceCaveDefenderWin::OpenWindow().cave_info = caves().CrystalCaveList.at(0);
    AllianceCaveNPCWin::OpenWindow().InitialData({});
    Settle();
    caves().now_cave_id = 2;
    if (c.number == GAMECMD_START_COMBAT_GLOBAL_MINE ||
        c.number == GAMECMD_COMBAT_RESULT_GLOBAL_MINE)
      LoadingManager::instance().ShowLoading();
    Asked();

    Hear(Wire(c.number).U32({c.code}).Add(Bytes(56)));
    if (c.asked == both) {
      EXPECT_EQ(sent.back(), Wire(GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST).U32({2}).bytes);
    }
    EXPECT_EQ(Asked(), c.asked);
    EXPECT_EQ(LoadingManager::instance().shown(), c.asked == both);
    EXPECT_EQ(Said(), c.said);
    EXPECT_EQ(FormatText("{0}{1}{2}", engine::Find(kMap) ? "map" : "",
                         engine::Find(kDefenders) ? " defenders" : "",
                         engine::Find(kGarrison) ? " garrison" : ""),
              c.open);
    EXPECT_EQ(caves().CrystalCaveList.size(), 10u);
    Dismiss();
  }
}

TEST_F(CaveReplies, TheMapHasTenPlacesAndTheListAsManyAsNeeded) {
  EnterGame();
  Hear(List(12));
  EXPECT_EQ(Rows("cave_root").size(), 10u);
  EXPECT_EQ(Holder(10), "Guild 10");
  for (const auto& [marker, stars] : {std::pair{"item00", 1u}, {"item04", 3u}, {"item09", 5u}}) {
    EXPECT_EQ(hands::The("cave_root")
                  .children()
                  .at(marker[5] - '0')
                  ->Child<Object>("star_obj")
                  ->children()
                  .size(),
              stars);
  }
  AllianceCrystalWin::OpenWindow().InitialData();
  Settle();
  EXPECT_EQ(Rows("cave_grid").size(), 12u);
  EXPECT_EQ(Rows("cave_grid").back(), "Guild 12|0/10m");
  Tap("item00", "cave_grid");
  EXPECT_EQ(sent.back(), Wire(GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC).U32({1}).bytes);
  Tap("back_btn", kGarrison);

  Hear(List(3));
  EXPECT_THAT(Rows("cave_root"), ElementsAre("Free", "Guild 2", "Guild 3"));
  Hear(List(0));
  EXPECT_THAT(Rows("cave_root"), IsEmpty());
  AllianceCrystalWin::OpenWindow().InitialData();
  Settle();
  EXPECT_TRUE(engine::Find("no_caves_obj"));
}

TEST_F(CaveReplies, TheBonusLineIsTheFirstCaves) {
  EnterGame();
  for (const auto& [attack, armour, line] : {std::tuple{.05f, .1f, "Attack +5% for 5m"},
                                             {0, .125f, "Defence +12% for 5m"},
                                             {1e30f, 0, "Attack +4294967295% for 5m"},
                                             {0, 0, ""}}) {
    Hear(List(2, 65, 300, attack, armour));
    EXPECT_EQ(hands::The(kMap).Child<Label>("buff_time_label")->text(), line);
    EXPECT_EQ(TextOf("cave_reset_label"), "The caves reset in 1m5s");
  }
}

TEST_F(CaveReplies, CountdownsAskAgainAtTheirEnd) {
  EnterGame();
  Hear(List(2, 3, 3));
  Asked();
  hands::Pass(2);
  EXPECT_THAT(sent, IsEmpty());
  ASSERT_TRUE(Until([this] { return !sent.empty(); }));
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST}));
  EXPECT_FALSE(LoadingManager::instance().shown());
  hands::Pass(8);
  EXPECT_THAT(Asked(), IsEmpty()) << "one answer serves both";

  Hear(List(2, 3, 3));
  GoOffline();
  hands::Pass(8);
  EXPECT_EQ(Said(), "") << "the next login asks";
  LogInAgain();
}

TEST_F(CaveReplies, TimesThatHavePassedAskOnceAndThenAfterAPause) {
  Arrive();
  Asked();
  StopTheClock();
  for (int i = 0; i < 3; ++i) Hear(List(2, 0, 0));
  EXPECT_EQ(TextOf("cave_reset_label"), "The caves reset in 0s");
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST}));
  Settle();
  Hear(List(2, 0, 0));
  EXPECT_THAT(Asked(), IsEmpty());
  StartTheClock();
  hands::Pass(7);
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST}));

  TapCave(2);
  Asked();
  for (int i = 0; i < 3; ++i) Hear(Defenders(1, 0).U64({5}).Name("Bob").U32({1, 1, 0, 0}));
  EXPECT_EQ(TextOf("reward_time_label"), "0s");
  EXPECT_EQ(Asked(), Numbers{GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST});
  Settle();
}

TEST_F(CaveReplies, DefendersStandAtTheirPositionsAndAShortListChangesNothing) {
  Arrive();
  OpenCaves();
  TapCave(2);
  Wire list = Defenders(4);
  list.U64({5}).Name("Bob").U32({1, 2, 1500, 12});
  list.U64({6}).Name(std::string(32, 'W')).U32({2, 5, 4'000'000'000, 99999});
  list.U64({7}).Name("Twice").U32({1, 2, 1, 1});
  list.U64({8}).Name("Outside").U32({1, 6, 1, 1});
  Hear(list);
  const Texts rows = Rows("defender_grid");
  EXPECT_THAT(rows, ElementsAre(testing::EndsWith("W|4000M|99999"), "4|Free position",
                                "3|Free position", "2|Bob|1.5K|12", "1|Free position"));
  EXPECT_EQ(TextOf("reward_time_label"), "1m30s");
  Settle();

  EXPECT_ANY_THROW(Hear(Defenders(1)));
  EXPECT_ANY_THROW(Hear(Wire(GAMECMD_GLOBAL_MINE_GET_LIST).U32({0, 5, 5, 1})));
  EXPECT_EQ(caves().CaveDefenderMap.size(), 3u);
  EXPECT_EQ(caves().CrystalCaveList.size(), 10u);

  Asked();
  Hear(Defenders(0));
  EXPECT_FALSE(engine::Find(kDefenders));
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST}));
  Settle();
}

TEST_F(CaveReplies, AFightThatCannotBeReplayedShowsTheDefenders) {
  Arrive();
  OpenCaves();
  TapCave(1);
  Post(1, 1, server::kPlayerId, {{0, 0, 1, 3, 300}});
  caves().now_cave_id = 1;
  Hear(Wire(GAMECMD_COMBAT_RESULT_GLOBAL_MINE).U32({0, 1, 2, 3}));
  Settle();
  EXPECT_EQ(Said(), "This battle cannot be shown.");
  EXPECT_FALSE(engine::Find("Battle/BattleScene"));
  EXPECT_FALSE(engine::Find(kGarrison));
  EXPECT_EQ(TextOf("alliance_label"), "IronDawn");
}

}  // namespace
