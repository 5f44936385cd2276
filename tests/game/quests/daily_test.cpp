// Daily quests through all their states.
#include "game/quests/questing.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

namespace {

class DailyQuests : public Questing {
 protected:
  static constexpr const char* kList = "daily_quest_grid";  // names are found in its first row

  void OpenDaily() {
    EnterGame();
    OpenTab("daily_tab");
  }
  void Train(uint32_t troops) {
    server::ReportDeed(server.game(), {server::Deed::kTrained, troops, 1, 1});
    Settle();
  }
  void UseUpTheDay() {
    server.game().Get<server::DailyQuests>().used = 5;
    OpenTab("daily_tab");
  }
  // Taps a button and agrees. Returns the request that this sends, or nothing.
  Bytes Buy(const char* button, const char* in = kQuestWin) {
    Tap(button, in);
    sent.clear();
    Agree();
    return sent.empty() ? Bytes{} : sent[0];
  }
};

TEST_F(DailyQuests, AreAcceptedWorkedAtAndClaimed) {
  OpenDaily();
  Train(7);  // counts for no quest, as none is accepted yet
  const DailyQuestInfo& row = InfoOf(quests().DailyQuestList.at(0));
  const std::string of_target = std::string("/") + std::to_string(row.Target);
  sent.clear();
  Tap("accept_btn", kList);
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_ACCEPT_DAILY_QUEST, 1}));
  EXPECT_FALSE(engine::Find("accept_btn"));
  EXPECT_FALSE(engine::Find("refresh_daily_btn"));
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 1 / 5");

  Train(12);
  RestartAfter(60);
  OpenTab("daily_tab");
  EXPECT_EQ(hands::TextOf("progress_label", kList), std::string("12") + of_target);
  EXPECT_FALSE(engine::Find("claim_btn"));
  quests().can_claim_quest = false;
  Tap("giveup_daily_btn");
  Train(100000);
  Agree();  // refused: the quest is done by now
  EXPECT_TRUE(quests().can_claim_quest);
  EXPECT_TRUE(engine::Find("claim_btn")) << "in the list that stayed open";

  OpenTab("daily_tab");
  EXPECT_TRUE(engine::Find("daily_finish_icon"));
  EXPECT_FALSE(engine::Find("giveup_daily_btn")) << "the reward waits";
  Tap("item00", kList);
  const uint32_t gold = CommonData::player_online_info.Gold;
  sent.clear();
  Tap("claim_btn", "quest_detail_panel");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_FINISH_DAILY_QUEST}));
  EXPECT_EQ(CommonData::player_online_info.Gold, gold + row.Gold);
  EXPECT_THAT(RewardLine(),
              testing::HasSubstr(std::string("Experience*") + std::to_string(row.CharExp)));
  EXPECT_FALSE(engine::Find("daily_finish_icon"));
  hands::The("accept_btn", kList);
}

TEST_F(DailyQuests, AreRefreshedGivenUpAndFinishedForDiamonds) {
  OpenDaily();
  const uint32_t before = Diamonds();
  const Texts offered = Column(kList);
  EXPECT_EQ(Buy("refresh_daily_btn"), Asked({GAMECMD_REFRESH_DAILY_QUEST}));
  EXPECT_EQ(Diamonds(), before - 10);
  EXPECT_NE(Column(kList), offered);
  Tap("accept_btn", kList);
  EXPECT_EQ(Buy("giveup_daily_btn"), Asked({GAMECMD_ABANDON_DAILY_QUEST}));
  Tap("accept_btn", kList);
  const DailyQuest quest = quests().AcceptedDailyQuest;
  EXPECT_EQ(hands::TextOf("finish_price", kList), std::to_string(5 * quest.nStar2));
  EXPECT_EQ(Buy("instant_finish_btn", kList), Asked({GAMECMD_DIRECT_FINISH_DAILY_QUEST}));
  EXPECT_EQ(Diamonds(), before - 10 - 5 * quest.nStar2 + InfoOf(quest).Diamond);
  EXPECT_EQ(RewardLine(), QuestManager::GetRewardStr(QuestRewardOf(quest)));
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 2 / 5");

  // A claim that comes too early also leads to the offer to finish at once for diamonds.
  Tap("accept_btn", kList);
  quests().ClaimDailyQuest(quests().AcceptedDailyQuest);
  Settle();
  Agree();
  EXPECT_FALSE(quests().IsAcceptDailyQuest);
}

TEST_F(DailyQuests, AreResetAsOftenAsTheVipLevelAllowsAndANewDayBringsNewOnes) {
  server.game().Get<server::Player>().vip = 4;  // allows two resets
  OpenDaily();
  const uint32_t before = Diamonds();
  UseUpTheDay();
  EXPECT_FALSE(engine::Find("refresh_daily_btn"));
  EXPECT_EQ(Buy("reset_daily_btn"), Asked({GAMECMD_RESET_DAILY_QUEST}));
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 0 / 5");
  UseUpTheDay();
  EXPECT_EQ(Buy("accept_btn", kList), Asked({GAMECMD_RESET_DAILY_QUEST}));
  UseUpTheDay();
  const Texts offered = Column(kList);
  Buy("reset_daily_btn");
  EXPECT_TRUE(engine::Find(LackVipWin::kPath));
  EXPECT_EQ(Diamonds(), before - 40);

  RestartAfter(kDay);
  OpenTab("daily_tab");
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 0 / 5");
  EXPECT_NE(Column(kList), offered);
}

TEST_F(DailyQuests, AnOpenListTurnsWithTheDay) {
  OpenDaily();
  UseUpTheDay();
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 5 / 5");
  Skip(kDay);
  hands::Pass(2);
  Settle();
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 0 / 5");
}

TEST_F(DailyQuests, OneThatIsAcceptedAfterMidnightIsTheOneThatWasShown) {
  OpenDaily();
  // The player taps before the client has looked at the clock.
  SceneManager::instance().Stop("EachDay");
  for (int day = 0; day < 4; ++day) {  // a new draw may be the same by chance
    const Texts offered = Column(kList);
    Skip(kDay);
    Tap("accept_btn", kList);
    EXPECT_EQ(Column(kList), offered);
    EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 1 / 5");
    Buy("giveup_daily_btn");
  }
}

TEST_F(DailyQuests, AResetAfterMidnightCostsNothingAndShowsTheNewDay) {
  OpenDaily();
  UseUpTheDay();
  const uint32_t before = Diamonds();
  Skip(kDay);
  Buy("reset_daily_btn");
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 0 / 5");
  EXPECT_EQ(Diamonds(), before);
}

TEST_F(DailyQuests, AreAskedForByANewLoginOnlyWhileTheyAreShown) {
  OpenDaily();
  GoOffline();  // as if the reply to "Accept" had been lost
  server.game().Get<server::DailyQuests>().offered.at(0).bAccepted5 = 1;
  LogInAgain();
  EXPECT_FALSE(engine::Find("accept_btn"));
  EXPECT_TRUE(engine::Find("giveup_daily_btn"));

  Tap("close", kQuestWin);
  sent.clear();
  LogInAgain();
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(GAMECMD_GET_DAILY_QUEST)));
}

TEST_F(DailyQuests, AreNotBoughtWithTooFewDiamonds) {
  server.game().Get<server::Player>().owned.diamonds = 10;
  OpenDaily();
  Buy("refresh_daily_btn");
  EXPECT_EQ(Diamonds(), 0u);
  Buy("refresh_daily_btn");
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(GAMECMD_REFRESH_DAILY_QUEST)));
  EXPECT_TRUE(engine::Find(PromptWin::kPath));
}

TEST_F(DailyQuests, AreReadByteForByte) {
  OpenDaily();
  HearResult(GAMECMD_GET_DAILY_QUEST, 0,
             {1, 6, 0, 0, 0, 9, 0, 0, 0, 2, 0, 0, 0,     //
              2, 0, 0, 0, 3, 0, 0, 0, 4, 0, 0, 0, 0, 1,  // 4 done, beyond the target of 3
              1, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0});
  EXPECT_THAT(Column(kList), testing::ElementsAre("Win 3 battles", "Train 20 troops"));
  EXPECT_THAT(Column(kList, "progress_label"), testing::ElementsAre("4/3", ""));
  EXPECT_EQ(hands::TextOf("today_daily_num"), "Today 6 / 5");
  hands::The("claim_btn", kList);
  EXPECT_FALSE(engine::Find("instant_finish_btn"));

  const uint32_t before = Diamonds();
  sent.clear();
  for (const auto& [number, code] : std::initializer_list<std::pair<uint32_t, int32_t>>{
           {GAMECMD_FINISH_DAILY_QUEST, -2},
           {GAMECMD_ACCEPT_DAILY_QUEST, -2},
           {GAMECMD_REFRESH_DAILY_QUEST, -2},
           {GAMECMD_RESET_DAILY_QUEST, -2},
           {GAMECMD_ABANDON_DAILY_QUEST, -1},
           {GAMECMD_DIRECT_FINISH_DAILY_QUEST, -3}}) {
    HearResult(number, code, {7, 0, 0, 0});
    EXPECT_FALSE(engine::Find(PromptWin::kPath)) << number;
  }
  EXPECT_THAT(sent, testing::IsEmpty());
  EXPECT_EQ(Diamonds(), before);
  HearResult(GAMECMD_REFRESH_DAILY_QUEST, 0, {0, 0, 0, 1});  // costs more than the player has
  EXPECT_EQ(Diamonds(), before);
  for (const uint32_t number :
       {GAMECMD_REFRESH_DAILY_QUEST, GAMECMD_RESET_DAILY_QUEST, GAMECMD_DIRECT_FINISH_DAILY_QUEST})
    HearResult(number, 0, {7, 0, 0, 0});
  EXPECT_EQ(Diamonds(), before - 21);
  HearResult(GAMECMD_RESET_DAILY_QUEST, -3, {0, 0, 0, 0});
  EXPECT_TRUE(engine::Find(PromptWin::kPath));
}

}  // namespace
