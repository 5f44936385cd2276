// Marches on the local server, as the player follows them.
#include "city/speed_up/accelerate_manager.h"
#include "game/march/afield.h"
#include "items/items_manager.h"
#include "protocol/attacks.h"
#include "protocol/expedition.h"
#include "protocol/siege.h"
#include "server/world/map.h"
#include "server/world/people.h"
#include "server/world/status.h"
#include "world/march_time.h"
#include "world/tile_cache.h"

namespace {

using testing::MatchesRegex;

class Marching : public Afield {
 protected:
  // Opens sites that nobody guards: one with 2 iron per second, and a mine with 3 crystals per
  // minute, up to 30.
  void OpenSites() {
    server::OnMarch(game(), combat_type_worldres, {[](server::Game& world, server::March& march) {
                      server::Gather(world, march, {.type = 1, .level = 3, .rate = 2});
                    }});
    server::OnMarch(game(), combat_type_diamond_ore,
                    {[](server::Game& world, server::March& march) {
                      server::Gather(world, march, {.level = 2, .rate = 3, .most = 30});
                    }});
  }
  static constexpr uint32_t kPlainMarch =
      combat_type_guildwar;  // such a march only goes and returns
  const server::March& OnlyMarch() { return server::Marches(game()).begin()->second; }
};

TEST_F(Marching, AMarchIsRecalledForDiamondsAndComesBackTheWayItWent) {
  March(combat_type_pvp, "Ann[FF0000]");
  EnterGame();
  EXPECT_TRUE(engine::Find("march_warn_icon"));
  Skip(100);
  const uint32_t diamonds = player().owned.diamonds;
  OpenArmy("situation_tab");
  EXPECT_EQ(TextOf("march_label"), "Marches 1 / 5");
  EXPECT_EQ(TextOf("target_label"), engine::EscapeMarkup("Ann[FF0000]") + " (130,140)");
  EXPECT_THAT(TextOf("progress_label"), MatchesRegex("On the way: 8m1.s"));

  TapInRow(0, "detail_btn");
  EXPECT_THAT(Places(kDetail), ElementsAre("1: 100 Scout tank"));
  EXPECT_EQ(Words(hands::The("status_obj")), "On the march|Load 3K");
  Tap("recall_btn");
  EXPECT_EQ(TextOf("Text1"), "Order these troops home for 10 diamonds?");
  Agree();
  EXPECT_FALSE(engine::Find(kDetail));
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds - 10);
  EXPECT_THAT(TextOf("progress_label"), MatchesRegex("Coming home: 1m4.s"));
  TapInRow(0, "detail_btn");
  EXPECT_FALSE(engine::Find("recall_btn"));
  Tap("back_btn");

  EXPECT_EQ(Owned(1, 1), 400u);
  Skip(110);
  EXPECT_EQ(Owned(1, 1), 500u);
  EXPECT_THAT(Rows(kArmy), IsEmpty());
  EXPECT_FALSE(engine::Find("march_warn_icon"));
}

TEST_F(Marching, BothLegsAreSpedUp) {
  player().x = player().y = 399;  // farther than one item shortens
  const uint64_t id = March(kPlainMarch, "").id;
  EnterGame();
  const int64_t end = marches().MarchMap.at(id).end;
  OpenArmy("situation_tab");
  TapInRow(0, "operate_btn");
  Tap("use_btn", "acc_grid");
  const int64_t sooner = marches().MarchMap.at(id).end;
  EXPECT_EQ(sooner, end - 3600);
  ComeBackAfter(1);
  EXPECT_NEAR(marches().MarchMap.at(id).end, sooner, 1) << "the server agrees";

  for (const uint32_t leg : {1, 3}) {
    EXPECT_EQ(marches().MarchMap.at(id).nMarchType3, leg);
    AccelerateManager::instance().InstantAcc(id, 6);
    Settle();
  }
  EXPECT_THAT(marches().MarchMap, IsEmpty());
  EXPECT_EQ(Owned(1, 1), 500u);
}

TEST_F(Marching, TheSpeedUpWindowClosesWhenTheMarchTurns) {
  const uint64_t id = March(kPlainMarch, "").id;
  EnterGame();
  Skip(300);
  OpenArmy("situation_tab");
  TapInRow(0, "operate_btn");
  marches().GetAtkWarSituation();
  Settle();
  EXPECT_TRUE(engine::Find("instant_btn")) << "still on its way out";

  server::SendHome(game(), id);
  marches().GetAtkWarSituation();
  Settle();
  EXPECT_FALSE(engine::Find("instant_btn")) << "its price was that of the way out";
}

TEST_F(Marching, TheSpeedUpWindowClosesAsSoonAsTheMarchArrives) {
  const uint64_t id = March(combat_type_pvp, "Ann").id;
  EnterGame();
  const auto march = marches().MarchMap.at(id);
  const auto closes = [&](uint16_t command, const auto& push) {
    marches().SpeedUp(march);
    Settle();
    EXPECT_TRUE(engine::Find("instant_btn"));
    Hear(command, push);
    EXPECT_FALSE(engine::Find("instant_btn")) << "the next tap would pay for the way home";
  };
  closes(GAMECMD_COMBAT_RESULT_PVP, STC_GAMECMD_COMBAT_RESULT_PVP_T{.nEventID1 = id});
  closes(
      GAMECMD_COMBAT_RESULT_WORLDRES,
      STC_GAMECMD_COMBAT_RESULT_WORLDRES_T{.nEventID1 = id, .nCombatResult2 = combat_result_lose});
  closes(GAMECMD_COMBAT_RESULT_RESCUE, STC_GAMECMD_COMBAT_RESULT_RESCUE_T{.nEventID1 = id});
}

TEST_F(Marching, ATapDuringTheArrivalPaysForNothing) {
  const uint64_t id = March(kPlainMarch, "").id;
  EnterGame();
  const auto end = static_cast<double>(marches().MarchMap.at(id).end);
  ++marches().MarchMap.at(id).end;  // as if the news of its start had taken until the next second
  Skip(end - now() - 3);
  marches().SpeedUp(marches().MarchMap.at(id));
  Settle();
  const uint32_t diamonds = player().owned.diamonds;
  const engine::Vec button = hands::Middle(hands::The("instant_btn"));
  while (now() < end - .05) hands::Frames();
  engine::TouchDown(0, button);
  hands::Frames(6);  // the news of the arrival waits for the finger
  engine::TouchUp(0, button);
  hands::Frames();
  Settle();
  EXPECT_EQ(marches().MarchMap.at(id).nMarchType3, march_type_back_no_combat);
  EXPECT_EQ(player().owned.diamonds, diamonds);
}

TEST_F(Marching, TheQuestionAboutARecallClosesWhenTheMarchTurns) {
  March(kPlainMarch, "");
  EnterGame();
  OpenArmy("situation_tab");
  TapInRow(0, "detail_btn");
  Tap("recall_btn");
  EXPECT_TRUE(engine::Find("PopWindow/PopConfirmWin"));
  Skip(600);
  EXPECT_FALSE(engine::Find("PopWindow/PopConfirmWin")) << "its answer would do nothing";
}

TEST_F(Marching, ANoticeStaysWhenTheMarchTurnsWhoseDetailsItCovers) {
  March(kPlainMarch, "");
  EnterGame();
  OpenArmy("situation_tab");
  TapInRow(0, "detail_btn");
  using Push = STC_GAMECMD_MARCH_BACK_BURIED_TREASURE_T;
  Hear(GAMECMD_MARCH_BACK_BURIED_TREASURE,
       Push{.bDestroyed1 = 1, .nDestroyReason2 = Push::destroy_reason_fail});
  Skip(600);
  EXPECT_FALSE(engine::Find(kDetail));
  EXPECT_TRUE(engine::Find("PopWindow/PopConfirmWin")) << "the player hasn't read it";
}

TEST_F(Marching, OneComesHomeWhileTheGameIsClosed) {
  March(kPlainMarch, "");
  EnterGame();
  RestartAfter(900);
  ASSERT_EQ(marches().MarchMap.size(), 1u);
  EXPECT_EQ(Owned(1, 1), 400u);
  RestartAfter(400);
  EXPECT_THAT(marches().MarchMap, IsEmpty());
  EXPECT_EQ(Owned(1, 1), 500u);
}

TEST_F(Marching, GatherersBringWhatTheRowSaidWhenTheyWereRecalled) {
  OpenSites();
  March(combat_type_worldres, "1*3");
  EnterGame();
  OpenArmy("situation_tab");
  EXPECT_EQ(TextOf("target_label"), "Iron mine Lv.3 (130,140)");
  ComeBackAfter(700);
  OpenArmy("situation_tab");
  EXPECT_THAT(TextOf("progress_label"), MatchesRegex("Gathered 2[01]. / 3K"));
  TapInRow(0, "detail_btn");
  EXPECT_EQ(Words(hands::The("status_obj")), "Gathering|7.2K per hour, 23m left");
  Tap("back_btn");

  sent.clear();
  TapInRow(0, "operate_btn");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_RECALL_ARMY_COLLECT, 130, 140}));
  EXPECT_EQ(Told(), "Your troops have turned for home.");
  EXPECT_THAT(Rows(kArmy), ElementsAre(testing::HasSubstr("Coming home")));
  EXPECT_NEAR(OnlyMarch().loot.goods.iron, 210, 10);
}

TEST_F(Marching, AClockThatIsSetBackFillsNoGatherersLoad) {
  OpenSites();
  March(combat_type_worldres, "1*3");
  EnterGame();
  ComeBackAfter(700);
  Skip(-3600);
  OpenArmy("situation_tab");
  EXPECT_EQ(TextOf("progress_label"), "Gathered 0 / 3K");
  TapInRow(0, "operate_btn");
  EXPECT_EQ(OnlyMarch().loot.goods.iron, 0u);
}

TEST_F(Marching, ABoostQuickensOnlyWhatIsStillToBeGathered) {
  OpenSites();
  March(combat_type_worldres, "1*3");
  EnterGame();
  Skip(1100);
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::COLLECT_ACC, 9000);
  Settle();
  const Collection at = marches().CollectMap.begin()->second;
  EXPECT_NEAR(at.nLootResNum9, 1005, 6);
  EXPECT_GT(at.fProduction8, 2);
  OpenArmy("situation_tab");
  Skip(at.nLeftTime6 - 30);
  TapInRow(0, "detail_btn");
  EXPECT_THAT(TextOf("collect_label", kDetail), testing::EndsWith(", 1m left"));
  Skip(31);
  EXPECT_THAT(marches().CollectMap, IsEmpty());
  EXPECT_EQ(OnlyMarch().loot.goods.iron, 3000u) << "full, they set out by themselves";
  EXPECT_FALSE(engine::Find(kDetail)) << "they no longer gather";
}

TEST_F(Marching, TroopsComeHomeToWhereTheCityHasMoved) {
  OpenSites();
  const uint64_t gatherers = March(combat_type_worldres, "1*3").id,
                 back = March(kPlainMarch, "").id;
  EnterGame();
  Skip(800);
  const uint64_t out = March(kPlainMarch, "").id;
  Skip(100);
  const MapPlace nearer = server::FreeTileNear(game(), {130, 130});
  ItemsManager::instance().UseLocateMoveItem(ItemExcelID::LOCATE_MOVE_CITY, nearer.x, nearer.y,
                                             true);
  Settle();
  const int32_t way = MarchSecondsTo(130, 140);
  ASSERT_LT(way, 200);
  const auto left = [&](uint64_t march) {
    return static_cast<double>(marches().MarchMap.at(march).end) - now();
  };
  EXPECT_NEAR(left(back), way / 2, 3) << "it was half-way home";
  marches().RecallCollectArmy(130, 140);
  marches().RecallMarchTroops(out);
  Settle();
  EXPECT_NEAR(left(gatherers), way, 3);
  EXPECT_NEAR(left(out), way / 6, 3) << "it had gone a sixth of its way";
  Skip(way + 1);
  EXPECT_EQ(Owned(1, 1), 500u);
}

TEST_F(Marching, MinersComeHomeWithTheirCrystals) {
  OpenSites();
  March(combat_type_diamond_ore, "Crystal mine");
  EnterGame();
  const uint32_t before = ItemsManager::instance().GetItem(ItemExcelID::CRYSTAL).nNum2;
  ComeBackAfter(600 + 145);
  OpenArmy("situation_tab");
  EXPECT_THAT(Rows(kArmy), ElementsAre("Crystal mine Lv.2 (130,140)|Mined 6 / 30|Details|Recall"));
  Skip(460);
  EXPECT_THAT(Rows(kArmy), ElementsAre(testing::HasSubstr("Coming home")));
  Skip(600);
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::CRYSTAL).nNum2, before + 30);
}

TEST_F(Marching, TheServerRefusesWhatCannotGoAndTakesNothingForIt) {
  player().energy = 6;
  const struct {
    std::vector<ArmyDeploy> army;
    int32_t result;
  } starts[] = {{{}, -1},
                {{{2, 0, 1, 1, 5}}, -3},
                {{{0, 0, 1, 1, 5}, {0, 0, 1, 1, 5}}, -3},
                {{{0, 0, 1, 1, 361}}, -3},
                {{{0, 0, 1, 1, 300}, {0, 1, 1, 1, 201}}, -10},
                {{{0, 0, 3, 1, 1}}, -10}};
  for (const auto& start : starts) {
    EXPECT_EQ(server::SendMarch(game(), {.army = start.army}).result, start.result);
  }
  for (int count = 0; count < 5; ++count) EXPECT_EQ(March(kPlainMarch, "").seconds, 600u);
  const server::March guns{.army = {{0, 0, 2, 1, 5}}};
  EXPECT_EQ(server::SendMarch(game(), guns).result, -4);
  EXPECT_EQ(player().energy, 1u);
  player().energy = 0;
  const uint32_t vip = std::exchange(player().vip, 7);
  EXPECT_EQ(server::SendMarch(game(), guns).result, -200);
  player().vip = vip;
  server::March& occupiers = server::Marches(game()).begin()->second;
  occupiers.combat_type = combat_type_occupy;
  server::Stay(game(), occupiers);
  EXPECT_EQ(server::SendMarch(game(), guns).result, -200) << "another may go in their place";
  EnterGame();
  EXPECT_EQ(Owned(2, 1), 100u);
}

TEST_F(Marching, AnAttackIsAnnouncedLookedAtAndCalledOff) {
  EnterGame();
  EXPECT_FALSE(engine::Find("defense_warn_icon"));
  const server::Ruler enemy = server::Members(game(), 0).at(0);
  const server::Incoming attack{combat_type_pvp, enemy.id, 100, 100, "", {{1, 2, 2, 2, 77}}, 300};
  const uint64_t id = server::SendIncoming(game(), attack);
  Skip(1);
  const auto throbs = [] { return marches().defense_anim->Get<Tween>()->running(); };
  EXPECT_TRUE(throbs());
  Tap("defense_warn_icon");
  marches().GetDefWarSituation();
  Settle();
  EXPECT_FALSE(throbs()) << "the player has seen it";
  EXPECT_EQ(TextOf("target_name"), CommonData::player_online_info.CharName + "  [100,100]");
  EXPECT_EQ(TextOf("attacker_name"), "From " + enemy.name);
  EXPECT_THAT(TextOf("time_label", "item00"), MatchesRegex("March time 4m5.s"));
  Tap("troops_btn");
  EXPECT_THAT(Places("March/EnemyTroopWin"), ElementsAre("5: 77 Long gun"));
  PelmCmn::SendMessage("March/EnemyTroopWin", "DismissPanel");

  server::CallOff(game(), id);
  Skip(1);
  EXPECT_TRUE(engine::Find("no_attack_obj"));
  EXPECT_FALSE(engine::Find("defense_warn_icon"));
  server::SendIncoming(game(), attack);
  Skip(1);
  EXPECT_TRUE(throbs()) << "news again";
}

TEST_F(Marching, AnAttackerIsFoundOnTheMapAndLostByMovingTheCity) {
  const server::Ruler enemy = server::Members(game(), 0).at(0);
  server::SendIncoming(game(), {combat_type_occupy, enemy.id, 100, 100, "Home", enemy.army, 300});
  EnterGame();
  Tap("defense_warn_icon");
  Tap("troops_btn");
  Tap("locate_btn", "March/EnemyTroopWin");
  EXPECT_FALSE(engine::Find("March/DefenseWarnWin"));
  EXPECT_EQ(SceneManager::now_scene, WORLD_MAP);
  EXPECT_TRUE(Until([&] { return TiledStorgeCacheData::instance().GetCity(enemy.x, enemy.y); }));

  const MapPlace free = server::FreeTileNear(game(), {50, 50});
  ItemsManager::instance().UseLocateMoveItem(ItemExcelID::LOCATE_MOVE_CITY, free.x, free.y, true);
  Settle();
  EXPECT_FALSE(engine::Find("defense_warn_icon"));
  EXPECT_THAT(server::Incomings(game()), IsEmpty());

  server::SendIncoming(game(), {combat_type_worldres, enemy.id, 130, 140, "", enemy.army, 300});
  Settle();
  sent.clear();
  ItemsManager::instance().UseLocateMoveItem(ItemExcelID::LOCATE_MOVE_CITY, 100, 100, true);
  Settle();
  EXPECT_THAT(SentNumbers(), testing::Contains(GAMECMD_GET_DEFEND_MARCH_STATUS))
      << "only the server knows what still comes";
  EXPECT_TRUE(engine::Find("defense_warn_icon")) << "the attack on a site does";
}

}  // namespace
