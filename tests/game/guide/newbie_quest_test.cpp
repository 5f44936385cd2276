// The phases of the guide, the window of a newbie quest, and its claim.
#include <gmock/gmock.h>

#include "city/building_manager.h"
#include "city/view/main_city.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "engine/platform/settings.h"
#include "engine/scene/desktop.h"
#include "game/guide/guided.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "player/skills/char_info_win.h"
#include "player/status/kingdom_status_win.h"
#include "protocol/player.h"
#include "protocol/quests.h"
#include "server/features/city/city.h"
#include "server/world/status.h"

namespace {

using testing::ElementsAre;

constexpr const char* kQuestWin = "NewbieQuestWin";

bool IsOpen(const char* name) { return engine::Find(name) != nullptr; }

// "picture text" of each shown row in this list of the quest's window.
std::vector<std::string> RowsOf(const char* list, const char* sprite, const char* label) {
  std::vector<std::string> rows;
  for (const auto& row : hands::The(list, kQuestWin).children()) {
    if (!row->shown()) continue;
    const Field<Sprite> picture = row->Child<Sprite>(sprite);
    rows.push_back((picture->object().shown() ? picture->art() + " " : "") +
                   row->Child<Label>(label)->text());
  }
  return rows;
}

TEST_F(Guided, BeginsWhereTheStepAndTheAccountsFlagsSay) {
  struct Case {
    uint32_t step;
    const char* flag;
    const char* shown;
  };
  for (const auto [step, flag, shown] : {Case{0, "bob:NEWBIEGUIDE", "NewbieGuideWin"},
                                         {0, "player10001:NEWBIEGUIDE", "NiebieQuest"},
                                         {1, "bob:NEWBIEQUEST", "NiebieQuest"},
                                         {1, "player10001:ATTACKVICTORPATH", kQuestWin},
                                         {8, "player10001:USEOREITEM", kQuestWin},
                                         {3, "player10001:NEWBIEQUEST", "guide_quest_bar"},
                                         {9, "player10001:USEOREITEM", "guide_quest_bar"}}) {
    SCOPED_TRACE(FormatText("{0} {1}", step, flag));
    engine::settings::SetInt(flag, 1);
    EnterAtQuest(step + 1);
    for (const char* name : {"NewbieGuideWin", "NiebieQuest", kQuestWin, "guide_quest_bar"})
      EXPECT_EQ(IsOpen(name), std::string_view(name) == shown) << name;
    EXPECT_EQ(NewbieQuestManager::finish_newbie, IsOpen("guide_quest_bar"));
    engine::settings::SetInt(flag, 0);
  }
}

TEST_F(Guided, AFinishedQuestWaitsUntilNothingCoversTheIcon) {
  EnterAtQuest(2);
  Tap("bag_dock");
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::attack_victorpath_key);
  for (int call = 0; call < 3; ++call) NewbieQuestManager::WhetherCompleteNowQuest();
  hands::Pass(3);
  EXPECT_FALSE(IsOpen(kQuestWin));
  Tap("close", "Items/ItemsWin");
  hands::Pass(.6);
  EXPECT_TRUE(IsOpen("claim_btn"));
  EXPECT_FALSE(IsOpen("NiebieQuest"));

  Tap("close", kQuestWin);
  hands::Pass(2);
  EXPECT_FALSE(IsOpen(kQuestWin)) << "no retry is left over";
  EXPECT_EQ(hands::TextOf("task_label"), "Claim your reward");
}

TEST_F(Guided, ABuildingThatIsFinishedBehindTheWindowCanBeClaimed) {
  EnterAtQuest(3);
  ASSERT_TRUE(Follow(5));
  EXPECT_EQ(hands::TextOf("task_label"), "Being built…");
  Tap("NiebieQuest");
  EXPECT_FALSE(IsOpen("claim_btn"));
  Skip(11);
  EXPECT_TRUE(IsOpen("claim_btn"));
}

TEST_F(Guided, ABuildingThatIsFinishedWhileTheConnectionIsLostCanBeClaimed) {
  EnterAtQuest(3);
  ASSERT_TRUE(Follow(5));
  Tap("NiebieQuest");
  GoOffline();
  hands::Pass(11);
  LogInAgain();
  EXPECT_TRUE(IsOpen("claim_btn"));
}

TEST_F(Guided, AnItemWhoseReplyWasLostCountsEvenWhenItsBoostIsOver) {
  EnterAtQuest(9);
  server::GiveStatus(server.game(server::World::kNorthGate), STATUS_DETAIL_TYPE::IRON_STATUS, 60);
  LogInAgain();
  Skip(61);
  EXPECT_EQ(hands::TextOf("task_label"), "Claim your reward");
}

TEST_F(Guided, NoArrowStaysOverACastleThatIsRaised) {
  EnterAtQuest(4);
  BuildingManager::instance().ReqBuild(BuildingSort::CASTLE, 1);
  Settle();
  Tap("NiebieQuest");
  Tap("start_btn");
  EXPECT_TRUE(IsOpen("city_prompt_arrow"));
  NewbieQuestManager::GuildeCloseWindow();  // as when the player learns a skill meanwhile
  Skip(60);
  Tap("claim_btn");
  EXPECT_TRUE(IsOpen("start_btn"));
  EXPECT_FALSE(IsOpen("city_prompt_arrow"));
}

TEST_F(Guided, ResearchNeedNotWaitForTheUniversity) {
  server.game(server::World::kNorthGate).Get<server::City>().buildings[1].level = 2;
  EnterAtQuest(8);
  const std::string task = hands::TextOf("task_label");
  BuildingManager::instance().ReqBuild(BuildingSort::UNIVERSITY, 2);
  Settle();
  EXPECT_EQ(BuildingManager::BuildingTeMap.size(), 1u);
  EXPECT_EQ(hands::TextOf("task_label"), task);
}

TEST_F(Guided, TheArrowComesBackWithTheMapOfTheCampaign) {
  EnterAtQuest(2);
  BuildingManager::instance().OpenVP();
  const std::optional<Vec> stage = AwaitNextTap();
  ASSERT_TRUE(Follow());
  engine::PressEscape();
  EXPECT_EQ(AwaitNextTap(), stage);
}

TEST_F(Guided, TheArrowComesBackAfterALookAtTheCitysReport) {
  EnterAtQuest(7);
  PlayerInfoManager::instance().ShowPlayerInfo();
  const std::optional<Vec> skills = AwaitNextTap();
  ASSERT_TRUE(skills);
  engine::FindFirst<CharInfoWin>()->AddExp();
  Settle();
  Tap("close", KingdomStatusWin::kPath);
  EXPECT_EQ(AwaitNextTap(), skills);
}

TEST_F(Guided, NoArrowPointsAtTheCloseButtonOfAReward) {
  EnterAtQuest(9);
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::use_ore_item);
  NewbieQuestManager::GuideCloseStatusWin();
  NewbieQuestManager::WhetherCompleteNowQuest();
  Settle();
  EXPECT_TRUE(IsOpen("claim_btn"));
  EXPECT_FALSE(IsOpen("ui_prompt_arrow") || IsOpen("ui_prompt_up_arrow"));
}

TEST_F(Guided, TheLastArrowGoesHoweverTheQuestsAreOpened) {
  EnterAtQuest(10);
  engine::FindFirst<MainCity>()->LocateArrow(BuildingSort::QUEST_MENU);
  hands::Frames();
  EXPECT_TRUE(IsOpen("ui_prompt_arrow"));
  Tap("guide_quest_bar");
  Tap("close", "Quest/QuestWin");
  EXPECT_FALSE(IsOpen("ui_prompt_arrow"));
}

TEST_F(Guided, AClaimNamesItsQuestAndOnlySuccessMovesOn) {
  engine::settings::SetInt("player10001:ATTACKVICTORPATH", 1);
  EnterAtQuest(2);
  EXPECT_FALSE(IsOpen("start_btn"));
  Hear(GAMECMD_FINISH_NEWBIE_QUEST, STC_GAMECMD_FINISH_NEWBIE_QUEST_T{-2});
  EXPECT_EQ(CommonData::player_online_info.NewbieGuideStep, 1);

  sent.clear();
  Tap("claim_btn");
  EXPECT_THAT(sent.at(0), ElementsAre(6, 0xE8, 0x1C, 0, 0, 2, 0, 0, 0));
  EXPECT_EQ(CommonData::player_online_info.NewbieGuideStep, 2);
  EXPECT_TRUE(IsOpen("start_btn"));
  EXPECT_TRUE(IsOpen("city_prompt_arrow"));
}

TEST_F(Guided, AQuestThatWasClaimedAlreadyDoesNotHoldThePlayerUp) {
  engine::settings::SetInt("player10001:ATTACKVICTORPATH", 1);
  EnterAtQuest(2);
  player().guide_step = 2;  // the reply to the claim was lost
  sent.clear();
  Tap("claim_btn");
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_FINISH_NEWBIE_QUEST, GAMECMD_GET_CHAR_ATB));
  EXPECT_TRUE(IsOpen("start_btn"));
  EXPECT_EQ(hands::TextOf("title_label", kQuestWin),
            CommonMB::tables.NewBieQuestInfo_Map.at(3).Title);
}

TEST_F(Guided, TheWindowShowsTheLinesAndRewardsOfItsRow) {
  EnterAtQuest(2);
  NewBieQuestInfo& row = CommonMB::tables.NewBieQuestInfo_Map.at(2);
  const NewBieQuestInfo before = std::exchange(row, {.ID = 2,
                                                     .Desc = "Go|Fight",
                                                     .CharExp = 1500,
                                                     .Iron = 1500,
                                                     .Oil = -5,
                                                     .Diamond = 2000,
                                                     .ArmyStr = "1*1*20",
                                                     .ItemStr = "8000*1200*x*1*2021",
                                                     .EquipStr = "201*1"});
  Tap("NiebieQuest");
  EXPECT_THAT(RowsOf("quest_content", "tick", "task_text"), ElementsAre("1. Go", "2. Fight"));
  EXPECT_THAT(RowsOf("reward_obj", "Icon", "Num"),
              ElementsAre("exp 1500", "oreicon 1.5K", "diamond_icon 2000", "item_medal 1200",
                          "equip_radar_1 1"));

  row = {.ID = 2, .Desc = "Fight", .Gold = 7, .ItemStr = "0"};
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::attack_victorpath_key);
  NewbieQuestManager::WhetherCompleteNowQuest();
  ++GameLogicMsg::messages;
  Settle();
  EXPECT_THAT(RowsOf("quest_content", "tick", "task_text"), ElementsAre("i_ok Fight"));
  EXPECT_THAT(RowsOf("reward_obj", "Icon", "Num"), ElementsAre("goldicon 7"));
  row = before;
}

}  // namespace
