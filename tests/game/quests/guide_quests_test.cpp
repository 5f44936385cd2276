// The newbie quests on the server, and the guide quests in the bar of the main screen.
#include "config/tables/tables.h"
#include "game/quests/questing.h"

namespace {

class GuideQuests : public Questing {
 protected:
  GuideQuests() : Questing(server::World::kNorthGate) { player().guide_step = 9; }
  server::Game& game() { return server.game(server::World::kNorthGate); }
  server::Player& player() { return game().Get<server::Player>(); }
  static std::string Bar() {
    return engine::Find("guide_quest_bar") ? hands::TextOf("content_label", "guide_quest_bar") : "";
  }
  static bool IsDone() { return hands::The("guide_quest_bar").FindChild("claim_icon")->shown(); }
};

TEST_F(GuideQuests, TheBarOpensItsQuestAndMovesOnWithTheClaim) {
  game().Get<server::Chains>().of_city[1].reached = true;
  EnterGame();
  EXPECT_THAT(sent, testing::Contains(Asked({GAMECMD_GET_NEXT_GUIDE_QUEST})));
  EXPECT_EQ(Bar(), "Raise the castle to level 2");
  EXPECT_TRUE(IsDone());
  Tap("guide_quest_bar");
  EXPECT_EQ(hands::TextOf("quest_title_label"), "Raise the castle to level 2");
  Tap("claim_btn", "quest_detail_panel");
  hands::The("build_quest_grid");
  EXPECT_EQ(Bar(), "Reach player level 3");
  EXPECT_FALSE(IsDone());

  RestartAfter(60);
  Tap("guide_quest_bar");
  EXPECT_EQ(hands::TextOf("quest_title_label"), "Reach player level 3");
  Tap("back_btn");
  hands::The("char_quest_grid");
}

TEST_F(GuideQuests, ANewLoginBringsWhatHappenedMeanwhile) {
  EnterGame();
  Tap("quests_dock");
  GoOffline();
  quests().ReqAllQuest();  // this request is never answered
  game().Get<server::Chains>().of_city[3] = {.claimed = 1};
  server::ReportDeed(game(), {server::Deed::kTrained, 50});
  LogInAgain();
  EXPECT_EQ(Bar(), "Raise the castle to level 2");
  EXPECT_EQ(Column("char_quest_grid").at(0), "Train 50 troops");
  EXPECT_TRUE(engine::Find("char_finish_icon"));
}

TEST_F(GuideQuests, EachIsOnOfferInItsTurnAndTheLastEndsThem) {
  EnterGame();
  for (const auto& [id, row] : CommonMB::tables.GuideQuestInfo_Map) {
    ASSERT_EQ(quests().now_quest_info.ID, id);
    ASSERT_NE(Bar(), "");
    server::Chains& chains = game().Get<server::Chains>();
    (row.QuestType == 1 ? chains.of_ruler : chains.of_city)[row.SubType].reached = true;
    if (row.QuestType == 1) {
      quests().ClaimCharQuest({row.SubType, row.Target, row.AppendTarget}, true);
    } else {
      quests().ClaimBuildQuest({row.SubType, row.Target});
    }
    Settle();
  }
  EXPECT_EQ(Bar(), "");
  sent.clear();
  RestartAfter(60);
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(GAMECMD_GET_NEXT_GUIDE_QUEST)));
}

TEST_F(GuideQuests, WaitForTheNineNewbieQuestsWhichPayOnceAndInOrder) {
  player().guide_step = 0;
  EnterGame();
  EXPECT_EQ(Bar(), "");
  EXPECT_FALSE(engine::Root().FindChild("claim_anim")->shown());
  const auto claim = [&](uint32_t quest) {
    Send(CTS_GAMECMD_FINISH_NEWBIE_QUEST_T{.nStep3 = quest});
    Settle();
  };
  sent.clear();
  claim(2);
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_FINISH_NEWBIE_QUEST, 2}));
  EXPECT_EQ(player().guide_step, 0u);
  for (const uint32_t quest : {1, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}) claim(quest);
  EXPECT_EQ(Diamonds(), 50u + 75);
  RestartAfter(60);
  EXPECT_EQ(CommonData::player_online_info.NewbieGuideStep, 9);
  EXPECT_EQ(Bar(), "Raise the castle to level 2");
  EXPECT_TRUE(engine::Root().FindChild("claim_anim")->shown());
}

TEST_F(GuideQuests, AScrollingTextCreepsLeftAndComesInAgain) {
  EnterGame();
  GuideQuestBar& bar = *engine::FindFirst<GuideQuestBar>();
  const Object& text = bar.content_label->object();
  bar.end_pos = -2;
  bar.Run("Scroll", bar.Scroll());
  hands::Pass(.7);
  EXPECT_EQ(text.position().x, -2);
  hands::Pass(.5);
  EXPECT_EQ(text.position().x, 200);
  bar.HideBar();
  hands::Pass(2);
  EXPECT_EQ(text.position().x, 200);
}

}  // namespace
