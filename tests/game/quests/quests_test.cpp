// Quests, played against the local server.
#include "server/features/quests.h"

#include <gmock/gmock.h>

#include "player/player_record.h"
#include "quests/quest_manager.h"
#include "server/world/deeds.h"
#include "shell/windows/prefab_name.h"
#include "support/playing.h"

namespace {

constexpr const char* kQuestWin = "Quest/QuestWin";

class QuestWindow : public Playing {
 protected:
  static QuestManager& quests() { return QuestManager::instance(); }
  static uint32_t Diamonds() { return CommonData::player_online_info.Diamond; }
  void OpenTab(const char* tab) {
    EnterGame();
    Tap("quests_dock");
    Tap(tab, kQuestWin);
  }
  void Agree() { Tap("Button1", PrefabName::PopConfirmWin); }
};

TEST_F(QuestWindow, AClaimPaysAndBringsTheNextOfTheChain) {
  OpenTab("char_tab");
  const uint32_t before = Diamonds();
  Tap("item00", kQuestWin);
  EXPECT_EQ(hands::TextOf("quest_title_label"), "Reach player level 3");
  sent.clear();
  Tap("claim_btn", "quest_detail_panel");
  EXPECT_THAT(sent, testing::Contains(Bytes{6, 0x5a, 0x1b, 0, 0, 1, 0, 0, 0}));
  EXPECT_THAT(hands::TextOf("pop_text", "Quest/RewardPromptWin"), testing::HasSubstr("*800, "));
  EXPECT_EQ(Diamonds(), before + 5);
  RestartAfter(60);
  EXPECT_EQ(quests().GetCharQuest(1, 3, 0).nType1, 0u);
  EXPECT_EQ(quests().GetCharQuest(1, 5, 0).bFinished4, 1);
}

TEST_F(QuestWindow, ABuildingQuestIsClaimedFromItsRow) {
  OpenTab("build_tab");
  const BuildingQuest first = quests().BuildQuestList.back();
  Tap("claim_btn", "item00");
  EXPECT_EQ(quests().GetBuildingQuest(first.nBuildingID1, first.nVal2).nBuildingID1, 0u);
}

TEST_F(QuestWindow, ADailyQuestCountsOnceAcceptedAndANewDayClearsTheCount) {
  OpenTab("daily_tab");
  server::Did(server.game(), {server::Deed::kTrained, 7, 1, 1});
  Tap("accept_btn", "item00");
  EXPECT_THAT(hands::TextOf("progress_label", "item00"), testing::StartsWith("0/"));
  server::Did(server.game(), {server::Deed::kTrained, 100000, 1, 1});
  quests().ReqAllQuest();
  Settle();
  Tap("claim_btn", "item00");
  EXPECT_FALSE(quests().IsAcceptDailyQuest);
  EXPECT_EQ(quests().DailyUsedNumToday, 1);
  Skip(24 * 60 * 60);
  quests().ReqAllQuest();
  Settle();
  EXPECT_EQ(quests().DailyUsedNumToday, 0);
}

TEST_F(QuestWindow, DailyQuestsAreRefreshedGivenUpAndFinishedForDiamonds) {
  OpenTab("daily_tab");
  const uint32_t before = Diamonds();
  Tap("refresh_daily_btn");
  Agree();
  EXPECT_EQ(Diamonds(), before - 10);
  Tap("accept_btn", "item00");
  Tap("giveup_daily_btn");
  Agree();
  Tap("accept_btn", "item00");
  const DailyQuest quest = quests().AcceptedDailyQuest;
  Tap("instant_finish_btn", "item00");
  Agree();
  EXPECT_EQ(Diamonds(), before - 10 - 5 * quest.nStar2 + InfoOf(quest).Diamond);
  EXPECT_FALSE(quests().IsAcceptDailyQuest);
}

}  // namespace
