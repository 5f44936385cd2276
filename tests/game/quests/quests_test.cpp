// Character and building quests, their window and the line that tells of a reward.
#include "city/building_manager.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "game/quests/questing.h"
#include "server/features/modes/arena.h"
#include "server/world/people.h"
#include "shell/windows/banners.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

class FirstQuests : public Questing {
 protected:
  FirstQuests() : Questing(server::World::kNorthGate) {}
  server::Game& game() { return server.game(server::World::kNorthGate); }
};

TEST_F(FirstQuests, LeadFromAnUpgradeToTheClaimAndANewLevel) {
  game().Get<server::Player>().exp = 50;
  EnterGame();
  BuildingManager::instance().CastleObj->OpenBuildingInfoWin();
  Tap("button_1", "Building/CastleInfoWin");
  EXPECT_EQ(quests().GetBuildingQuest(1, 2).bFinished3, 0);
  Skip(3600);
  EXPECT_EQ(quests().GetBuildingQuest(1, 2).bFinished3, 1);  // by the push alone
  hands::Pass(2);

  OpenTab("build_tab");
  EXPECT_EQ(hands::TextOf("desc_label"), "Raise the castle to level 2");
  const std::string iron = hands::TextOf("iron_label", kQuestWin);
  sent.clear();
  Tap("claim_btn", "build_quest_grid");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_FINISH_BUILDING_QUEST, 1}));
  EXPECT_TRUE(RewardInSight());
  EXPECT_THAT(RewardLine(),
              testing::StartsWith("Reward: Experience*39, Diamonds*4, Iron*360, Oil*290"));
  EXPECT_NE(hands::TextOf("iron_label", kQuestWin), iron);
  EXPECT_EQ(hands::TextOf("diamond_label", kQuestWin), "54");
  EXPECT_EQ(hands::TextOf("pop_title", LevelUpWin::kPath), "Level 2");
  EXPECT_THAT(Column("build_quest_grid"), Contains("Raise the castle to level 3"));
  EXPECT_THAT(Column("build_quest_grid"), Not(Contains("Raise the castle to level 2")));
}

TEST_F(Questing, AClaimFromTheDetailPaysAndBringsTheNextOfTheChain) {
  EnterGame();
  OpenTab("char_tab");
  const uint32_t before = Diamonds();
  Tap("item00", "char_quest_grid");
  EXPECT_FALSE(engine::Find("char_quest_grid"));
  EXPECT_EQ(hands::TextOf("quest_title_label"), "Reach player level 8");
  EXPECT_THAT(Column("reward_obj", "Num"), ElementsAre("+5K", "+4K", "+3K", "+1.25K", "+10", "+4"));
  quests().ReqAllQuest();  // a redraw leaves the detail open
  Settle();
  sent.clear();
  Tap("claim_btn", "quest_detail_panel");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_FINISH_CHAR_QUEST, 1}));
  EXPECT_EQ(Diamonds(), before + 10);
  EXPECT_EQ(Column("char_quest_grid").at(0), "Reach player level 10");

  Tap("item01", "char_quest_grid");  // a stage of the campaign brings all kinds of things
  EXPECT_THAT(Column("reward_obj", "Num"), testing::SizeIs(8));
  Tap("back_btn");
  Tap("item02", "char_quest_grid");
  EXPECT_FALSE(engine::Find("claim_btn"));
  Tap("build_tab");
  EXPECT_FALSE(engine::Find("quest_detail_panel"));
  EXPECT_EQ(Column("build_quest_grid").at(0), "Raise the castle to level 8");
}

TEST_F(FirstQuests, CountWhatWasDoneAndAreAnnouncedOnce) {
  using server::Deed;
  EnterGame();
  const struct {
    server::Done step;
    int steps;
    uint32_t type, target;
  } cases[] = {{{Deed::kTrained, 25}, 2, 2, 50},
               {{Deed::kGathered, 4000}, 3, 4, 10000},
               {{Deed::kResearched}, 1, 5, 1},
               {{.deed = Deed::kWon, .combat_type = server::kArenaFight}, 1, 7, 1}};
  server::ReportDeed(game(), {.deed = Deed::kWon, .combat_type = 100});  // won outside the arena
  for (const auto& [step, steps, type, target] : cases) {
    for (int done = 0; done < steps; ++done) {
      quests().ClaimCharQuest({type, target}, true);  // too early
      Settle();
      EXPECT_EQ(quests().GetCharQuest(type, target, 0).nType1, type);
      EXPECT_EQ(quests().GetCharQuest(type, target, 0).bFinished4, 0) << type;
      server::ReportDeed(game(), step);
      Settle();
    }
    EXPECT_EQ(quests().GetCharQuest(type, target, 0).bFinished4, 1) << type;
  }
  EXPECT_EQ(Diamonds(), 50u);

  quests().can_claim_quest = false;
  server::ReportDeed(game(), {Deed::kTrained, 1});
  Settle();
  EXPECT_FALSE(quests().can_claim_quest);
  RestartAfter(60);
  EXPECT_EQ(quests().CharFinishNum, 4);
}

TEST_F(FirstQuests, AnOldSaveLosesNothingToAChangedTable) {
  game().Get<server::Chains>().of_city[BuildingSort::CITYWALL] = {5, true};
  game().Get<server::DailyQuests>() = {game().Now(), 1, 0, {{99, 1, 0, 0, 1}}};
  EnterGame();
  EXPECT_EQ(quests().DailyUsedNumToday, 0);
  EXPECT_FALSE(quests().IsAcceptDailyQuest);
  OpenTab("build_tab");
  EXPECT_THAT(Column("build_quest_grid"), Not(Contains(testing::HasSubstr("city wall"))));
  EXPECT_EQ(server::FinishedQuests(game()), quests().CharFinishNum + quests().BuildFinishNum);
}

TEST_F(FirstQuests, StayFinishedWhenTheirReasonIsGone) {
  server::SetGuild(game(), server::kPlayerId, server::kIronDawn);
  EnterGame();
  server::SetGuild(game(), server::kPlayerId, 0);
  RestartAfter(60);
  EXPECT_EQ(quests().GetCharQuest(6, 1, 0).bFinished4, 1);
}

TEST_F(Questing, TheBadgesDisappearWithTheLastClaim) {
  server.game().Get<server::Player>().level = 9;
  server.game().Get<server::Player>().exp = 0;
  EnterGame();
  EXPECT_TRUE(Badged());
  OpenTab("char_tab");
  for (int claim = 0; claim < 2; ++claim) Tap("claim_btn", "char_quest_grid");
  EXPECT_FALSE(engine::Find("char_finish_icon"));
  EXPECT_TRUE(engine::Find("build_finish_icon"));
  EXPECT_TRUE(Badged());
  Tap("build_tab");
  Tap("claim_btn", "build_quest_grid");
  EXPECT_FALSE(engine::Find("build_finish_icon"));
  EXPECT_FALSE(Badged());
}

TEST_F(Questing, ListsAndPushesAreReadByteForByte) {
  EnterGame();
  OpenTab("char_tab");
  HearResult(GAMECMD_GET_CHAR_QUEST, 0, {0, 4, 0, 0, 0,                            //
                                         5, 0, 0, 0, 1,  0, 0, 0, 0,  0, 0, 0, 1,  //
                                         3, 0, 0, 0, 1,  0, 0, 0, 18, 0, 0, 0, 0,  //
                                         2, 0, 0, 0, 50, 0, 0, 0, 0,  0, 0, 0, 0,  //
                                         7, 0, 0, 0, 1,  0, 0, 0, 0,  0, 0, 0, 1});
  const Texts sorted{"Finish your first research", "Win a battle in the arena", "Train 50 troops",
                     "Win the last battle of Dusty Ford"};
  EXPECT_EQ(Column("char_quest_grid"), sorted);
  EXPECT_FALSE(Badged());
  HearResult(GAMECMD_NEW_FINISHED_CHAR_QUEST, 1, {3, 0, 0, 0, 1, 0, 0, 0, 18, 0, 0, 0});
  EXPECT_EQ(quests().GetCharQuest(3, 1, 18).bFinished4, 1);
  EXPECT_EQ(quests().GetCharQuest(2, 50, 0).bFinished4, 0);
  EXPECT_EQ(quests().CharFinishNum, 2);
  EXPECT_TRUE(Badged());
  HearResult(GAMECMD_GET_CHAR_QUEST, -1, {0, 0, 0, 0, 0});
  EXPECT_ANY_THROW(
      HearResult(GAMECMD_GET_CHAR_QUEST, 0, {0, 1, 0, 0, 0, 5, 0, 0, 0}));  // half a row
  EXPECT_EQ(Column("char_quest_grid"), sorted);
  EXPECT_TRUE(Badged());
  HearResult(GAMECMD_GET_CHAR_QUEST, 0, {0, 0, 0, 0, 0});
  hands::The("empty_label", "char_quest_obj");

  Tap("build_tab");
  HearResult(GAMECMD_GET_BUILDING_QUEST, 0,
             {0, 2, 0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 0, 4, 0, 0, 0, 3, 0, 0, 0, 1});
  EXPECT_THAT(Column("build_quest_grid"),
              ElementsAre("Raise the barracks to level 3", "Raise the castle to level 2"));
  // This is the quest for level 3, not level 2.
  HearResult(GAMECMD_NEW_FINISHED_BUILDING_QUEST, 1, {1, 0, 0, 0, 3, 0, 0, 0});
  EXPECT_EQ(quests().GetBuildingQuest(1, 2).bFinished3, 0);
  EXPECT_TRUE(Badged());
  HearResult(GAMECMD_NEW_FINISHED_BUILDING_QUEST, 1, {1, 0, 0, 0, 2, 0, 0, 0});
  EXPECT_EQ(quests().GetBuildingQuest(1, 2).bFinished3, 1);

  sent.clear();
  HearResult(GAMECMD_FINISH_CHAR_QUEST, -2, {1, 0, 0, 0});
  HearResult(GAMECMD_FINISH_BUILDING_QUEST, -1, {1, 0, 0, 0});
  EXPECT_THAT(sent, testing::IsEmpty());
  EXPECT_FALSE(RewardInSight());
}

TEST_F(Questing, AllListsAreDrawnOnceAfterTheThirdReply) {
  EnterGame();
  EXPECT_THAT(SentNumbers(),
              testing::IsSupersetOf<uint32_t>(
                  {GAMECMD_GET_CHAR_QUEST, GAMECMD_GET_BUILDING_QUEST, GAMECMD_GET_ONLINE_QUEST}));
  EXPECT_THAT(SentNumbers(),
              Not(Contains(testing::AnyOf(GAMECMD_GET_DAILY_QUEST, GAMECMD_GET_NEXT_GUIDE_QUEST))));
  sent.clear();
  OpenTab("char_tab");
  EXPECT_THAT(sent, ElementsAre(Bytes{6, 0x59, 0x1b, 0, 0}, Asked({GAMECMD_GET_BUILDING_QUEST}),
                                Asked({GAMECMD_GET_DAILY_QUEST})));
  Pretend();
  quests().ReqAllQuest();
  Hear(GAMECMD_GET_CHAR_QUEST, STC_GAMECMD_GET_CHAR_QUEST_T{});
  Hear(GAMECMD_GET_BUILDING_QUEST, STC_GAMECMD_GET_BUILDING_QUEST_T{});
  EXPECT_THAT(Column("char_quest_grid"), Not(testing::IsEmpty()));
  Hear(GAMECMD_GET_DAILY_QUEST, STC_GAMECMD_GET_DAILY_QUEST_T{-1});
  EXPECT_THAT(Column("char_quest_grid"), testing::IsEmpty());
}

TEST_F(Questing, TheRewardLineNamesAllAndLeavesByItself) {
  EnterGame();
  const auto item = [](uint32_t id) { return PelmCmn::GetItemInfo(id).Name; };
  const std::pair<std::string, std::string> lines[] = {
      {QuestManager::GetRewardStr(QuestReward{}), "Reward: "},
      {QuestManager::GetRewardStr(QuestReward{.CharExp = 50, .Gold = 1500, .Diamond = 2}),
       "Reward: Experience*50, Diamonds*2, Gold*1.5K"},
      {QuestManager::GetRewardStr(QuestReward{.ItemStr = "8000*3*1001", .ArmyStr = "1*1*20*2*1"}),
       FormatText("Reward: {0}*3, Scout tank*20", item(ItemExcelID::MEDAL))},
      {QuestManager::GetRewardStr(QuestReward{.ItemStr = "x*1", .EquipStr = "9*2"}), "Reward: *2"},
      {QuestManager::GetRewardDiamondStr({}, 0), "Reward: Diamonds*0"},
      {QuestManager::GetRewardDiamondStr({{8000, 1}, {1001, 2}}, 100),
       FormatText("Reward: Diamonds*100,{0}*1, {1}*2", item(ItemExcelID::MEDAL), item(1001))}};
  for (const auto& [line, expected] : lines) EXPECT_EQ(line, expected);

  for (int shown = 0; shown < 2; ++shown) {
    quests().ShowRewardWin("for a while", true);
    hands::Pass(1.2);
    EXPECT_TRUE(RewardInSight());
  }
  hands::Pass(.7);
  EXPECT_FALSE(RewardInSight());
  quests().ShowRewardWin("to stay", false);
  hands::Pass(5);
  EXPECT_TRUE(RewardInSight());
  quests().CloseRewardWin();
  hands::Pass(.5);
  EXPECT_FALSE(RewardInSight());
}

}  // namespace
