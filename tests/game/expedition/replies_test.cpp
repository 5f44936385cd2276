// What the client makes of the expedition's messages, given as their bytes.
#include "config/tables/tables.h"
#include "game/expedition/exploring.h"
#include "modes/expedition/bt_loot_info_win.h"
#include "modes/expedition/bt_stage_win.h"
#include "net/game_logic.h"

namespace {

constexpr int64_t kMe = 1000001, kOther = 77;

class ExpeditionReplies : public Exploring {
 protected:
  struct Nothing {};
  void HearBytes(uint32_t number, const Bytes& body) { Hear(number, Nothing{}, body); }

  static Bytes Name(std::string name, Bytes before) {
    name.resize(32);
    before.insert(before.end(), name.begin(), name.end());
    return before;
  }
  static Bytes Member(int64_t id, const std::string& name, int64_t status, Bytes before) {
    return Name(name, Words32({9, 2, status, 5000, 1200}, Name(name, Words32({id, 0}, before))));
  }
  static Bytes MarchBack(uint8_t over, int64_t reason, const std::string& loot = "") {
    Bytes bytes = Words32({reason, std::ssize(loot)}, {over});
    bytes.insert(bytes.end(), loot.begin(), loot.end());
    return bytes;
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

TEST_F(ExpeditionReplies, EachChangesItsShareOfThePlayersStanding) {
  EnterGame();
  const State before{40, 3, 0, 2, 50}, out{0, 0, 0, 0, 50};
  const struct {
    uint32_t number;
    Bytes body;
    State after;
  } cases[] = {
      {14310, Words32({0, 41, 0, 6, 1, 2, 9, 3, 4, 0, 51, 0}), {41, 1, 2, 0, 51}},
      {14310, Words32({-1, 41, 0, 6, 1, 2, 9, 3, 4, 0, 51, 0}), before},
      {14300, Words32({0, 41, 1}), {0x1'00000029, 3, 0, 2, 50}},
      {14300, Words32({-1001, 41, 0}), before},
      {14301, Words32({0, kMe, 0, 42, 0}), {42, 3, 0, 2, 50}},
      {14301, Words32({0, kOther, 0, 42, 0}), before},
      {14305, Words32({0, kMe, 0, 900}), {40, 1, 0, 2, 50}},
      {14305, Words32({0, kOther, 0, 900}), before},
      {14305, Words32({-11, kMe, 0, 900}), before},
      {14306, Words32({0}), {40, 2, 0, 1, 50}},
      {14306, Words32({-1}), before},
      {14311, Words32({0, 52, 0, 60, 0}), {40, 3, 0, 2, 52}},
      {14302, Words32({0, kMe, 0, 53, 0}), out},
      {14302, Words32({0, kOther, 0, 53, 0}), {40, 3, 0, 2, 53}},
      {14302, Words32({0, kOther, 0, 0, 0}), before},
      {14302, Words32({-10, kMe, 0, 0, 0}), before},
      {14303, Words32({0, kMe, 0}), out},
      {14303, Words32({0, kOther, 0}), before},
      {14303, Words32({-2, kMe, 0}), before},
      {14304, Words32({0}), out},
      {14304, Words32({-1}), before},
      {12701, MarchBack(0, 0), {40, 3, 0, 1, 50}},
      {12701, MarchBack(1, 1), out},
      {14308, Words32({0, 0}, Bytes(5)), {40, 3, 1, 2, 50}},
      {14308, Words32({0, 0}, Bytes{0xEC, 0xFF, 0xFF, 0xFF, 0}), before},
  };
  for (const auto& [number, body, after] : cases) {
    expedition().bt_status = {0, 40, 0, 3, 0, 0, 1, 1, 2, 50};
    Bytes message = Words32({number}, {6});
    message.insert(message.end(), body.begin(), body.end());
    GameLogicMsg::DealCmdIn(message);  // and looked at before the server can answer what follows
    EXPECT_EQ(Standing(), after) << number << " " << testing::PrintToString(body);
    Settle();
    for (const char* window : {kMap, kFight}) PelmCmn::SendMessage(window, "DismissPanel");
  }
  Pretend();
}

TEST_F(ExpeditionReplies, RequestsHaveTheirBytes) {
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
  const auto words = [](std::initializer_list<int64_t> all) { return Words32(all, {6}); };
  EXPECT_THAT(sent, ElementsAre(words({14300, 99}), words({14301, 9, 2}), words({14311, 9, 2}),
                                words({14314, 9, 2}), words({14305, 20, 1, 2, 3, 4, 5}),
                                words({14306}), Bytes{6, 0xDE, 0x37, 0, 0, 0}, words({12700, 9, 2}),
                                words({12703}), words({14313}), words({14312}), words({14310})));
  Settle();
  EXPECT_EQ(Told(), "This team has broken up.") << "the only refusal that has words";
}

TEST_F(ExpeditionReplies, RefusalsAreToldInWords) {
  EnterGame();
  const struct {
    uint32_t number;
    int64_t code;
    const char* told;
  } cases[] = {
      {14301, -1012, "This team is already fighting."},
      {14301, -1011, "This team is full."},
      {14301, -10, "This team is full."},
      {14302, -3, "You cannot leave during a battle."},
      {12700, -4, "This member has no troops left."},
      {14308, -10, "None left: Expedition map"},
      {14308, -2, "No resets left today. A higher VIP level allows more."},
  };
  for (const auto& [number, code, told] : cases) {
    HearBytes(number, Words32({code, 0, 0, 0, 0}));
    EXPECT_EQ(Told(), told) << number << " " << code;
  }
}

TEST_F(ExpeditionReplies, ListsShowWhatFitsAndAShortOneIsDropped) {
  EnterGame();
  OpenTeamsOf(1);
  const std::string longest(32, 'W');
  HearBytes(14309, Name("[FF0000]", Words32({6, 0, 5, 7, 0},
                                            Name(longest, Words32({0, 2, 5, 0, 3, 0, 1500})))));
  const auto teams = Shown("team_grid", kTeams);
  EXPECT_THAT(teams, ElementsAre(longest + "|1.5K|3/5|Join", testing::EndsWith("|0|5/5|Fighting")));
  EXPECT_ANY_THROW(HearBytes(14309, Name("A", Words32({0, 2, 5, 0, 3, 0, 1500}))));
  EXPECT_EQ(Shown("team_grid", kTeams), teams);
  HearBytes(14309, Words32({0, 0}));
  EXPECT_TRUE(hands::The("no_teams_obj").shown());

  Tap("create_btn");
  Bytes seven = Words32({0, 3, 0, 90, 7});
  for (int id = 1; id <= 7; ++id) seven = Member(id, longest, id % 3, seven);
  HearBytes(14311, seven);
  EXPECT_THAT(Shown("member_grid", kRoom, "operate_btn"),
              ElementsAre("ready_btn", "ready_btn", "transparent", "ready_btn", "ready_btn"));
  EXPECT_EQ(Shown("member_grid", kRoom)[0], longest + "|" + longest + "|5K|Ready");
  EXPECT_EQ(ArtOf(In("member_grid", 2, "info_btn", kRoom)), "captain_icon");
  EXPECT_ANY_THROW(HearBytes(14311, Member(1, "A", 0, Words32({0, 1, 0, 5, 2}))));
  EXPECT_EQ(expedition().member_list.size(), 7u);
  EXPECT_EQ(expedition().bt_status.nCreatorID10, 3u);

  HearBytes(14314,
            Words32({2500, 2, 1, 2, 1, 1, 30, 2, 0, 1, 1, 9}, Name(longest, Words32({0, 4, 0}))));
  EXPECT_EQ(TextOf("name_label", kTroops), longest + "(2.5K)");
  EXPECT_THAT(Places(kTroops), ElementsAre("5: 30 Scout tank"));
  EXPECT_FALSE(hands::The(kTroops).Child<Object>("fire_btn")->shown()) << "he does not lead";
}

TEST_F(ExpeditionReplies, LevelsShowLootTheEnemyLeftAndTheWayBack) {
  SetOutAlone();
  const std::string longest(32, 'W');
  HearBytes(14311,
            Member(kMe, "Me", 2, Member(kOther, longest, 3, Words32({0, kOther, 0, 90, 2}))));
  EXPECT_THAT(Shown("battle_member_grid", kFight), ElementsAre(longest + "|1.2K", "Me|1.2K"));
  const auto full = Shown("level_grid", kFight);
  HearBytes(14312, Words32({0, 0, 1, 3, 400, 2, 1, 4, 0, 1500, 2, 6, 8007, 2}));
  EXPECT_THAT(Shown("level_grid", kFight),
              ElementsAre("1.5K|Won", "2|Won", "400", full[3], full[4]));
  EXPECT_EQ(ArtOf(In("level_grid", 1, "reward_icon", kFight)), "item_retry_expedition");
  HearBytes(14312, Words32({0, 90, 2, 1, 400, 0}));
  Skip(10);
  hands::Pass(1);
  EXPECT_THAT(Shown("level_grid", kFight)[0], testing::MatchesRegex("1m(18|19|20)s"));

  for (const int64_t level : {0, 6}) {  // there is no such row
    HearBytes(14312, Words32({0, 0, 1, level, 400, 0}));
    EXPECT_EQ(Shown("level_grid", kFight), full);
  }
  HearBytes(12701, MarchBack(1, 1, "4*1*0,4*2*0,4*3*0,4*4*0,4*5*0,4*6*0"));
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
