// What the client makes of the expedition's messages, written byte by byte.
#include "config/tables/tables.h"
#include "game/expedition/exploring.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/bt_stage_win.h"

namespace {

constexpr int64_t kMe = 1000001, kOther = 77;

class ExpeditionReplies : public Exploring {
 protected:
  static Bytes Member(int64_t id, const std::string& name, int64_t status) {
    return Wire().U64({id}).Name(name).U32({9, 2, status, 5000, 1200}).Name(name).bytes;
  }
  static Wire MarchBack(uint8_t over, int64_t reason, const std::string& loot = "") {
    return Wire(GAMECMD_MARCH_BACK_BURIED_TREASURE).U8({over}).U32({reason}).Counted(loot);
  }
  // Team, own status, tries, the team's status, leader.
  using State = std::array<uint64_t, 5>;
  static State Standing() {
    const auto& s = expedition().bt_status;
    return {s.nInstanceID2, s.nStatus4, s.nLeftNum5, s.nInstanceStatus9, s.nCreatorID10};
  }
  void SetOutAlone() {
    EnterGame();
    Found(1);
    Deploy(0);
    Tap("start_btn");
  }
};

TEST_F(ExpeditionReplies, EachChangesItsPartOfThePlayersStanding) {
  EnterGame();
  const State before{40, 3, 0, 2, 50}, out{0, 0, 0, 0, 50};
  const struct {
    Wire message;
    State after;
  } cases[] = {
      {Wire(GAMECMD_GET_BURIED_TREASURE_STATUS).U32({0, 41, 0, 6, 1, 2, 9, 3, 4, 0, 51, 0}),
       {41, 1, 2, 0, 51}},
      {Wire(GAMECMD_GET_BURIED_TREASURE_STATUS).U32({-1, 41, 0, 6, 1, 2, 9, 3, 4, 0, 51, 0}),
       before},
      {Wire(GAMECMD_CREATE_BURIED_TREASURE).U32({0, 41, 1}), {0x1'00000029, 3, 0, 2, 50}},
      {Wire(GAMECMD_CREATE_BURIED_TREASURE).U32({-1001, 41, 0}), before},
      {Wire(GAMECMD_JOIN_BURIED_TREASURE).U32({0, kMe, 0, 42, 0}), {42, 3, 0, 2, 50}},
      {Wire(GAMECMD_JOIN_BURIED_TREASURE).U32({0, kOther, 0, 42, 0}), before},
      {Wire(GAMECMD_BURIED_TREASURE_CONFIG_ARMY).U32({0, kMe, 0, 900}), {40, 1, 0, 2, 50}},
      {Wire(GAMECMD_BURIED_TREASURE_CONFIG_ARMY).U32({0, kOther, 0, 900}), before},
      {Wire(GAMECMD_BURIED_TREASURE_CONFIG_ARMY).U32({-11, kMe, 0, 900}), before},
      {Wire(GAMECMD_START_BURIED_TREASURE).U32({0}), {40, 2, 0, 1, 50}},
      {Wire(GAMECMD_START_BURIED_TREASURE).U32({-1}), before},
      {Wire(GAMECMD_GET_BURIED_TREASURE_TEAM_DATA).U32({0, 52, 0, 60, 0}), {40, 3, 0, 2, 52}},
      {Wire(GAMECMD_EXIT_BURIED_TREASURE).U32({0, kMe, 0, 53, 0}), out},
      {Wire(GAMECMD_EXIT_BURIED_TREASURE).U32({0, kOther, 0, 53, 0}), {40, 3, 0, 2, 53}},
      {Wire(GAMECMD_EXIT_BURIED_TREASURE).U32({0, kOther, 0, 0, 0}), before},
      {Wire(GAMECMD_EXIT_BURIED_TREASURE).U32({-10, kMe, 0, 0, 0}), before},
      {Wire(GAMECMD_BURIED_TREASURE_KICK_PLAYER).U32({0, kMe, 0}), out},
      {Wire(GAMECMD_BURIED_TREASURE_KICK_PLAYER).U32({0, kOther, 0}), before},
      {Wire(GAMECMD_BURIED_TREASURE_KICK_PLAYER).U32({-2, kMe, 0}), before},
      {Wire(GAMECMD_DESTROY_BURIED_TREASURE).U32({0}), out},
      {Wire(GAMECMD_DESTROY_BURIED_TREASURE).U32({-1}), before},
      {MarchBack(0, 0), {40, 3, 0, 1, 50}},
      {MarchBack(1, 1), out},
      {Wire(GAMECMD_RESET_BURIED_TREASURE).U32({0}).U8({0}).U32({0, 0}), {40, 3, 1, 2, 50}},
      {Wire(GAMECMD_RESET_BURIED_TREASURE).U32({-20}).U8({0}).U32({0, 0}), before},
  };
  for (const auto& [message, after] : cases) {
    expedition().bt_status = {0, 40, 0, 3, 0, 0, 1, 1, 2, 50};
    Hear(message);  // checked before the server can answer what this sends
    EXPECT_EQ(Standing(), after) << testing::PrintToString(message.bytes);
    Settle();
    for (const char* window : {kMap, kFight}) PelmCmn::SendMessage(window, "DismissPanel");
  }
}

TEST_F(ExpeditionReplies, RequestsAreSentByteForByte) {
  EnterGame();
  sent.clear();
  constexpr uint64_t kId = 0x2'00000009;
  BTManager& bt = expedition();
  bt.now_stage = 99;
  bt.CreateTeam();
  bt.JoinTeam(kId);
  bt.ReqTeamInfo(false, kId, false);
  bt.ReqArmyInfo(true, kId);
  bt.ReqDeployTroops({{1, 2, 3, 4, 5}});
  bt.ReqStartBT();
  bt.QuitBT(0);
  bt.AttackBT(kId);
  bt.GetBattleLog();
  bt.CheckLevelTroops();
  bt.ReqLevelData();
  bt.ReqBTStatus();
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_CREATE_BURIED_TREASURE, 99}),
                                Asked({GAMECMD_JOIN_BURIED_TREASURE, 9, 2}),
                                Asked({GAMECMD_GET_BURIED_TREASURE_TEAM_DATA, 9, 2}),
                                Asked({GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY, 9, 2}),
                                Asked({GAMECMD_BURIED_TREASURE_CONFIG_ARMY, 20, 1, 2, 3, 4, 5}),
                                Asked({GAMECMD_START_BURIED_TREASURE}),
                                Wire(GAMECMD_EXIT_BURIED_TREASURE).U8({0}).bytes,
                                Asked({GAMECMD_START_COMBAT_BURIED_TREASURE, 9, 2}),
                                Asked({GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE}),
                                Asked({GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY}),
                                Asked({GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS}),
                                Asked({GAMECMD_GET_BURIED_TREASURE_STATUS})));
  Settle();
  EXPECT_EQ(Told(), "This team has broken up.") << "the only refusal that has a text";
}

TEST_F(ExpeditionReplies, RefusalsAreExplained) {
  EnterGame();
  const struct {
    uint32_t number;
    int64_t code;
    const char* told;
  } cases[] = {
      {GAMECMD_JOIN_BURIED_TREASURE, -1012, "This team is already fighting."},
      {GAMECMD_JOIN_BURIED_TREASURE, -1011, "This team is full."},
      {GAMECMD_JOIN_BURIED_TREASURE, -10, "This team is full."},
      {GAMECMD_JOIN_BURIED_TREASURE, -1010, "This team has broken up."},
      {GAMECMD_JOIN_BURIED_TREASURE, -1001, ""},
      {GAMECMD_EXIT_BURIED_TREASURE, -3, "You cannot leave during a battle."},
      {GAMECMD_START_COMBAT_BURIED_TREASURE, -4, "This member has no troops left."},
      {GAMECMD_RESET_BURIED_TREASURE, -10, "None left: Expedition map"},
      {GAMECMD_RESET_BURIED_TREASURE, -2, "No resets left today. A higher VIP level allows more."},
  };
  for (const auto& [number, code, told] : cases) {
    sent.clear();
    Hear(Wire(number).U32({code, 0, 0, 0, 0}));
    EXPECT_EQ(sent.size(), number == GAMECMD_JOIN_BURIED_TREASURE && *told)
        << "the list still offers that team";
    EXPECT_EQ(Told(), told) << number << " " << code;
  }
}

TEST_F(ExpeditionReplies, ListsShowWhatFitsAndAShortOneIsDropped) {
  EnterGame();
  OpenTeamsOf(1);
  const std::string longest(32, 'W');
  Hear(Wire(GAMECMD_GET_BURIED_TREASURE_LIST)
           .U32({0, 2, 5, 0, 3, 0, 1500})
           .Name(longest)
           .U32({6, 0, 5, 7, 0})
           .Name("[FF0000]"));
  const auto teams = Shown("team_grid", kTeams);
  EXPECT_THAT(teams, ElementsAre(longest + "|1.5K|3/5|Join", testing::EndsWith("|0|5/5|Fighting")));
  EXPECT_ANY_THROW(
      Hear(Wire(GAMECMD_GET_BURIED_TREASURE_LIST).U32({0, 2, 5, 0, 3, 0, 1500}).Name("A")));
  EXPECT_EQ(Shown("team_grid", kTeams), teams);
  Hear(Wire(GAMECMD_GET_BURIED_TREASURE_LIST).U32({0, 0}));
  EXPECT_TRUE(hands::The("no_teams_obj").shown());

  Tap("create_btn");
  Wire seven = Wire(GAMECMD_GET_BURIED_TREASURE_TEAM_DATA).U32({0, 3, 0, 90, 7});
  for (int id = 1; id <= 7; ++id) seven.Add(Member(id, longest, id % 3));
  Hear(seven);
  EXPECT_THAT(Shown("member_grid", kRoom, "operate_btn"),
              ElementsAre("ready_btn", "ready_btn", "transparent", "ready_btn", "ready_btn"));
  EXPECT_EQ(Shown("member_grid", kRoom)[0], longest + "|" + longest + "|5K|Ready");
  EXPECT_EQ(ArtOf(In("member_grid", 2, "info_btn", kRoom)), "captain_icon");
  EXPECT_ANY_THROW(Hear(
      Wire(GAMECMD_GET_BURIED_TREASURE_TEAM_DATA).U32({0, 1, 0, 5, 2}).Add(Member(1, "A", 0))));
  EXPECT_EQ(expedition().member_list.size(), 7u);
  EXPECT_EQ(expedition().bt_status.nCreatorID10, 3u);

  Hear(Wire(GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY)
           .U32({0, 4, 0})
           .Name(longest)
           .U32({2500, 2, /**/ 1, 2, 1, 1, 30, /**/ 2, 0, 1, 1, 9}));
  EXPECT_EQ(TextOf("name_label", kTroops), longest + "(2.5K)");
  EXPECT_THAT(Places(kTroops), ElementsAre("5: 30 Scout tank"));
  EXPECT_FALSE(hands::The(kTroops).Child<Object>("fire_btn")->shown())
      << "the player does not lead";
}

TEST_F(ExpeditionReplies, LevelsShowLootTheEnemyLeftAndTheWayBack) {
  SetOutAlone();
  const std::string longest(32, 'W');
  Hear(Wire(GAMECMD_GET_BURIED_TREASURE_TEAM_DATA)
           .U32({0, kOther, 0, 90, 2})
           .Add(Member(kOther, longest, 3))
           .Add(Member(kMe, "Me", 2)));
  EXPECT_THAT(Shown("battle_member_grid", kFight), ElementsAre(longest + "|1.2K", "Me|1.2K"));
  const auto full = Shown("level_grid", kFight);
  Hear(Wire(GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS)
           .U32({0, 0, 1, 3, 400, 2, 1, 4, 0, 1500, 2, 6, 8007, 2}));
  EXPECT_THAT(Shown("level_grid", kFight),
              ElementsAre("1.5K|Won", "2|Won", "400", full[3], full[4]));
  EXPECT_EQ(ArtOf(In("level_grid", 1, "reward_icon", kFight)), "item_retry_expedition");
  Hear(Wire(GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS).U32({0, 90, 2, 1, 400, 0}));
  Skip(10);
  hands::Pass(1);
  EXPECT_THAT(Shown("level_grid", kFight)[0], testing::MatchesRegex("1m(18|19|20)s"));

  for (const int64_t level : {0, 6}) {  // no row has this level
    Hear(Wire(GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS).U32({0, 0, 1, level, 400, 0}));
    EXPECT_EQ(Shown("level_grid", kFight), full);
  }
  Hear(MarchBack(1, 1, "4*1*0,4*2*0,4*3*0,4*4*0,4*5*0,4*6*0"));
  EXPECT_EQ(Shown("level_grid", kFight).back(), "5|Won");
}

TEST_F(ExpeditionReplies, TheLootTextKeepsItsGoodEntriesInTheirPlaces) {
  EnterGame();
  using Entries = std::vector<std::array<uint32_t, 4>>;  // level, type, id, amount
  const std::pair<const char*, Entries> cases[] = {
      {"6*1*2001,4*500*0", {{1, 6, 2001, 1}, {2, 4, 0, 500}}},
      {"6*1,4*500*0,", {{2, 4, 0, 500}}},
      {"6*1*2*3,,x*1*2,1*4294967296*0,5*7*0", {{5, 5, 0, 7}}},
      {"", {}},
  };
  for (const auto& [text, expected] : cases) {
    expedition().AnalyzeLootStr(text);
    Entries read;
    for (const auto& [level, type, id, num] : expedition().loot_list) {
      read.push_back({level, type, id, num});
    }
    EXPECT_EQ(read, expected) << text;
  }
}

TEST_F(ExpeditionReplies, TheTablesSayWhatIsBuriedAndHowLongTheMapIs) {
  EnterGame();
  const Tables tables = CommonMB::tables;
  CommonMB::tables.BTMBInfo_Map["1_5"].DropItemStr = "x*2*1*8007*0*7*1*1*0*3*1*101*0*2*1*y*0*2";
  OpenWindow<BTLootInfoWin>().InitialData(1);
  Settle();
  EXPECT_THAT(Shown("equip_grid", kLoot), testing::SizeIs(2));
  EXPECT_EQ(TextOf("item00", kLoot), "Expedition map");
  EXPECT_EQ(TextOf("item02", kLoot), PelmCmn::GetEquipDesc(101).Name);
  OpenWindow<BTLootInfoWin>().InitialData(99);
  Settle();
  EXPECT_TRUE(hands::The("no_loot_obj").shown());
  Tap("close", kLoot);

  auto& result = OpenWindow<BTResultWin>();
  result.InitialData();
  result.ShowReward(result.reward_grid->AddRow("gold"), {4, 0, 1500});
  Settle();
  EXPECT_EQ(TextOf("gold"), "Gold*1.5K");

  for (uint32_t id = 9; id <= 12; ++id)
    CommonMB::tables.BTDesc_Map[id] = {id, "Far", "sc9", 120.f * id};
  auto& map = OpenWindow<BTStageWin>();
  const std::tuple<uint32_t, size_t, float> cases[] = {
      {0, 8, -560}, {9, 9, -790}, {10, 10, -1020}, {12, 12, -1060}};
  for (const auto& [opened, stages, xmin] : cases) {
    for (auto& row : CommonMB::tables.ServerControl_List) row.Value = opened;
    map.InitialData();
    hands::Frames();
    EXPECT_EQ(Shown("stage_root", kMap).size(), stages);
    EXPECT_EQ(map.stage_map->xmin, xmin);
  }
  CommonMB::tables = tables;
}

}  // namespace
