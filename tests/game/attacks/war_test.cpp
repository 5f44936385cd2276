// The usual courses of war, on both sides, played by taps against the local server.
#include "game/attacks/at_war.h"
#include "guild/guild_manager.h"
#include "items/items_manager.h"
#include "march/attacks.h"
#include "march/overview/march_detail_win.h"
#include "march/siege/besieged_warn_win.h"
#include "replay/battle_log_win.h"
#include "server/features/social/friends/friends.h"
#include "shell/windows/depth.h"
#include "shell/windows/shortcuts.h"
#include "social/mail/composers.h"

namespace {

TEST_F(AtWar, PlundersACityWhoseRulerStrikesBack) {
  Stranger().army = Few();
  Stranger().owned = {500, 1000, 0, 50};
  OpenMap();
  March(205, 188, "attack_btn");
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::FormatTip(MB_TEXT::WON_BATTLE_RETURN));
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

TEST_F(AtWar, TroopsStayInSightWhileTheyArriveAndTurnBack) {
  Stranger().army = Few();
  game().Get<server::Army>().troops = {{1, 3, 30'000}};
  OpenMap();
  size_t sent_out = 0;
  const auto stay_in_sight = [&](const char* who) {
    for (int frame = 0; frame < 90; frame++) {
      hands::Frames();
      const size_t seen =
          marches().MarchMap.size() + marches().CollectMap.size() + marches().SentAssistMap.size();
      ASSERT_EQ(seen, sent_out) << who << ", frame " << frame;
    }
  };
  for (const auto& [x, y, button] :
       {std::tuple{202, 188, "attack_btn"}, std::tuple{207, 187, "assist_btn"},
        std::tuple{205, 188, "attack_btn"}}) {
    TapTile(x, y);
    Tap(button);
    SendStrongest();
    sent_out++;
    int64_t arrives = 0;
    for (const auto& [event, march] : marches().MarchMap) arrives = std::max(arrives, march.end);
    Skip(static_cast<double>(arrives) - now() - .5);
    stay_in_sight(button);
  }
  marches().RecallCollectArmy(202, 188);
  stay_in_sight("gatherers");
  const SentAssistDefender helpers = marches().SentAssistMap.begin()->second;
  marches().RecallAssistArmy(helpers.nAccountID1, helpers.nID2);
  stay_in_sight("helpers");
  EXPECT_EQ(marches().MarchMap.size(), sent_out);
}

TEST_F(AtWar, ReadsTheReportAndWatchesTheBattle) {
  Stranger().army = Few();
  OpenMap();
  March(205, 188, "attack_btn");
  hands::Pass(1.5);
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  EXPECT_EQ(TextOf("battle_title"), "Victory over " + Stranger().name);
  Tap("watch_btn");
  WatchBattle();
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
  Stranger().army = Few();
  Stranger().owned = {8000, 8000, 8000, 8000};
  OpenMap();
  March(205, 188, "besiege_btn");
  Skip(1800);
  ASSERT_EQ(marches().SiegeMap.size(), 1u);
  TapInOverview("detail_btn");
  EXPECT_EQ(TextOf("gold_label", "March/SiegeDetailWin").substr(0, 2), "50");
  const uint32_t diamonds = player().owned.diamonds;
  Tap("recall_btn", "March/SiegeDetailWin");
  EXPECT_EQ(TextOf("Text1"), PelmCmn::FormatTip(MB_TEXT::SURE_RECALL_TROOPS, 10));
  Tap("Button1");
  EXPECT_EQ(player().owned.diamonds, diamonds - 10);
  EXPECT_THAT(marches().SiegeMap, IsEmpty());
  EXPECT_FALSE(engine::Find("March/SiegeDetailWin"));
  EXPECT_NEAR(Stranger().owned.gold, 7500, 9);
}

TEST_F(AtWar, IsOccupiedAndStrikesBack) {
  OpenMap();
  BeOccupied();
  // A site and the occupier's city.
  for (const auto& [x, tip] :
       {std::pair(202, MB_TEXT::NOT_MARCH_UNDER_SIEGE), {205, MB_TEXT::NOT_ATTACK_BESIEGER}}) {
    Dismiss();
    TapTile(x, 188);
    Tap("attack_btn");
    SendStrongest();
    EXPECT_EQ(TextOf("content_text"), PelmCmn::FormatTip(tip));
    EXPECT_EQ(AtHome(), 3000u);
  }
  Tap("counter_btn");
  Tap("couter_btn");
  SendStrongest();
  WatchBattle();
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  EXPECT_FALSE(engine::Find("March/BesiegedWarnWin"));
}

TEST_F(AtWar, LocatingTheOccupierAfterALostStrikeLeavesNoWindowOverTheMap) {
  EnterGame();
  Tap("bag_dock");  // the siege comes while the player is busy
  DropShield();
  server::SendIncoming(game(), {combat_type_occupy, Stranger().id, 203, 187, "", Horde(), 30});
  Skip(31);
  Dismiss();
  BesiegedWarnWin::OpenWindow();
  Settle();
  Tap("couter_btn");
  SendStrongest();
  WatchBattle();
  ASSERT_EQ(TextOf("verdict"), "Defeat");
  Tap("locate_btn", BattleLogWin::kPath);
  EXPECT_EQ(CommonData::GetMaxDepth(), 0);
  EXPECT_EQ(SceneManager::now_scene, WORLD_MAP);
}

TEST_F(AtWar, LocatingTheOccupierKeepsALetterThatWasBegun) {
  EnterGame();
  BeOccupied();
  Dismiss();
  PelmCmn::WritePrivateMail(Mate().name);
  Settle();
  hands::Type("content_input", "Help!");
  BesiegedWarnWin::OpenWindow().LocatePlayer();
  Settle();
  EXPECT_FALSE(engine::Find(BesiegedWarnWin::kPath));
  EXPECT_TRUE(engine::Find(WriteMessageWin::kPath));
}

// A strike at occupiers names no target: it hits whoever occupies the city by then.
TEST_F(AtWar, StrikesFromAReportAtTheRulerItNames) {
  const auto strike_again = [&] {
    WatchBattle();
    BattleLogWin::OpenWindow().InitialByMail(LastMail(), false);
    Settle();
    Tap("attack_btn", BattleLogWin::kPath);
    SendStrongest();
  };
  EnterGame();
  BeOccupied({{0, 0, 1, 1, 100}});
  marches().CounterSiege(0, 0, {{0, 0, 1, 3, 1}});
  strike_again();
  EXPECT_EQ(server::OccupierAtHome(game()).ruler, 0u);
  strike_again();
  ASSERT_EQ(marches().MarchMap.size(), 1u);
  EXPECT_EQ(marches().MarchMap.begin()->second.nPosX6, 205u);
}

TEST_F(AtWar, IsFreedByAShieldOrByAGuildMate) {
  EnterGame();
  BeOccupied();
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD, 60);
  Skip(1);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  BeOccupied();
  PopSiegeWarnWin::OpenWindow("");
  Skip(600);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  EXPECT_FALSE(engine::Find(PopSiegeWarnWin::kPath));
}

TEST_F(AtWar, ChoosesADefenderAndSendsThemHome) {
  game().Get<server::Wall>().guards = Horde();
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

TEST_F(AtWar, LeavingTheGuildSendsAlliesHomeButNotFriends) {
  const auto help = [&](const server::Ruler& host) {
    marches().StartAssistMarch(host.x, host.y, host.id, {{0, 0, 1, 3, 300}});
    Settle();
  };
  EnterGame();
  server::CallForHelp(game(), combat_type_assist_defender, 10);
  server::CallForHelp(game(), combat_type_assist_defender, 9000);
  help(Mate());
  Walk();
  help(server::MatesByDistance(game(), server::kPlayerId).back());
  help(RulerAt(197, 191));  // a friend in another guild
  ASSERT_EQ(marches().ReceivedAssistList.size(), 2u);
  ASSERT_EQ(marches().SentAssistMap.size(), 1u);
  GuildManager::instance().SureQuitGuild();
  Skip(1);
  EXPECT_THAT(marches().ReceivedAssistList, IsEmpty());
  EXPECT_THAT(server::Incomings(game()), IsEmpty());
  EXPECT_THAT(marches().SentAssistMap, IsEmpty());
  while (!marches().MarchMap.empty()) Walk();
  EXPECT_EQ(marches().SentAssistMap.size(), 1u);
  EXPECT_EQ(AtHome(), 2700u);
}

TEST_F(AtWar, StrikesBackWithAReinforcement) {
  EnterGame();
  BeOccupied();
  server::CallForHelp(game(), combat_type_assist_defender, 10);
  Skip(11);
  Tap("siege_warn_icon");
  Tap("assistant_btn");
  sent.clear();
  const uint32_t mails = game().Get<server::Mailbox>().last_id;
  Tap("counter_btn");
  EXPECT_EQ(sent.at(0).size(), 21u);
  EXPECT_EQ(server::OccupierAtHome(game()).ruler, 0u);
  WatchBattle();
  EXPECT_EQ(TextOf("verdict"), "Victory");
  EXPECT_EQ(game().Get<server::Mailbox>().last_id, mails);
  Tap("locate_btn", BattleLogWin::kPath);
  const auto corner = [] {
    return std::pair(grid().SlotAt(0, 0).mapX(), grid().SlotAt(0, 0).mapY());
  };
  const auto located = corner();
  GoTo(205, 188);
  EXPECT_EQ(located, corner()) << "the occupier's city, not the ally's";
}

TEST_F(AtWar, RescuesAndReinforcesAGuildMate) {
  server::Hold(game(), {207, 187}, {Stranger().id, {{0, 0, 1, 1, 5}}, game().Now()});
  OpenMap();
  March(207, 187, "rescue_btn");
  EXPECT_EQ(server::HolderOf(game(), {207, 187}).ruler, 0u);
  Walk();
  March(207, 187, "assist_btn");
  ASSERT_EQ(marches().SentAssistMap.size(), 1u);
  const auto& helping = marches().SentAssistMap.begin()->second;
  marches().ReqAssistArmyInfo(helping.nAccountID1, helping.nID2);
  Settle();
  Tap("close", MarchDetailWin::kPath);
  TapInOverview("operate_btn");
  EXPECT_THAT(marches().SentAssistMap, IsEmpty());
  EXPECT_FALSE(server::StayingAt(game(), 207, 187));
}

TEST_F(AtWar, ArmiesThatTurnBackOnTheWayAreSeenToComeHome) {
  player().owned.diamonds = 1000;
  EnterGame();
  const Troops army{{0, 0, 1, 3, 300}};
  const std::function<void()> starts[] = {
      [&] { marches().StartHolyCityMarch(205, 185, army); },
      [&] { marches().StartCrystalMineMarch(202, 185, army); },
      [&] { marches().StartAssistMarch(207, 187, Mate().id, army); }};
  for (const auto& start : starts) {
    start();
    Skip(3);
    ASSERT_EQ(marches().MarchMap.size(), 1u);
    marches().RecallMarchTroops(marches().MarchMap.begin()->first);
    Settle();
    Walk();
    EXPECT_THAT(marches().MarchMap, IsEmpty());
    EXPECT_EQ(AtHome(), 3000u);
  }
}

TEST_F(AtWar, AFriendOutsideTheGuildIsRescuedAndReinforcedToo) {
  game().Get<server::Friends>().all.push_back({Stranger().id});
  server::Occupy(game(), Stranger().id, {server::Others(game()).back()->id, Few(), game().Now()});
  OpenMap();
  March(205, 188, "rescue_btn");
  EXPECT_EQ(server::HolderOf(game(), {205, 188}).ruler, 0u);
  Walk();
  OpenMap();
  March(205, 188, "assist_btn");
  EXPECT_TRUE(server::StayingAt(game(), 205, 188));

  // The troops can be called home even from somebody who is no longer a friend.
  game().Get<server::Friends>().all.pop_back();
  RestartAfter(1);
  TapInOverview("operate_btn");
  EXPECT_FALSE(server::StayingAt(game(), 205, 188));
}

TEST_F(AtWar, MinesCrystalsUntilTheMineIsEmpty) {
  OpenMap();
  const uint32_t before = ItemsManager::instance().GetItem(ItemExcelID::CRYSTAL).nNum2;
  March(202, 185, "attack_btn");
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::START_COLLECT_CRYSTAL));
  ASSERT_EQ(marches().CollectMap.size(), 1u);
  const Collection mining = marches().CollectMap.begin()->second;
  ASSERT_GT(mining.nLoad10, 0u);
  RestartAfter(static_cast<double>(mining.end) - now() + 600);
  EXPECT_THAT(marches().CollectMap, IsEmpty());
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::CRYSTAL).nNum2, before + mining.nLoad10);
  EXPECT_EQ(LastMail().nFlag4, MAIL_FLAG_SHOW_LOOT);
  EXPECT_EQ(AtHome(), 3000u);
}

TEST_F(AtWar, LosesAnArmyToARulerWhoThenOccupiesTheCity) {
  Stranger().army = Horde();
  Stranger().force = UINT32_MAX;
  server::SetGuild(game(), server::kPlayerId, 0);
  OpenMap();
  March(205, 188, "attack_btn");
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::MARCH_LOSE_RETURN_CITY));
  EXPECT_THAT(marches().MarchMap, IsEmpty());
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12), "Defeated by " + Stranger().name);
  const uint32_t lost = 3000 - AtHome();
  EXPECT_GT(lost, 1000u);
  ASSERT_EQ(SoldierManager::instance().HurtSoldierMap.size(), 1u);
  EXPECT_LT(SoldierManager::instance().HurtSoldierMap.begin()->second.nNum3, lost);

  Skip(46);
  EXPECT_THAT(server::GetRuler(game(), Stranger().id).army, IsEmpty()) << "they are on their way";
  Skip(120);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, Stranger().id);
}

TEST_F(AtWar, AnOccupationEndsByItselfWithItsWholeLoad) {
  Stranger().army = Few();
  Stranger().owned = {8000, 8000, 8000, 8000};
  OpenMap();
  March(205, 188, "besiege_btn");
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::BESIEGED_OK_LOOT));
  Dismiss();
  marches().StartPvpMarch(combat_pvp_mode_loot, 205, 188, Few());
  Settle();
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::CITY_BESIEGED_BY_YOU))
      << "a city that one occupies can't be attacked";
  Dismiss();
  for (const bool befriended : {false, true}) {
    if (befriended) game().Get<server::Friends>().all.push_back({Stranger().id});
    cache().GPSRefreshAllUnit();
    TapTile(205, 188);
    for (const char* button : {"attack_btn", "besiege_btn", "assist_btn", "rescue_btn"})
      EXPECT_FALSE(hands::Shown(button)) << button << befriended;
    Dismiss();
  }
  const auto siege = marches().SiegeMap.at(Stranger().id);
  server::SetGuild(game(), Stranger().id, 0);
  Skip(3610);
  Stranger().army = Few();  // without the troops trained meanwhile
  Skip(static_cast<double>(siege.end) - now() + 1);
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::MARCH_BEGIN_RETURN));
  EXPECT_THAT(marches().SiegeMap, IsEmpty());
  ASSERT_EQ(server::Marches(game()).size(), 1u);
  EXPECT_EQ(server::Marches(game()).begin()->second.loot.goods.oil * 4, siege.nLoad6);
  Walk();
  hands::Pass(1.5);
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12), "Back from (205,188)");
}

TEST_F(AtWar, AHolyCityOrADragonSendsTheSurvivorsHome) {
  EnterGame();
  for (const bool dragon : {false, true}) {
    const Troops army{{0, 0, 1, 3, 300}};
    dragon ? marches().StartDragonMarch(206, 186, army)
           : marches().StartHolyCityMarch(205, 185, army);
    Settle();
    EXPECT_EQ(Said(),
              PelmCmn::FormatTip(MB_TEXT::MARCH_OK, dragon ? 206 : 205, dragon ? 186 : 185));
    Walk();
    EXPECT_EQ(LastReport().nCombatType, dragon ? 130u : 105u);
    Skip(600);
    EXPECT_THAT(marches().MarchMap, IsEmpty());
  }
}

TEST_F(AtWar, TheServerRefusesWhatMayNotBeAttacked) {
  Stranger().shielded = true;
  EnterGame();
  const Troops army{{0, 0, 1, 3, 5}};
  for (const auto& [x, y, tip] : {std::tuple(205, 188, MB_TEXT::CAN_NOT_ATTACK_PROTECT),
                                  {207, 187, MB_TEXT::CAN_NOT_ATTACK_ALLIANCE},
                                  {203, 188, MB_TEXT::TARGET_NOT_EXIST}}) {
    marches().StartPvpMarch(combat_pvp_mode_loot, x, y, army);
    Settle();
    EXPECT_EQ(Said(), PelmCmn::FormatTip(tip));
    Dismiss();
  }
  marches().StartAssistMarch(207, 187, Mate().id, army);
  Settle();
  for (const bool arrived : {false, true}) {
    if (arrived) Walk();
    Dismiss();
    marches().StartAssistMarch(207, 187, Mate().id, army);
    Settle();
    EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::ASSISTED_LIMIT_WITHIN_TIME));
  }
  EXPECT_EQ(AtHome(), 2995u);
}

TEST_F(AtWar, NoReportLeadsTroopsToACityThatTheyOccupy) {
  Stranger().army = Few();
  OpenMap();
  March(205, 188, "besiege_btn");
  Dismiss();
  OpenMarchDeployment(combat_type_pvp, 205, 188);
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::CITY_BESIEGED_BY_YOU));
  Dismiss();
  OpenMarchDeployment(combat_type_counter, 205, 188);
  EXPECT_TRUE(engine::Find(SoldierDeployWin::kPath)) << "both besiege each other";
}

TEST_F(AtWar, NoSiteIsHeldByAGuildMate) {
  server::SetGuild(game(), server::kPlayerId, RulerAt(203, 190).guild);
  OpenMap();
  March(201, 192, "attack_btn");
  EXPECT_EQ(marches().CollectMap.size(), 1u);
}

class AtWarInTheNorth : public AtWar {
 protected:
  AtWarInTheNorth() : AtWar(server::World::kNorthGate) {}
};

TEST_F(AtWarInTheNorth, TheGuildSavesACityWithoutAGuard) {
  server::SetGuild(game(), server::kPlayerId, server::kIronDawn);
  EnterGame();
  DropShield();
  server::CallForHelp(game(), combat_type_assist_defender, 10);
  BeAttacked(combat_type_occupy, Few());
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12), "Victory over " + Stranger().name);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
}

TEST_F(AtWarInTheNorth, WithoutAGuildThePlayerWaitsOutTheSiege) {
  EnterGame();
  BeOccupied();
  EXPECT_THAT(marches().ReceivedAssistList, IsEmpty());
  RestartAfter(3 * 3600);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, Stranger().id);
  Skip(3600);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  marches().StartResMarch(202, 188, {{0, 0, 1, 3, 5}});
  Settle();
  Walk();
  EXPECT_EQ(marches().CollectMap.size(), 1u);
}

}  // namespace
