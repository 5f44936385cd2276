// Expeditions played by taps against the local server.
#include "game/expedition/exploring.h"
#include "modes/stage_map.h"
#include "server/world/bag.h"
#include "server/world/people.h"

namespace {

using testing::Each;
using testing::EndsWith;
using testing::HasSubstr;
using testing::SizeIs;
using testing::StartsWith;

using Expedition = Exploring;

TEST_F(Expedition, EachNewDayShowsTheSignOfNewTries) {
  EnterGame();
  for (const uint32_t left : {1, 0}) {
    server::ExpeditionTries(game()).left = left;
    Enter();
    EXPECT_EQ(Prompt(), "");
    engine::SendMessage(kMap, "DismissPanel");
    Skip(24 * 3600);
    hands::Pass(2);
    Settle();
    EXPECT_EQ(Prompt(), "prompt");
  }
}

TEST_F(Expedition, TheLeaderSendsTheTeamThroughFiveLevelsAndGetsTheTreasure) {
  game().Get<server::Expeditions>().max_stage = 0;
  EnterGame();
  EXPECT_EQ(Prompt(), "prompt");
  const auto owned = [](uint32_t item) { return ItemsManager::instance().GetItem(item).nNum2; };
  const uint32_t before = owned(ItemExcelID::MEDAL);
  Found(1);
  EXPECT_FALSE(IsOpen(kMap) || IsOpen(kTeams));
  EXPECT_THAT(Shown("member_grid", kRoom), ElementsAre(EndsWith("|0|Choose troops")));
  Tap("start_btn");
  EXPECT_EQ(Told(), "Some members have not chosen their troops yet.");

  WaitForMembers(5);
  EXPECT_THAT(Shown("member_grid", kRoom, "operate_btn"),
              ElementsAre("deploy_btn", "ready_btn", "ready_btn", "ready_btn", "transparent"));
  EXPECT_EQ(Prompt(), "prompt_full");
  EXPECT_EQ(expedition().bt_status.nStatus4, 0u) << "the others' troops are not the player's";
  Deploy(0);
  EXPECT_EQ(Owned(1, 4), 0u);
  Skip(3);
  Tap("start_btn");
  EXPECT_FALSE(IsOpen(kRoom));
  EXPECT_EQ(Prompt(), "prompt_battle");

  Tap(In("level_grid", 1, "level_icon", kFight));
  EXPECT_FALSE(IsOpen("BT/BTLevelTroopWin")) << "a level ahead";
  Tap(In("level_grid", 0, "level_icon", kFight));
  EXPECT_THAT(Words(hands::The("Pos0", "BT/BTLevelTroopWin")), HasSubstr("80/80"));
  Tap("close", "BT/BTLevelTroopWin");

  for (int level = 1; level <= 5; ++level) {
    EXPECT_EQ(TextOf("state_label", kFight), FormatText("Choose who attacks level {0}.", level));
    Tap(OfFighter(0, "attack_btn"));
    SkipReplay();
    EXPECT_THAT(Shown("battle_member_grid", kFight, "attack_btn"),
                ElementsAre("attack_bg", "bt_attack_btn_black", "bt_attack_btn_black",
                            "bt_attack_btn_black", "bt_attack_btn_black"));
    EXPECT_THAT(Shown("level_grid", kFight)[level - 1], testing::MatchesRegex("1[0-4]s"));
    sent.clear();
    Tap(OfFighter(1, "attack_btn"));
    EXPECT_THAT(sent, IsEmpty()) << "one at a time";
    EXPECT_EQ(owned(ItemExcelID::MEDAL), before) << "nothing is shared before the end";
    Skip(15);
    EXPECT_THAT(Shown("battle_member_grid", kFight, "attack_btn"), Each("bt_attack_btn"));
  }
  EXPECT_THAT(Shown("level_grid", kFight),
              ElementsAre("1|Won", "2|Won", "3|Won", "4|Won", EndsWith("Won")));
  EXPECT_EQ(TextOf("state_label", kFight), "All levels won. The treasure is yours.");
  EXPECT_EQ(owned(ItemExcelID::MEDAL), before + 3);
  EXPECT_GT(Owned(1, 4), 700u) << "home again";
  EXPECT_EQ(Prompt(), "");
  Tap("done_btn");

  RestartAfter(10);
  Enter();
  EXPECT_EQ(TextOf("try_num_label"), "Tries left: 2");
  EXPECT_FALSE(In("stage_root", 1, "lock_icon", kMap).shown());
  EXPECT_TRUE(In("stage_root", 2, "lock_icon", kMap).shown());
}

TEST_F(Expedition, AMemberIsLedAndMayWatch) {
  EnterGame();
  Join(2, 1);
  EXPECT_FALSE(hands::The(kRoom).Child<Object>("start_btn")->shown());
  EXPECT_THAT(Shown("member_grid", kRoom, "info_btn"),
              ElementsAre("captain_icon", "player_info_btn", "player_info_btn", "player_info_btn",
                          "me_icon"));
  Deploy(4);
  Tap(In("member_grid", 4, "operate_btn", kRoom));  // the player thinks again, too late
  EXPECT_THAT(Places(kDeploy), SizeIs(6));
  Tap("formation_obj", kDeploy);
  WaitUntil([] { return IsOpen(kFight); });
  EXPECT_FALSE(IsOpen(kDeploy) || IsOpen(kRoom) || IsOpen("March/ArmyFormationWin"));
  sent.clear();
  WaitUntil([this] { return !sent.empty(); });
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS))
      << "no replay opens unasked";
  EXPECT_THAT(TextOf("state_label", kFight), HasSubstr(" is fighting at level 1."));
  const size_t first = Turns().front();
  EXPECT_TRUE(OfFighter(first, "battle_anim").Get<engine::AnimatedSprite>()->playing());
  Tap(OfFighter(4, "attack_btn"));
  EXPECT_EQ(Told(), "Only the leader can give the order to attack.");
  Tap(OfFighter(first, "attack_btn"));
  SkipReplay();

  for (int attack = 0; attack < 40 && expedition().UnderWay(); ++attack) Skip(18);
  EXPECT_THAT(Shown("level_grid", kFight), testing::AllOf(SizeIs(5), Each(EndsWith("Won"))));
  EXPECT_EQ(LastLetter(), "Old Watchtower: the treasure is yours");
  LogInAgain();
  EXPECT_FALSE(IsOpen(kFight)) << "there is no team any more";
}

TEST_F(Expedition, ATeamWithoutTroopsHasLostAndItsWoundedComeHome) {
  game().Get<server::Army>().troops = {{1, 1, 50}};
  EnterGame();
  Found(3);
  Deploy(0);
  Tap("start_btn");
  Tap(OfFighter(0, "attack_btn"));
  SkipReplay();
  Tap("quit_btn", kFight);
  Agree();
  EXPECT_EQ(Told(), "You cannot leave during a battle.");
  Skip(45);
  EXPECT_EQ(TextOf("Text1"), "The last of your troops have fallen. The expedition is over.");
  Agree();
  EXPECT_FALSE(IsOpen(kFight));
  EXPECT_EQ(Owned(1, 1), 0u);
  EXPECT_THAT(SoldierManager::instance().HurtSoldierMap, SizeIs(1));
  const uint32_t wounded = SoldierManager::instance().HurtSoldierMap.begin()->second.nNum3;
  EXPECT_THAT(DataConvert::BytesToStr(LastMail().szText14),
              EndsWith(FormatText(": 50 lost ({0} dead)", 50 - wounded)));
  EXPECT_EQ(game().Get<server::Expeditions>().max_stage, 2u);
}

TEST_F(Expedition, ADefeatLeavesTimeForTheReplayOfTheLastFightButDoesNotWaitForItsEnd) {
  game().Get<server::Army>().troops = {{1, 1, 50}};
  EnterGame();
  Found(3);
  Deploy(0);
  Tap("start_btn");
  Tap(OfFighter(0, "attack_btn"));
  Skip(40);
  EXPECT_TRUE(expedition().UnderWay());
  Skip(5);
  ASSERT_FALSE(expedition().UnderWay());
  Agree();
  EXPECT_FALSE(IsOpen(kFight));
  SkipReplay();
}

TEST_F(Expedition, TheLastStageCanBeWonEvenAsItsTimeRunsOut) {
  game().Get<server::Expeditions>().max_stage = 7;
  game().Get<server::Army>().troops = {{4, 120, 4800}};
  player().level = 31;
  EnterGame();
  expedition().now_stage = 8;
  expedition().CreateTeam();
  Settle();
  Deploy(0);
  Tap("start_btn");
  for (uint32_t level = 1; level <= 5; ++level) {
    ASSERT_EQ(team().level, level);
    if (level == 5) Skip(team().end - game().Now() - 5);
    Tap(OfFighter(0, "attack_btn"));
    SkipReplay();
    Skip(15);
  }
  EXPECT_EQ(LastLetter(), "Jade Palace: the treasure is yours");
}

TEST_F(Expedition, TheLeaderSendsAMemberAwayAndLeavesTheTeamToTheNext) {
  EnterGame();
  Found(2);
  Deploy(0);
  Deploy(0);  // the troops already in place count as free, but only once
  WaitForMembers(3);
  const uint64_t second = team().members[1].id, third = team().members[2].id;
  Tap(In("member_grid", 1, "operate_btn", kRoom));
  EXPECT_THAT(Places(kTroops), testing::Not(IsEmpty()));
  EXPECT_FALSE(hands::The(kTroops).Child<Object>("quit_btn")->shown());
  sent.clear();
  Tap("fire_btn");
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_BURIED_TREASURE_KICK_PLAYER).U64({second}).bytes));
  EXPECT_FALSE(IsOpen(kTroops));
  EXPECT_THAT(Shown("member_grid", kRoom), SizeIs(2));

  Tap("close", kRoom);
  OpenArmy("situation_tab");
  EXPECT_THAT(Rows(kArmy), ElementsAre("Expedition|Details|Recall"));
  TapInRow(0, "detail_btn");
  Tap("quit_btn", kRoom);
  Agree();
  EXPECT_FALSE(IsOpen(kRoom));
  EXPECT_THAT(Rows(kArmy), IsEmpty());
  EXPECT_EQ(Owned(1, 4), 720u);
  Tap("close", kArmy);

  OpenTeamsOf(2);
  EXPECT_THAT(Shown("team_grid", kTeams)[0],
              StartsWith(server::GetRuler(game(), third).name + "|"));
  EXPECT_EQ(expedition().bt_status.nLeftNum5, 3u) << "the player never set out";
}

TEST_F(Expedition, AMemberWhoInheritsTheLeadMayStartAtOnce) {
  EnterGame();
  Join(1, 3);  // the team's founder is alone, and doesn't stay
  Deploy(1);
  WaitUntil([] { return expedition().IsLeader(); });
  EXPECT_THAT(Shown("member_grid", kRoom, "info_btn"), ElementsAre("me_icon", "player_info_btn"));
  Tap("start_btn");
  EXPECT_TRUE(IsOpen(kFight));
  Tap(OfFighter(0, "check_btn"));
  Tap("quit_btn", kTroops);
  sent.clear();
  Agree();
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_EXIT_BURIED_TREASURE).U8({1}).bytes);
  EXPECT_FALSE(IsOpen(kFight) || IsOpen(kTroops));
  EXPECT_EQ(Owned(2, 4), 720u);
}

TEST_F(Expedition, AMemberWithoutTroopsIsSentAwayAndATeamThatNeverStartsBreaksUp) {
  EnterGame();
  Join(1, 1);
  Skip(590);
  Tap(In("member_grid", expedition().member_list.size() - 1, "operate_btn", kRoom));
  Tap("Pos0", kDeploy);
  EXPECT_TRUE(IsOpen("Army/SelectSoldierWin"));
  Skip(10);
  EXPECT_FALSE(IsOpen(kRoom));
  EXPECT_FALSE(IsOpen(kDeploy) || IsOpen("Army/SelectSoldierWin")) << "no team takes these troops";
  EXPECT_EQ(LastLetter(), "Your team went on without you");

  Found(1);
  Deploy(0);
  EXPECT_THAT(TextOf("countdown_label"), testing::AnyOf(StartsWith("29m5"), "30m"));
  WaitForMembers(3);
  Tap(In("member_grid", 1, "operate_btn", kRoom));
  EXPECT_TRUE(IsOpen(kTroops));
  Skip(1800);
  EXPECT_FALSE(IsOpen(kRoom) || IsOpen(kTroops));
  EXPECT_EQ(Owned(1, 4), 720u);
  EXPECT_EQ(Prompt(), "");
}

TEST_F(Expedition, ALostConnectionMissesNothing) {
  EnterGame();
  Join(1, 1);
  Deploy(4);
  const auto away = [this](uint32_t seconds) {
    GoOffline();
    hands::Pass(seconds);
    LogInAgain();
  };
  away(4);
  EXPECT_FALSE(IsOpen(kRoom)) << "the team has set out meanwhile";
  ASSERT_TRUE(IsOpen(kFight));
  away(22);
  EXPECT_THAT(Shown("level_grid", kFight)[0], EndsWith("Won"));
  EXPECT_EQ(ArtOf(OfFighter(Turns()[1], "attack_btn")), "attack_bg");
  EXPECT_EQ(ArtOf(OfFighter(Turns()[0], "attack_btn")), "bt_attack_btn_black");

  RestartAfter(1);
  EXPECT_EQ(Prompt(), "prompt_battle");
  Enter();
  EXPECT_THAT(TextOf("state_label", kFight), HasSubstr("level 2"));
  away(300);
  EXPECT_FALSE(IsOpen(kFight));
  EXPECT_EQ(LastLetter(), "Lost Camp: the treasure is yours");
  EXPECT_EQ(Prompt(), "prompt") << "for the tries that are left, not for a fight";

  expedition().OpenBTStageWin();
  away(1);
  EXPECT_TRUE(IsOpen(kMap)) << "the answer was lost, but not the wish";
}

TEST_F(Expedition, TheMapLeadsToTeamsTheirCardsAndWhatIsBuried) {
  EnterGame();
  Enter();
  EXPECT_THAT(Shown("stage_root", kMap), SizeIs(8));
  Tap("item03", kMap);  // a locked stage
  EXPECT_THAT(Shown("equip_grid", kLoot), SizeIs(3));
  Tap("close", kLoot);
  for (int i = 0; i < 3; ++i) hands::Drag({400, 270}, {-300, 0});
  Settle();
  EXPECT_EQ(hands::The("stage_map").Get<StageMap>()->x(), -560);
  for (int i = 0; i < 3; ++i) hands::Drag({100, 270}, {300, 0});

  sent.clear();
  Tap("item02", kMap);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_BURIED_TREASURE_LIST, 3})));
  EXPECT_THAT(Shown("team_grid", kTeams),
              ElementsAre(EndsWith("3/5|Join"), EndsWith("4/5|Join"), EndsWith("5/5|Fighting"),
                          EndsWith("1/5|Join"), EndsWith("5/5|Full")));
  sent.clear();
  Tap(In("team_grid", 2, "join_btn", kTeams));
  EXPECT_EQ(Told(), "This team is already fighting.");
  EXPECT_THAT(sent, IsEmpty());
  Tap(In("team_grid", 4, "join_btn", kTeams));
  EXPECT_EQ(Told(), "This team is full.");

  Tap(In("team_grid", 0, "info_btn", kTeams));
  EXPECT_THAT(Shown("member_grid", kCard, "info_icon"),
              ElementsAre("captain_icon", "info_icon", "info_icon"));
  Tap("close", kCard);

  Tap("next_btn");
  EXPECT_EQ(TextOf("page_label"), "2/2");
  EXPECT_THAT(Shown("team_grid", kTeams), SizeIs(2));
  Tap("show_all_tab");
  EXPECT_EQ(TextOf("page_label"), "1/1");
  EXPECT_THAT(Shown("team_grid", kTeams, "operate_label"),
              testing::AllOf(SizeIs(5), Each("join_btn")));

  for (const char* button : {"info_btn", "join_btn"}) {
    Skip(3600);
    const std::string gone = Shown("team_grid", kTeams)[0];
    Tap(In("team_grid", 0, button, kTeams));
    EXPECT_EQ(Told(), "This team has broken up.");
    EXPECT_FALSE(IsOpen(kCard));
    EXPECT_NE(Shown("team_grid", kTeams)[0], gone);
  }
}

TEST_F(Expedition, NewTriesCostTheItemOrDiamonds) {
  game().Get<server::Bag>().items[ItemExcelID::BT_RESET] = 1;
  EnterGame();
  const auto use_up = [this] { server::ExpeditionTries(game()).left = 0; };
  Enter();
  Tap("reset_btn");
  Tap("use_btn");
  EXPECT_EQ(Told(), "You still have tries left. Use them first.");
  EXPECT_FALSE(IsOpen("Items/UseItemWin"));

  use_up();
  Tap("item00", kMap);
  Tap("create_btn");
  Agree();
  EXPECT_EQ(TextOf("item_desc_label"), "One new try for an expedition.");
  Tap("use_btn");
  EXPECT_EQ(Told(), "You can fight again.");
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::BT_RESET).nNum2, 0u);
  Tap("close", kTeams);
  EXPECT_EQ(TextOf("try_num_label"), "Tries left: 1");

  use_up();
  const uint32_t diamonds = player().owned.diamonds;
  Tap("reset_btn");
  sent.clear();
  Tap("buy_use_btn");
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_RESET_BURIED_TREASURE).U8({1}).bytes);
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds - 30);
  EXPECT_EQ(server::ExpeditionTries(game()).left, 1u);
}

}  // namespace
