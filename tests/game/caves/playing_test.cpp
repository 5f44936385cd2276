// The caves played by taps against the local server.
#include "engine/widgets/text_entry.h"
#include "engine/widgets/window_frame.h"
#include "game/caves/in_caves.h"
#include "items/items_manager.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/formation/select_soldier_win.h"
#include "protocol/guild.h"
#include "server/features/guild/hall.h"
#include "shell/windows/shortcuts.h"

namespace {

using testing::Contains;
using testing::EndsWith;
using testing::StartsWith;

uint32_t CrystalsInBag() { return ItemsManager::instance().GetItem(ItemExcelID::CRYSTAL).nNum2; }

TEST_F(InCaves, SomeAreFreeAndNoGuildHoldsTwo) {
  EnterGame();
  OpenCaves();
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_GLOBAL_MINE_GET_STATUS, GAMECMD_GLOBAL_MINE_GET_LIST}));
  const Texts holders = Rows("cave_root");
  EXPECT_EQ(std::ranges::count(holders, "Free"), 3);
  EXPECT_EQ(std::set(holders.begin(), holders.end()).size(), 8u);
  EXPECT_THAT(holders, testing::Not(Contains("IronDawn")));

  TapCave(10);
  EXPECT_EQ(TextOf("production_label", kDefenders), "20/10m");
  EXPECT_THAT(Rows("defender_grid"), testing::Each(testing::Not(EndsWith("Free position"))));
  Tap("back_btn", kDefenders);
  TapCave(1);
  Tap("back_btn", kGarrison);
  Tap("help_btn", kMap);
  EXPECT_EQ(TextOf("help_title"), "Crystal caves");
  RestartAfter(5);
  OpenCaves();
  EXPECT_EQ(Rows("cave_root"), holders);
}

TEST_F(InCaves, TheMapLetsNoTapThrough) {
  EnterGame();
  const Vec dock = hands::Middle(hands::The("mail_dock"));
  caves().GetCrystalCave(true);
  Settle();
  const size_t windows = engine::Canvas().children().size();
  hands::TapAt(dock);
  Settle();
  EXPECT_EQ(engine::Canvas().children().size(), windows);
}

TEST_F(InCaves, AFreeCaveIsTakenMannedAndPays) {
  Arrive();
  OpenCaves();
  const uint32_t crystals = CrystalsInBag();
  TapCave(3);
  EXPECT_EQ(sent.back(), Wire(GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC).U32({3}).bytes);
  EXPECT_EQ(TextOf("production_label", kGarrison), "5/10m");
  EXPECT_EQ(Words(hands::The("Pos0", kGarrison)), "Scout tank|10");
  Attack(kGarrison);
  WatchAndCloseReport();
  EXPECT_FALSE(engine::Find(kGarrison));
  EXPECT_EQ(Holder(3), "IronDawn");
  EXPECT_EQ(caves().occupy_cave_id, 3u);
  const uint32_t posted = Count(Cave(3).defenders.at(1).army);
  EXPECT_GT(posted, 0u);
  EXPECT_LE(AtHome() + posted, 3000u);

  RestartAfter(200);
  Tap("army_dock");
  Tap("situation_tab");
  EXPECT_THAT(Rows("situation_grid"), ElementsAre(StartsWith("Crystal cave|")));
  TapInOverview("detail_btn");
  TapCave(3);
  EXPECT_THAT(Rows("defender_grid"),
              ElementsAre("5|Free position", "4|Free position", EndsWith("|0"), EndsWith("|0"),
                          StartsWith(FormatText(
                              "1|{0}|", server::GetRuler(game(), server::kPlayerId).name))));
  EXPECT_EQ(CrystalsInBag(), crystals);
  Skip(server::SecondsToCaveReward(game()));
  hands::Pass(3);
  Settle();
  EXPECT_THAT(Words(Position(1)), EndsWith("|5"));
  EXPECT_THAT(TextOf("reward_time_label"), StartsWith("9m5"));
  EXPECT_EQ(CrystalsInBag(), crystals + 5);
}

TEST_F(InCaves, APositionIsChangedAndRecalled) {
  HoldFirstCave();
  EXPECT_EQ(AtHome(), 2700u);
  EXPECT_FALSE(engine::Find("attack_btn"));
  Tap("change_btn");
  EXPECT_EQ(sent.back(), Wire(GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY).U32({1, 1}).bytes);
  EXPECT_THAT(Words(hands::The("Pos0", kDeploy)), EndsWith("|300"));
  Asked();
  SendStrongest();
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE,
                              GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST}));
  const uint32_t posted = Count(Cave(1).defenders.at(1).army);
  EXPECT_GT(posted, 300u);
  EXPECT_EQ(AtHome() + posted, 3000u);

  Tap("recall_btn", kDefenders);
  EXPECT_EQ(TextOf("Text1"), "Recall your troops?");
  sent.clear();
  Tap("Button1");
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_RECALL_ARMY_GLOBAL_MINE).U32({1, 1}).bytes);
  EXPECT_FALSE(engine::Find(kDefenders));
  EXPECT_EQ(Holder(1), "Free");
  EXPECT_EQ(AtHome(), 3000u);
  EXPECT_THAT(caves().my_deploy_array, IsEmpty());
}

TEST_F(InCaves, TheStrongestArePickedFromTheCaveToo) {
  game().Get<server::Army>() = {.troops = {{1, 3, 340}}};
  HoldFirstCave();
  Tap("change_btn");
  SendStrongest();
  EXPECT_EQ(Count(Cave(1).defenders.at(1).army), 340u);
  EXPECT_EQ(AtHome(), 0u);
}

TEST_F(InCaves, APlayerJoinsTheGuildsCaveWithOwnTroopsOnly) {
  Arrive();
  Post(4, 2, Named("Maximiliana von Hohenwaldenburgh"), Horde());
  OpenCaves();
  TapCave(4);
  EXPECT_FALSE(engine::Find("occupy_obj"));
  Tap(Position(2));
  EXPECT_EQ(hands::The("March/MarchDetailWin").Get<engine::WindowFrame>()->title(),
            "Defender Maximiliana von Hohenwaldenburgh");
  Tap("back_btn", "March/MarchDetailWin");
  Asked();
  Tap(Position(3));
  EXPECT_THAT(Asked(), IsEmpty());

  Tap(*Position(4).FindChild("defend_btn"));
  SendStrongest();
  EXPECT_EQ(Asked(), (Numbers{GAMECMD_DEFEND_GLOBAL_MINE, GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST}));
  EXPECT_EQ(Count(Cave(4).defenders.at(4).army) + AtHome(), 3000u);
  EXPECT_TRUE(engine::Find("occupy_obj"));
  EXPECT_FALSE(engine::Find("defend_btn"));

  Tap("back_btn", kDefenders);
  for (const auto& [cave, window] : {std::pair{1, kGarrison}, {2, kDefenders}}) {
    TapCave(cave);
    Tap("attack_btn", window);
    EXPECT_EQ(Said(), "You or your guild already hold a cave.");
    EXPECT_FALSE(engine::Find(kDeploy));
    Dismiss();
    Tap("back_btn", window);
  }
}

TEST_F(InCaves, AHeldCaveFallsWithItsLastDefender) {
  Arrive();
  Post(2, 4, Named("Iron Duchess"), Few());
  OpenCaves();
  TapCave(2);
  EXPECT_EQ(TextOf("alliance_label"), "RedHarbour");
  EXPECT_FALSE(engine::Find("defend_btn"));
  Attack(kDefenders);
  WatchAndCloseReport();
  EXPECT_EQ(LastReport().DefenderName, "Iron Duchess");
  EXPECT_EQ(Words(Position(4)), "4|Free position");
  EXPECT_EQ(Holder(2), "RedHarbour");
  EXPECT_GT(AtHome(), 2990u);

  Attack(kDefenders);
  WatchAndCloseReport();
  EXPECT_EQ(TextOf("alliance_label"), "IronDawn");
  EXPECT_EQ(Holder(2), "IronDawn");
  EXPECT_TRUE(engine::Find("occupy_obj"));
  PelmCmn::OpenBattleResult(LastReport(), "");
  EXPECT_TRUE(hands::The("locate_btn").Get<Button>()->enabled());
}

TEST_F(InCaves, ALostAttackCostsTheTroopsAndLeavesTheCaveFree) {
  Arrive();
  Cave(1).garrison = Horde();
  OpenCaves();
  TapCave(1);
  Attack(kGarrison);
  WatchBattle();
  EXPECT_FALSE(hands::The("locate_btn").Get<Button>()->enabled());
  EXPECT_EQ(Holder(1), "Free");
  EXPECT_EQ(caves().occupy_cave_id, 0u);
  EXPECT_LT(AtHome(), 2000u);
}

TEST_F(InCaves, APositionIsLostWhileItsTroopsAreBeingChanged) {
  HoldFirstCave();
  server::Ruler& rival = server::MutableRuler(game(), Named("Ярослава Мудрая"));
  rival.army = Few();
  server::RaidCave(game(), rival.id);
  Settle();
  EXPECT_TRUE(engine::Find(kDefenders));
  EXPECT_EQ(caves().occupy_cave_id, 1u);

  Post(1, 2, Named("Lena Brook"), Few());
  Tap("change_btn");
  Tap(*hands::The("Pos1", kDeploy).FindChild("icon_btn"));
  ASSERT_TRUE(engine::Find(SelectSoldierWin::kPath));
  rival.army = Horde();
  server::RaidCave(game(), rival.id);
  Settle();
  EXPECT_FALSE(engine::Find(SelectSoldierWin::kPath));
  EXPECT_FALSE(engine::Find(kDeploy));
  EXPECT_FALSE(engine::Find(kDefenders));
  EXPECT_EQ(Holder(1), "СтальнойСоюз");
  EXPECT_EQ(caves().occupy_cave_id, 0u);
  EXPECT_EQ(AtHome(), 2700u);
  EXPECT_EQ(LastReport().nCombatType, 121u);
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12),
            "Defeated by Ярослава Мудрая in the caves");
}

TEST_F(InCaves, APlayerWhoLostAPositionWhileOfflineMayAttackAgain) {
  HoldFirstCave();
  Tap("back_btn", kDefenders);
  GoOffline();
  server::Ruler& rival = server::MutableRuler(game(), Named("Ярослава Мудрая"));
  rival.army = Horde();
  server::RaidCave(game(), rival.id);
  LogInAgain();
  Dismiss();
  EXPECT_EQ(caves().occupy_cave_id, 0u);
  TapCave(3);
  Tap("attack_btn", kGarrison);
  EXPECT_TRUE(engine::Find(kDeploy));
}

TEST_F(InCaves, TheGarrisonsWindowClosesWhenTheCaveIsTaken) {
  Arrive();
  OpenCaves();
  TapCave(3);
  Tap("attack_btn", kGarrison);
  ASSERT_TRUE(engine::Find(kDeploy));
  Post(3, 1, Named("Nia Sol"), Few());
  caves().GetCrystalCave(false);
  Settle();
  EXPECT_FALSE(engine::Find(kDeploy) || engine::Find(kGarrison));
}

TEST_F(InCaves, TheMapComesOverALetterAndLeavesItAsItWas) {
  Arrive();
  Post(1, 1, server::kPlayerId, {{0, 0, 1, 3, 300}});
  auto& deployment = SoldierDeployWin::OpenWindow({.combat_type = combat_type_pvp});
  Tap("MaxForce");
  const std::string chosen = Words(deployment.deploy_panel->object());
  PelmCmn::WritePrivateMail("Lena Brook");
  Settle();
  hands::Type("content_input", "Hold on");
  Settle();
  ASSERT_TRUE(engine::EntryTarget());
  server::Ruler& rival = server::MutableRuler(game(), Named("Ярослава Мудрая"));
  rival.army = Horde();
  server::RaidCave(game(), rival.id);
  Settle();
  EXPECT_EQ(Said(), "You have lost your position in the crystal cave.");
  Dismiss();
  EXPECT_FALSE(engine::EntryTarget());
  Tap("close", kMap);
  EXPECT_EQ(hands::The("content_input").Get<TextField>()->text(), "Hold on");
  EXPECT_EQ(Words(deployment.deploy_panel->object()), chosen);
}

TEST_F(InCaves, OtherNewsLeaveTheLossOfAPositionToBeRead) {
  Arrive();
  Post(1, 1, server::kPlayerId, Few());
  server::Ruler& rival = server::MutableRuler(game(), Named("Ярослава Мудрая"));
  rival.army = Horde();
  server::RaidCave(game(), rival.id);
  Settle();
  PelmCmn::ShowPromptWindow(true, "Upgraded: Warehouse");
  hands::Pass(2);
  EXPECT_EQ(Said(), "You have lost your position in the crystal cave.");
}

TEST_F(InCaves, ARivalWhoseArmyIsAtHomeAttacksUnprompted) {
  HoldFirstCave();
  for (const server::Ruler* each : server::Others(game())) {
    if (each->level < 9)
      server::SendIncoming(game(), {.ruler = each->id, .army = each->army, .seconds = 3600});
  }
  const auto strength = [this] {
    uint32_t troops = 0;
    for (const auto& [position, defender] : Cave(1).defenders) troops += Count(defender.army);
    return troops;
  };
  RestartAfter(11 * 60);
  const uint32_t before = strength();
  RestartAfter(2 * 60);
  EXPECT_LT(strength(), before);
}

TEST_F(InCaves, AllGoHomeWhenTheCavesBeginAnew) {
  HoldFirstCave();
  for (const uint32_t position : {2, 3}) {
    Post(1, position, Named(position == 2 ? "Vera Holt" : "Nia Sol"), Horde());
  }
  const uint32_t crystals = CrystalsInBag();
  Skip(3600);
  hands::Pass(3);
  Settle();
  EXPECT_EQ(AtHome(), 3000u);
  EXPECT_EQ(CrystalsInBag(), crystals + 6 * 3);
  EXPECT_EQ(DataConvert::BytesToStr(LastMail().szTitle12), "Back from the crystal cave");
  EXPECT_EQ(Holder(1), "Free");
  EXPECT_FALSE(engine::Find(kDefenders));
}

TEST_F(InCaves, TheCavesCloseWithTheEvent) {
  EnterGame();
  ComeAMinuteBeforeEndOf(13);
  HoldFirstCave();
  Skip(70);
  EXPECT_EQ(Said(), "Your troops are back from the crystal cave.");
  EXPECT_FALSE(engine::Find(kMap));
  EXPECT_EQ(AtHome(), 3000u);
}

TEST_F(InCaves, NobodyLeavesAGuildThatHoldsACave) {
  HoldFirstCave();
  Request(CTS_GAMECMD_EXIT_GUILD_T{});
  Settle();
  EXPECT_EQ(Said(), "You cannot leave while your guild holds a crystal cave.");
  EXPECT_EQ(player().guild, server::kIronDawn);
}

TEST_F(InCaves, AChiefExpelsAndDisbandsOnlyWhenTheCaveIsGivenUp) {
  server::SetGuild(game(), server::ChiefOf(game(), server::kIronDawn).id, server::kIronDawn);
  server::SetGuild(game(), server::kPlayerId, server::kIronDawn, guild_position_chief);
  HoldFirstCave();
  const uint64_t mate = Named("Lena Brook");
  const auto wish = [this](const auto& request) {
    Request(request);
    Settle();
    const std::string said = Said();
    Dismiss();
    return said;
  };
  EXPECT_EQ(wish(CTS_GAMECMD_EXPEL_GUILD_MEMBER_T{.nMemberID3 = mate}),
            "You cannot expel members while your guild holds a crystal cave.");
  EXPECT_EQ(wish(CTS_GAMECMD_DISMISS_GUILD_T{}),
            "Your guild cannot disband while it holds a crystal cave.");
  EXPECT_EQ(server::GetRuler(game(), mate).guild, server::kIronDawn);

  Tap("recall_btn", kDefenders);
  Tap("Button1");
  wish(CTS_GAMECMD_EXPEL_GUILD_MEMBER_T{.nMemberID3 = mate});
  EXPECT_EQ(server::GetRuler(game(), mate).guild, 0u);
  wish(CTS_GAMECMD_DISMISS_GUILD_T{});
  EXPECT_EQ(player().guild, 0u);
}

class CavesOnNorthGate : public InCaves {
 protected:
  CavesOnNorthGate() : InCaves(server::World::kNorthGate) {}
};

TEST_F(CavesOnNorthGate, ANewcomerNeedsAGuild) {
  EnterGame();
  OpenCaves();
  for (const auto& [cave, window] : {std::pair{1, kGarrison}, {10, kDefenders}}) {
    TapCave(cave);
    EXPECT_FALSE(engine::Find("defend_btn"));
    Tap("attack_btn", window);
    EXPECT_EQ(Said(), "Join a guild to enter the crystal caves.");
    EXPECT_FALSE(engine::Find(kDeploy));
    Dismiss();
    Tap("back_btn", window);
  }

  server::SetGuild(game(), server::kPlayerId, Cave(2).guild);
  RestartAfter(5);
  OpenCaves();
  TapCave(2);
  Tap(*Position(5).FindChild("defend_btn"));
  SendStrongest();
  EXPECT_EQ(caves().occupy_cave_id, 2u);
  RestartAfter(3600);
  EXPECT_EQ(caves().occupy_cave_id, 0u);
  EXPECT_FALSE(engine::Find(kMap));
}

TEST_F(InCaves, WhatTheServerRefusesTakesNoTroops) {
  Arrive();
  Post(4, 2, Named("Lena Brook"), Few());
  const Troops some{{0, 0, 1, 3, 100}}, not_his{{0, 0, 2, 5, 100}};
  const std::function<void()> wishes[] = {
      [&] { caves().StartCombat(1, some); },  // the player's guild already has a cave
      [&] { caves().StartCombat(4, some); },      [&] { caves().StartCombat(11, some); },
      [&] { caves().DefendArmy(2, 3, some); },  // another guild's cave
      [&] { caves().DefendArmy(1, 1, some); },  // a cave that its garrison holds
      [&] { caves().DefendArmy(4, 2, some); },    [&] { caves().DefendArmy(4, 6, some); },
      [&] { caves().DefendArmy(4, 1, not_his); }, [&] { caves().DefendArmy(4, 1, {}); },
      [&] { caves().RecallArmy(4, 2); }};
  for (const auto& wish : wishes) {
    wish();
    Dismiss();
    EXPECT_EQ(AtHome(), 3000u) << &wish - wishes;
    EXPECT_EQ(caves().occupy_cave_id, 0u) << &wish - wishes;
    EXPECT_EQ(Cave(4).defenders.size(), 1u) << &wish - wishes;
  }
}

TEST_F(InCaves, TheDetailsOfAPostBringTheMapToTheFront) {
  HoldFirstCave();
  Tap("change_btn");
  Tap("situation_tab", kDeploy);
  Tap("detail_btn", "situation_grid");
  EXPECT_LT(hands::The(kMap).depth(), hands::The(kDeploy).depth());
}

}  // namespace
