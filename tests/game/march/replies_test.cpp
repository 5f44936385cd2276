// What the client makes of replies and pushes that the local server seldom sends.
#include "game/march/afield.h"
#include "items/items_manager.h"
#include "march/overview/situation_panel.h"
#include "protocol/world.h"

namespace {

class MarchReplies : public Afield {
 protected:
  MarchReplies() { EnterGame(); }

  struct ListHead {
    int32_t result = 0;
    uint32_t rows = 0;
  };
  template <class Row>
  void HearList(uint32_t number, const std::vector<Row>& rows) {
    Hear(number, ListHead{0, static_cast<uint32_t>(rows.size())}, rows);
  }
};

TEST_F(MarchReplies, BothWindowsListEveryKindOfRowInOrder) {
  const auto others = std::exchange(SituationPanel::sources, {[](SituationPanel& list) {
                                      if (list.in_overview()) list.AddRow().InitialBTData([] {});
                                      list.AddRow().InitialAllianceCrystalData([] {});
                                    }});
  const std::string longest(32, 'W');
  HearList<AttackMarchStatus>(GAMECMD_GET_ATTACK_MARCH_STATUS,
                              {{12, 108, 1, 4000, 9000, 7, 8, longest},
                               {9, 2, 2, 0, 0, 5, 6, "2*4"},
                               {13, 2, 1, 0, 0, 5, 6, "2*x"},
                               {14, 107, 1, 0, 0, 5, 6, "Nobody"}});
  HearList<CollectMarchStatus>(GAMECMD_GET_COLLECT_MARCH_STATUS,
                               {{3, 1, 5, 1, 2, 9000, 9100, .001f, 700, 5000, 2},
                                {4, 0, 2, 3, 4, 0, 600, 2.9f, 0, 80, 106}});
  marches().SentAssistMap["5-1"] = {5, 1, "Ally", 20, 21};
  marches().siege_time_unit = 0;
  marches().SiegeMap[8] = {{8, "Prey", 30, 31, 9000, 100, 0, 0, 0, 0, 3600}, EndAfter(1800)};
  std::vector<std::string> rows = {"Crystal cave|Details|Recall",
                                   "Helping Ally (20,21)|Details|Recall",
                                   "Prey (30,31)|Looted 0 / 9K|Details|Recall",  // 0: no time unit
                                   "Iron mine Lv.5 (1,2)|Gathered 700 / 5K|Details|Recall",
                                   "Crystal mine Lv.2 (3,4)|Mined 80 / 80|Details|Recall",
                                   "Oil well Lv.4 (5,6)|Details|Speed up",
                                   longest + " (7,8)|On the way: 1h6m",
                                   " Lv.0 (5,6)|Details|Speed up",
                                   "Details|Speed up"};
  const auto expect_rows = [&](const char* window) {
    const std::vector<std::string> shown = Rows(window);
    ASSERT_EQ(shown.size(), rows.size());
    for (size_t at = 0; at < rows.size(); ++at)
      EXPECT_THAT(shown[at], testing::StartsWith(rows[at]));
  };

  SoldierDeployWin::OpenWindow({});
  Settle();
  Tap("situation_tab");
  expect_rows(kDeploy);
  EXPECT_EQ(TextOf("march_label"), "Marches 7 / 5");
  PelmCmn::SendMessage(kDeploy, "DismissPanel");

  marches().siege_time_unit = 3600;
  rows[2] = "Prey (30,31)|Looted 200 / 9K";
  rows.insert(rows.begin(), "Expedition|Details|Recall");
  OpenArmy("situation_tab");
  expect_rows(kArmy);
  EXPECT_EQ(TextOf("march_label"), "Marches 7 / 5") << "occupiers take no place";
  EXPECT_FALSE(hands::The("operate_btn", "item00").Get<Button>()->enabled());
  SituationPanel::sources = others;
}

TEST_F(MarchReplies, TheListsAreReadFromTheirBytes) {
  constexpr uint64_t kEvent = 0x2'00000009;

  Hear(Wire(GAMECMD_GET_ATTACK_MARCH_STATUS).U32({0, 1, 9, 2, 6, 1, 500, 900, 7, 8}).Name("Prey"));
  const auto& march = marches().MarchMap.at(kEvent);
  EXPECT_EQ(MarchIcon(march) + " " + MarchTarget(march), "march_siege Prey (7,8)");
  EXPECT_NEAR(march.end - now(), 500, 2);
  EXPECT_EQ(march.nTotalTime5, 900u);

  constexpr int64_t kBitsOfTwoAndAHalf = 0x40200000;
  Hear(Wire(GAMECMD_GET_COLLECT_MARCH_STATUS)
           .U32({0, 1, 9, 2, 1, 5, 3, 4, 60, 90, kBitsOfTwoAndAHalf, 70, 800, 2}));
  const Collection& site = marches().CollectMap.at(kEvent);
  EXPECT_EQ(std::tuple(site.nLevel3, site.nPosY5, site.fProduction8, site.nLootResNum9,
                       site.nLoad10, site.nCombatType11),
            std::tuple(5u, 4u, 2.5f, 70u, 800u, 2u));

  Hear(Wire(GAMECMD_GET_DEFEND_MARCH_STATUS)
           .U32({0, 1, 9, 2, 6, 1, 50, 90, 11, 12, 13, 14})
           .Name("Foe")
           .Name("Home")
           .U32({77, 1}));
  EXPECT_EQ(marches().DefList.at(0).nGuildID14, 0x1'0000004Du);
  Tap("defense_warn_icon");
  EXPECT_THAT(Rows("March/DefenseWarnWin"),
              ElementsAre(testing::StartsWith("Home  [13,14]|From Foe|March time ")));
  sent.clear();
  Tap("troops_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH, 9, 2})));
  Hear(Wire(GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH).U32({0, 9, 2, 1, 1, 2, 2, 1, 33}));
  Settle();
  EXPECT_THAT(Places("March/EnemyTroopWin"), ElementsAre("5: 33 Field gun"));
  EXPECT_EQ(TextOf("origin_label"), "From [11,12]");
  Hear(Wire(GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH).U32({0, 9, 2, UINT32_MAX}));
  Settle();
  EXPECT_THAT(Places("March/EnemyTroopWin"), testing::IsEmpty());
}

TEST_F(MarchReplies, AMineCountsItsMinutesFromTheLastWholeOne) {
  HearList<CollectMarchStatus>(GAMECMD_GET_COLLECT_MARCH_STATUS,
                               {{4, 0, 2, 3, 4, 455, 600, 2.9f, 10, 80, 106}});
  OpenArmy("situation_tab");
  hands::Pass(31);
  EXPECT_EQ(TextOf("progress_label"), "Mined 10 / 80");
  hands::Pass(5);
  EXPECT_EQ(TextOf("progress_label"), "Mined 12 / 80");
  EXPECT_EQ(marches().GetCollectEvent(3, 4), 4u);
  EXPECT_EQ(marches().GetCollectEvent(4, 3), 0u);
  sent.clear();
  TapInRow(0, "detail_btn");
  TapInRow(0, "operate_btn");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT, 3, 4, 106}));
  EXPECT_EQ(sent.at(1), Asked({GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE, 3, 4}));
}

TEST_F(MarchReplies, OnlyStrangersAttacksAreWarnedOf) {
  const auto warned_of = [&](uint64_t own_guild) {
    CommonData::player_online_info.AllianceID = own_guild;
    HearList<DefendMarchStatus>(
        GAMECMD_GET_DEFEND_MARCH_STATUS,
        {{.nEventID1 = 1, .szName11 = "Loner", .nGuildID14 = 0},
         {.nEventID1 = 2, .szName11 = CommonData::player_online_info.CharName},
         {.nEventID1 = 3, .szName11 = "Member", .nGuildID14 = 77}});
    std::vector<uint64_t> events;
    for (const auto& march : marches().DefList) events.push_back(march.nEventID1);
    return events;
  };
  EXPECT_THAT(warned_of(77), ElementsAre(1));
  EXPECT_THAT(warned_of(0), ElementsAre(1, 3));
}

TEST_F(MarchReplies, AnOverdueAttackAsksAgainAtOnceAndThenAfterAPause) {
  marches().OpenDefenseWarnWin();
  Settle();
  sent.clear();
  for (int answer = 0; answer < 2; ++answer) {
    HearList<DefendMarchStatus>(GAMECMD_GET_DEFEND_MARCH_STATUS,
                                {{.nEventID1 = 1, .nCombatType2 = 2, .szName11 = "Late"}});
    EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_DEFEND_MARCH_STATUS));
    EXPECT_EQ(TextOf("time_label", "item00"), "");
    Settle();  // the local server's own reply follows, and lists no attack
  }
  hands::Pass(4);
  EXPECT_THAT(SentNumbers(),
              ElementsAre(GAMECMD_GET_DEFEND_MARCH_STATUS, GAMECMD_GET_DEFEND_MARCH_STATUS));
}

TEST_F(MarchReplies, EachPushRequestsTheRightLists) {
  constexpr uint32_t kMarches = GAMECMD_GET_ATTACK_MARCH_STATUS,
                     kIncoming = GAMECMD_GET_DEFEND_MARCH_STATUS;
  const struct {
    uint32_t number;
    Wire body;
    std::vector<uint32_t> asks;
    std::string says{};
  } news[] = {
      {GAMECMD_COMBAT_NOTIFY_PVP, Wire().U32({4, 0}), {kIncoming}},
      {GAMECMD_COMBAT_NOTIFY_WORLDRES, Wire().U32({4, 0}), {kIncoming}},
      {GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE, Wire().U32({4, 0}), {kIncoming}},
      {GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL,
       Wire().U32({4, 0, 3, 4}),
       {kMarches, kIncoming}},
      {GAMECMD_RECALL_ARMY_NOTIFY, Wire().U32({4, 0, 1}), {kIncoming}},
      {GAMECMD_AUTO_RECALL_ARMY_NOTIFY, Wire().U32({4, 0, 1}), {kMarches}},
      {GAMECMD_RECALL_ARMY, Wire().U32({-2, 4, 0, 0, 10}), {}},
      {GAMECMD_RECALL_ARMY,
       Wire().U32({-11, 4, 0, 0, 10}),
       {},
       PelmCmn::FormatTip(MB_TEXT::DIAMOND_NOT_ENOUGH)},
      {GAMECMD_RECALL_ARMY_COLLECT, Wire().U32({-1, 3, 4, 4, 0, 0}), {kMarches, kIncoming}},
      {GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE,
       Wire().U32({-21, 3, 4, 4, 0, 0}),
       {kMarches, kIncoming}},
      {GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE,
       Wire().U32({0, 3, 4, 4, 0, 0}),
       {kMarches, kIncoming},
       PelmCmn::FormatTip(MB_TEXT::MARCH_BEGIN_RETURN)},
      {GAMECMD_GET_ARMY_DEPLOY_IN_MARCH, Wire().U32({-1, 4, 0, 3}), {}},
      {GAMECMD_CONFIG_WALL, Wire().U32({-4}), {GAMECMD_GET_ARMY}},
      {GAMECMD_CONFIG_WALL, Wire().U32({-2}), {}},
  };
  for (const auto& each : news) {
    SCOPED_TRACE(each.number);
    marches().CollectMap[4] = {};
    sent.clear();
    Hear(Wire(each.number).Add(each.body.bytes));
    Settle();
    std::vector<uint32_t> asked = SentNumbers();
    EXPECT_EQ(std::erase(asked, GAMECMD_BROWSE_WORLD) != 0,
              each.number == GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL ||
                  each.number == GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE)
        << "a mine's end fetches the map anew";
    EXPECT_EQ(asked, each.asks);
    EXPECT_EQ(marches().CollectMap.empty(), each.asks.size() == 2) << "the collection has ended";
    EXPECT_EQ(engine::Find("pop_text") ? Told() : "", each.says);
    EXPECT_FALSE(engine::Find(kDetail));
  }
}

TEST_F(MarchReplies, ARefusedOrShortListKeepsWhatWasKnown) {
  HearList<AttackMarchStatus>(GAMECMD_GET_ATTACK_MARCH_STATUS, {{9, 1, 1, 500, 500}});
  EXPECT_ANY_THROW(
      Hear(GAMECMD_GET_ATTACK_MARCH_STATUS, ListHead{0, 2}, std::vector<AttackMarchStatus>(1)));
  SoldierDeployWin::OpenWindow({});
  marches().refresh_march_ui = true;
  Hear(GAMECMD_GET_ATTACK_MARCH_STATUS, ListHead{-1, 0});
  EXPECT_TRUE(marches().MarchMap.contains(9));
  EXPECT_FALSE(engine::Find(kDeploy)) << "an accepted start closes it all the same";
}

TEST_F(MarchReplies, NoShieldWhileTroopsAreOutForWar) {
  for (const auto& [combat_type, tip] :
       {std::pair{combat_type_pvp, MB_TEXT::NOT_PEACESHIELD_ATTACK},
        {combat_type_occupy, MB_TEXT::NOT_PEACESHIELD_SIEGE},
        {combat_type_rescue, MB_TEXT::NOT_PEACESHIELD_RESCUE}}) {
    HearList<AttackMarchStatus>(GAMECMD_GET_ATTACK_MARCH_STATUS,
                                {{8, 2, 1, 500, 500}, {9, combat_type, 2, 500, 500}});
    ItemsManager::instance().UseItem(PelmCmn::GetItemInfo(ItemExcelID::PROTECT_8_HOURS), true);
    Settle();
    EXPECT_EQ(Told(), PelmCmn::FormatTip(tip));
  }
}

}  // namespace
