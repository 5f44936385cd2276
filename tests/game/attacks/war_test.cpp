// War from both sides, played by taps against the local server.
#include "server/features/attacks/war.h"

#include "../march/afield.h"
#include "../world/on_map.h"
#include "server/features/status.h"
#include "server/world/mail.h"

namespace {

class AtWar : public OnMap {
 protected:
  AtWar() {
    game().Get<server::Army>() = {.troops = {{1, 3, 3000}}};
    game().Get<server::Wall>() = {};
    game().Get<server::Player>().energy = 50;
  }

  server::Game& game() { return server.game(); }
  static MarchManager& marches() { return MarchManager::instance(); }
  static uint32_t AtHome() { return SoldierManager::instance().GetMySoldierInfo(1, 3).nNum3; }
  server::Ruler& RulerAt(uint32_t x, uint32_t y) {
    return server::ChangeRuler(game(), server::TileAt(game(), {x, y}).ruler);
  }
  server::Ruler& Stranger() { return RulerAt(205, 188); }
  CombatData LastReport() {
    return CombatDataConvert(game().Get<server::Mailbox>().mails.rbegin()->second.unit.szExtData16);
  }

  void SendStrongest() {
    Tap("MaxForce");
    Tap("StartBattle");
    if (engine::Find("Button1")) Tap("Button1");  // the shield ends
  }
  void March(int32_t x, int32_t y, const std::string& button) {
    TapTile(x, y);
    Tap(button);
    SendStrongest();
    ASSERT_EQ(marches().MarchMap.size(), 1u);
    Walk();
  }
  void Walk() {
    ASSERT_FALSE(marches().MarchMap.empty());
    Skip(static_cast<double>(marches().MarchMap.begin()->second.end) - now() + 1);
  }
  void TapInOverview(const std::string& button) {
    if (!engine::Find("March/ArmyInfoWin")) Tap("army_dock");
    hands::Pass(1.5);  // a prompt lies over the tabs
    Tap("situation_tab");
    Tap(button, "situation_grid");
  }
  void BeOccupied() {
    server::EndStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD);
    server::SendIncoming(game(),
                         {combat_type_occupy, Stranger().id, 203, 187, "", {{0, 0, 1, 1, 20}}, 30});
    Skip(1);
    EXPECT_TRUE(engine::Find("defense_warn_icon"));
    Skip(30);
    ASSERT_EQ(marches().Besieged_Info.EnemyID, Stranger().id);
  }
};

TEST_F(AtWar, PlundersACityWhoseRulerStrikesBack) {
  Stranger().army = {{0, 0, 1, 1, 10}};
  Stranger().owned = {500, 1000, 0, 50};
  OpenMap();
  March(205, 188, "attack_btn");
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::FormatTip(440));
  EXPECT_EQ(LastReport().DefenderName, Stranger().name);
  EXPECT_EQ(server::Marches(game()).begin()->second.loot.goods, (server::Goods{100, 200, 0, 10}));
  EXPECT_FALSE(server::GetRuler(game(), server::kPlayerId).shielded);
  EXPECT_LT(AtHome(), 2000u);
  Walk();
  EXPECT_THAT(marches().MarchMap, IsEmpty());
  EXPECT_GT(AtHome(), 2900u);

  Skip(3660);
  EXPECT_EQ(marches().DefList.size(), 1u);
  EXPECT_EQ(marches().ReceivedAssistList.size(), 1u);
  Skip(130);
  EXPECT_EQ(LastReport().AttackerName, Stranger().name);
}

TEST_F(AtWar, ReadsTheReportAndWatchesTheBattle) {
  Stranger().army = {{0, 0, 1, 1, 10}};
  OpenMap();
  March(205, 188, "attack_btn");
  hands::Pass(1.5);
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  EXPECT_EQ(TextOf("battle_title"), "Victory over " + Stranger().name);
  Tap("watch_btn");
  hands::Pass(3);
  Tap("skip_btn");
  hands::Pass(4);
  EXPECT_EQ(TextOf("verdict"), "Victory");
}

TEST_F(AtWar, GathersAtASiteUntilRecalled) {
  OpenMap();
  March(202, 188, "attack_btn");
  EXPECT_EQ(marches().CollectMap.size(), 1u);
  EXPECT_EQ(server::HolderOf(game(), {202, 188}).ruler, server::kPlayerId);
  Skip(120);
  TapInOverview("operate_btn");
  EXPECT_GT(server::Marches(game()).begin()->second.loot.goods.iron, 0u);
  EXPECT_EQ(server::HolderOf(game(), {202, 188}).ruler, 0u);
  Walk();
  EXPECT_EQ(AtHome(), 3000u);
}

TEST_F(AtWar, OccupiesACityAndLeavesIt) {
  Stranger().army = {{0, 0, 1, 1, 10}};
  Stranger().owned = {8000, 8000, 8000, 8000};
  OpenMap();
  March(205, 188, "besiege_btn");
  Skip(1800);
  ASSERT_EQ(marches().SiegeMap.size(), 1u);
  TapInOverview("detail_btn");
  EXPECT_EQ(TextOf("gold_label", "March/SiegeDetailWin").substr(0, 2), "50");
  Tap("recall_btn", "March/SiegeDetailWin");
  Tap("Button1");
  EXPECT_THAT(marches().SiegeMap, IsEmpty());
  EXPECT_FALSE(engine::Find("March/SiegeDetailWin"));
  EXPECT_NEAR(Stranger().owned.gold, 7500, 9);
}

TEST_F(AtWar, IsOccupiedAndStrikesBack) {
  OpenMap();
  BeOccupied();
  marches().StartResMarch(202, 188, {{0, 0, 1, 3, 5}});
  Settle();
  EXPECT_EQ(TextOf("content_text"), PelmCmn::FormatTip(426));
  Tap("counter_btn");
  Tap("couter_btn");
  SendStrongest();
  hands::Pass(3);
  Tap("skip_btn");
  hands::Pass(4);
  Settle();
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  EXPECT_FALSE(engine::Find("March/BesiegedWarnWin"));
}

TEST_F(AtWar, IsFreedByAShieldOrByAGuildMate) {
  EnterGame();
  BeOccupied();
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD, 60);
  Skip(1);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  BeOccupied();
  Skip(600);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
}

TEST_F(AtWar, ChoosesADefenderAndSendsHimHome) {
  EnterGame();
  server::CallForHelp(game(), combat_type_assist_defender, 10);
  server::CallForHelp(game(), combat_type_assist_defender, 9000);
  Skip(11);
  Tap("assist_warn_icon");
  Tap("operate_btn", "item00");
  Tap("accept_btn");
  EXPECT_EQ(game().Get<server::Reinforcements>().defender, 1u);
  EXPECT_TRUE(engine::Find("defender_icon"));
  Tap("operate_btn", "item00");
  Tap("return_btn");
  EXPECT_EQ(marches().GetRecievedAssist(), 0u);
  EXPECT_EQ(marches().ReceivedAssistList.size(), 1u);
}

TEST_F(AtWar, StrikesBackWithAReinforcement) {
  EnterGame();
  server::CallForHelp(game(), combat_type_assist_defender, 10);
  BeOccupied();
  Tap("siege_warn_icon");
  Tap("assistant_btn");
  sent.clear();
  Tap("counter_btn");
  EXPECT_EQ(sent.at(0).size(), 21u);
  EXPECT_EQ(server::OccupierAtHome(game()).ruler, 0u);
  hands::Pass(3);
  Tap("skip_btn");
  hands::Pass(4);
  Settle();
}

TEST_F(AtWar, RescuesAndReinforcesAGuildMate) {
  server::Hold(game(), {207, 187}, {Stranger().id, {{0, 0, 1, 1, 5}}, game().Now()});
  OpenMap();
  March(207, 187, "rescue_btn");
  EXPECT_EQ(server::HolderOf(game(), {207, 187}).ruler, 0u);
  Walk();
  OpenMap();
  March(207, 187, "assist_btn");
  EXPECT_EQ(marches().SentAssistMap.size(), 1u);
  TapInOverview("operate_btn");
  EXPECT_THAT(marches().SentAssistMap, IsEmpty());
  EXPECT_EQ(server::HelperOf(game(), RulerAt(207, 187).id).ruler, 0u);
}

TEST_F(AtWar, SaysWhyAMarchIsRefused) {
  struct Case {
    uint32_t number;
    int32_t code, tip;  // tip 0: nothing is said
  };
  const Case cases[] = {
      {12200, -2, 303},   {12200, -5, 232},   {12200, -6, 287},  {12200, -7, 0},
      {12200, -8, 422},   {12200, -9, 423},   {12200, -98, 442}, {12200, -99, 426},
      {12200, -100, 459}, {12200, -101, 459}, {12300, -98, 483}, {12300, -99, 426},
      {12900, -98, 0},    {12900, -99, 426},  {13000, -98, 483}, {13000, -5, 0},
      {13350, -98, 482},  {13350, -99, 0},    {13350, -4, 0},    {13400, -99, 0},
      {13450, -5, 0},     {13100, -20, 382},  {13100, -21, 383}, {13100, -99, 426},
      {13100, -8, 0}};
  EnterGame();
  for (const auto& [number, code, tip] : cases) {
    marches().now_march_soldier = {{0, 0, 1, 3, 5}};
    Hear(number, STC_GAMECMD_START_COMBAT_PVP_T{code});
    std::string said;
    for (const char* label : {"pop_text", "content_text"})
      said += engine::Find(label) ? TextOf(label) : "";
    EXPECT_EQ(said, tip ? PelmCmn::FormatTip(tip) : "") << number << " " << code;
    EXPECT_EQ(AtHome(), 3000u);
    PelmCmn::SendMessage(PrefabName::PopWarnWin, "DismissPanel");
    PelmCmn::SendMessage(PrefabName::PopSiegeWarnWin, "DismissPanel");
    Settle();
  }
}

TEST_F(AtWar, SendsTheTargetAndThenTheArmy) {
  EnterGame();
  sent.clear();
  const std::vector<ArmyDeploy> army{{1, 2, 4, 9, 5}};
  marches().StartPvpMarch(combat_pvp_mode_occupy, 7, 8, army);
  marches().StartRescueMarch(7, 8, 99, army);
  marches().StartAssistMarch(7, 8, 99, army);
  marches().StartDragonSummonMarch(7, 8, army);
  Settle();
  sent.resize(4);
  EXPECT_THAT(sent, ElementsAre(Words32({12200, 7, 8, 2, 20, 1, 2, 4, 9, 5}, {6}),
                                Words32({13350, 7, 8, 99, 0, 20, 1, 2, 4, 9, 5}, {6}),
                                Words32({13100, 99, 0, 20, 1, 2, 4, 9, 5}, {6}),
                                Words32({13450, 7, 8, 20, 1, 2, 4, 9, 5}, {6})));
}

}  // namespace
