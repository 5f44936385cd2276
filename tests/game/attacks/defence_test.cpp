// What other rulers do to the player: at home, and wherever the player's troops are.
#include "game/attacks/at_war.h"
#include "march/assist/assist_troop_detail_win.h"
#include "server/features/guild/hall.h"
#include "social/chat/chat_manager.h"

namespace {

class Defending : public AtWar {
 protected:
  // Occupies the stranger's city, and waits until the stranger is about to use newly trained
  // troops.
  void Occupy() {
    Stranger().army = Few();
    OpenMap();
    March(205, 188, "besiege_btn");
    ASSERT_EQ(marches().SiegeMap.size(), 1u);
    Skip(3610);
  }
  // The owner fails to free the city, and a guild mate of theirs sets out with `army`.
  void AwaitRescuers(const Troops& army) {
    server::Ruler& rescuer = server::MutableRuler(game(), server::Others(game()).back()->id);
    server::SetGuild(game(), rescuer.id, server::FoundGuild(game(), "Two", Stranger().id).id);
    Occupy();
    Stranger().army = Few();
    rescuer.army = army;
    Skip(60);
    ASSERT_EQ(marches().DefList.size(), 1u);
    EXPECT_EQ(marches().DefList[0].nCombatType2, 109u);
    EXPECT_THAT(marches().ReceivedAssistList, IsEmpty());
  }
  // The player takes an iron site from the stranger, who then comes back with most of `army`.
  void AwaitAvengers(const Troops& army) {
    Stranger().army = army;
    server::Hold(game(), {202, 188}, {Stranger().id, Few(), game().Now()});
    OpenMap();
    March(202, 188, "attack_btn");
    ASSERT_EQ(marches().CollectMap.size(), 1u);
    Skip(46);
    ASSERT_EQ(marches().DefList.size(), 1u);
  }
  // The player reinforces a guild mate, whose own troops the stranger beats. `enemy` is what is
  // left of the stranger's army.
  void Reinforce(const Troops& enemy) {
    OpenMap();
    March(207, 187, "assist_btn");
    ASSERT_EQ(marches().SentAssistMap.size(), 1u);
    game().At(game().Now() + 1,
              server::Threat{.attacker = Stranger().id, .defender = Mate().id, .left = enemy});
    Skip(2);
    EXPECT_EQ(LastReport().nCombatType, 7u);
  }
  uint64_t MatesOccupier() { return server::HolderOf(game(), {207, 187}).ruler; }
};

// ---- at home

TEST_F(Defending, ARaidTakesWhatItCanCarryOfWhatIsNotProtected) {
  player().owned = {2'000'000, 10, 10, 10, 70};
  player().made = {};
  EnterGame();
  DropShield();
  BeAttacked(combat_type_pvp, Few());
  EXPECT_EQ(player().owned, (server::Goods{2'000'000 - 75, 10, 10, 10, 70}));  // raiders carry 300
  hands::Pass(1.5);
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  Tap("watch_btn");  // a battle without defenders
  hands::Pass(9);
  Settle();
  EXPECT_FALSE(engine::Find("skip_btn"));
}

TEST_F(Defending, TheWallsGuardBeatsARaidAndTheRaiderLosesTheDead) {
  game().Get<server::Wall>().guards = {{0, 0, 1, 3, 300}};
  Stranger().army = {{0, 0, 1, 1, 100}};
  EnterGame();
  DropShield();
  BeAttacked(combat_type_pvp, {{0, 0, 1, 1, 60}});
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12), "Victory over " + Stranger().name);
  EXPECT_LT(Count(game().Get<server::Wall>().guards), 300u);
  EXPECT_EQ(Count(Stranger().army), 40u);
}

TEST_F(Defending, TheLossOfTheLastTroopsOnTheWallIsReportedOnce) {
  game().Get<server::Wall>().guards = Few();
  EnterGame();
  DropShield();
  for (int attack = 0; attack < 2; ++attack) BeAttacked(combat_type_pvp, Horde());
  EXPECT_EQ(std::ranges::count_if(game().Get<server::Mailbox>().mails,
                                  [](const auto& each) {
                                    return DataConvert::BytesToStr(each.second.unit.szTitle12) ==
                                           "Your wall is empty";
                                  }),
            1);
}

TEST_F(Defending, TheStrongestOfWallAndAlliesDefendsUnlessStoodDown) {
  EnterGame();
  DropShield();
  const auto help = [this](uint32_t tanks) {
    server::SendIncoming(
        game(), {combat_type_assist_defender, Mate().id, 203, 187, "", {{0, 0, 1, 3, tanks}}, 1});
    Skip(2);
  };
  const auto defender = [this] {
    BeAttacked(combat_type_pvp, Few());
    const auto troops = LastReport().DefenderArmyArray;
    return troops->empty() ? 0 : troops->at(0).nNum7;
  };
  help(100);
  EXPECT_EQ(defender(), 100u);
  game().Get<server::Wall>().guards = {{0, 0, 1, 3, 200}};
  EXPECT_EQ(defender(), 200u);
  help(300);
  EXPECT_EQ(defender(), 300u);

  Tap("assist_warn_icon");
  Tap("operate_btn", "item01");
  Tap("cancel_btn");
  EXPECT_FALSE(engine::Find("defender_icon"));
  EXPECT_EQ(defender(), 200u);
}

TEST_F(Defending, TheListOfAlliesSaysWhoDefendsNow) {
  EnterGame();
  for (const uint32_t tanks : {5, 10}) {
    server::SendIncoming(
        game(), {combat_type_assist_defender, Mate().id, 203, 187, "", {{0, 0, 1, 3, tanks}}, 1});
    Skip(2);
  }
  const auto ally_defends = [] { return marches().ReceivedAssistList.at(0).nStatus10 == 1; };
  EXPECT_FALSE(ally_defends());
  marches().ReturnAssistTroops(Mate().id, 2);
  Settle();
  EXPECT_TRUE(ally_defends());
  DefenseManager& wall = DefenseManager::instance();
  wall.SetAutoAcceptAssist(false);
  Settle();
  EXPECT_FALSE(ally_defends());
  wall.SetAutoAcceptAssist(true);
  Settle();
  EXPECT_TRUE(ally_defends());
  server::Occupy(game(), server::kPlayerId, {Stranger().id, Few(), game().Now()});
  marches().GetReceiveAssistSituation();
  Settle();
  EXPECT_FALSE(ally_defends());
  server::Occupy(game(), server::kPlayerId, {});
  Settle();
  EXPECT_TRUE(ally_defends());
  wall.select_soldier_map = {{0, {1, 3, 20}}};
  wall.SaveDefense();
  Settle();
  EXPECT_FALSE(ally_defends());
}

TEST_F(Defending, AShieldTurnsAnArmyBack) {
  Stranger().army = Few();
  EnterGame();
  const uint32_t mails = game().Get<server::Mailbox>().last_id;
  server::SendIncoming(game(), {combat_type_occupy, Stranger().id, 203, 187, "", Few(), 30});
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD, 60);
  Skip(31);
  EXPECT_EQ(marches().Besieged_Info.EnemyID, 0u);
  EXPECT_THAT(marches().DefList, IsEmpty());
  EXPECT_EQ(game().Get<server::Mailbox>().last_id, mails);
  EXPECT_EQ(Count(Stranger().army), 10u);
}

TEST_F(Defending, AnOccupationCostsThreeTenthsOfTheProduction) {
  EnterGame();
  const auto made_in_five_minutes = [this] {
    const uint32_t before = player().owned.iron;
    Skip(300);
    return player().owned.iron - before;
  };
  const uint32_t free = made_in_five_minutes();
  ASSERT_GT(free, 100u);
  BeOccupied();
  EXPECT_NEAR(made_in_five_minutes(), free * .7, 5);
}

TEST_F(Defending, AReinforcementFallsAndTheCityWithIt) {
  EnterGame();
  server::CallForHelp(game(), combat_type_assist_defender, 10);
  Skip(11);
  marches().SetAssistTroops(1, 1);
  Settle();
  Tap("assist_warn_icon");
  Tap("operate_btn", "item00");
  ASSERT_TRUE(engine::Find(AssistTroopDetailWin::kPath));
  BeOccupied(Horde());
  EXPECT_FALSE(engine::Find(AssistTroopDetailWin::kPath)) << "nobody can be sent home any more";
  EXPECT_EQ(LastReport().nCombatType, 7u);
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12), "Defeated by " + Stranger().name);
  EXPECT_EQ(marches().GetRecievedAssist(), 0u);
}

TEST_F(Defending, AFailedStrikeLeavesThePlayerOccupiedAndPoorer) {
  EnterGame();
  BeOccupied(Horde());
  Tap("siege_warn_icon");
  Tap("couter_btn");
  SendStrongest();
  WatchBattle();
  EXPECT_EQ(marches().Besieged_Info.EnemyID, Stranger().id);
  EXPECT_LT(AtHome(), 2000u);
}

// ---- at a site

TEST_F(Defending, GatherersAreDrivenOff) {
  AwaitAvengers(Horde());
  Skip(120);
  EXPECT_THAT(marches().CollectMap, IsEmpty());
  EXPECT_THAT(marches().DefList, IsEmpty());
  EXPECT_EQ(server::HolderOf(game(), {202, 188}).ruler, Stranger().id);
}

TEST_F(Defending, GatherersWhoHoldOutCarryLess) {
  AwaitAvengers({{0, 0, 1, 3, 800}});
  const Collection before = marches().CollectMap.begin()->second;
  Skip(120);
  ASSERT_EQ(marches().CollectMap.size(), 1u);
  EXPECT_LT(marches().CollectMap.begin()->second.nLoad10, before.nLoad10);
  EXPECT_LT(marches().CollectMap.begin()->second.end, before.end - 1);
}

TEST_F(Defending, NobodyComesForASiteThatThePlayerHasLeft) {
  AwaitAvengers(Horde());
  TapInOverview("operate_btn");
  EXPECT_THAT(marches().DefList, IsEmpty());
}

// ---- in a city that the player occupies

TEST_F(Defending, TheOwnerThrowsTheOccupiersOut) {
  Occupy();
  Stranger().army = Horde();
  Skip(60);
  EXPECT_THAT(marches().SiegeMap, IsEmpty());
  EXPECT_EQ(server::HolderOf(game(), {205, 188}).ruler, 0u);
  EXPECT_THAT(server::Marches(game()), IsEmpty());
}

TEST_F(Defending, RescuersFreeTheCity) {
  AwaitRescuers(Horde());
  Tap("defense_warn_icon");
  Skip(120);
  EXPECT_EQ(Said(), PelmCmn::FormatTip(MB_TEXT::MARCH_LOSE_RETURN_CITY));
  EXPECT_THAT(marches().SiegeMap, IsEmpty());
  EXPECT_THAT(marches().DefList, IsEmpty());
}

TEST_F(Defending, RescuersAreBeatenOff) {
  AwaitRescuers(Few());
  Skip(120);
  EXPECT_EQ(marches().SiegeMap.size(), 1u);
  EXPECT_THAT(marches().DefList, IsEmpty());
  EXPECT_EQ(LastReport().nCombatType, 109u);
}

// ---- in a guild mate's city

TEST_F(Defending, AReinforcementSavesAGuildMate) {
  Reinforce(Few());
  EXPECT_EQ(marches().SentAssistMap.size(), 1u);
  EXPECT_EQ(MatesOccupier(), 0u);
  EXPECT_THAT(server::OwnHall(game()).log.front().text, testing::HasSubstr("beat off"));
  EXPECT_THAT(ChatManager::instance().AllianceChatDataList.back().szText,
              testing::HasSubstr("My city is safe again. Thank you!"));
}

TEST_F(Defending, AReinforcementFallsAndTheGuildMateNeedsRescuing) {
  Reinforce(Horde());
  EXPECT_THAT(marches().SentAssistMap, IsEmpty());
  EXPECT_EQ(MatesOccupier(), Stranger().id);
  TapTile(207, 187);
  EXPECT_TRUE(hands::Shown("rescue_btn")) << "the open map shows it";
  Skip(4 * 3600);
  TapTile(207, 187);
  EXPECT_TRUE(hands::Shown("assist_btn")) << "the open map shows that the siege is over";
}

}  // namespace
