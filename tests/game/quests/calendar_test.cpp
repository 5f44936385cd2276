// The login calendar, played against the local server and with made-up replies.
#include "server/features/quests/calendar.h"

#include <gmock/gmock.h>

#include "items/item_info_win.h"
#include "player/player_record.h"
#include "quests/quest_manager.h"
#include "shell/windows/depth.h"
#include "support/playing.h"

namespace {

using CommonData::player_online_info;

constexpr const char* kCalendar = "VIP/LoginRewardWin";
constexpr double kDay = 24 * 60 * 60;

class LoginCalendar : public Playing {
 protected:
  void OpenCalendar() {
    Tap("more_dock");
    Tap("calendar_dock");
  }
  static Object& ClaimButton(int day) {
    return *engine::Find(kCalendar)
                ->FindChild("reward" + std::to_string(day - 1))
                ->FindChild("claim_btn");
  }
  static std::vector<uint32_t> Waiting() {
    std::vector<uint32_t> days;
    for (const auto& day : QuestManager::instance().LoginQuestRewardList) days.push_back(day.nVal2);
    return days;
  }
};

TEST_F(LoginCalendar, OpensTheNextDayAtMidnight) {
  EnterGame();
  OpenCalendar();
  EXPECT_FALSE(ClaimButton(2).Get<Button>()->enabled());
  Skip(kDay);
  hands::Pass(2);
  Settle();
  EXPECT_TRUE(ClaimButton(2).Get<Button>()->enabled());
}

TEST_F(LoginCalendar, GivesADaysRewardOnce) {
  EnterGame();
  RestartAfter(kDay);
  RestartAfter(kDay);
  const auto before = player_online_info;
  OpenCalendar();
  EXPECT_FALSE(ClaimButton(4).Get<Button>()->enabled());
  EXPECT_EQ(ClaimButton(4).Get<Sprite>()->art(), "button_disable");
  sent.clear();
  Tap(ClaimButton(3));
  EXPECT_THAT(sent, testing::Contains(Asked({GAMECMD_FINISH_ONLINE_QUEST, 1, 3})));
  EXPECT_FALSE(ClaimButton(3).Visible());
  QuestManager::instance().ClaimContinuesLoginReward(3);
  QuestManager::instance().ClaimContinuesLoginReward(4);
  Settle();
  EXPECT_EQ(player_online_info.Diamond, before.Diamond + 10);
  EXPECT_EQ(player_online_info.VipPoint, before.VipPoint + 5);
  EXPECT_THAT(Waiting(), testing::ElementsAre(1, 2));
}

TEST_F(LoginCalendar, CountsSevenDaysAndBeginsAgainAfterOneMissed) {
  EnterGame();
  for (uint32_t day = 1; day <= 7; ++day) {
    EXPECT_EQ(player_online_info.ContinuesLoginDay, day);
    EXPECT_THAT(Waiting(), testing::ElementsAre(day));
    EXPECT_TRUE(engine::Root().FindChild("claim_anim")->shown());
    OpenCalendar();
    hands::Pass(.5);  // it scrolls to the day
    EXPECT_FALSE(engine::Root().FindChild("claim_anim")->shown());
    Tap(ClaimButton(day));
    EXPECT_EQ(hands::TextOf("pop_text", "PopWindow/PromptWin"), "Reward received.");
    EXPECT_THAT(Waiting(), testing::IsEmpty());
    ComeBackAfter(day < 7 ? kDay : 2 * kDay);
  }
  EXPECT_EQ(player_online_info.ContinuesLoginDay, 1u);
  EXPECT_THAT(Waiting(), testing::ElementsAre(1));
}

TEST_F(LoginCalendar, OwesADayAsOftenAsItWasReached) {
  EnterGame();
  ComeBackAfter(2 * kDay);
  ComeBackAfter(2 * kDay);
  EXPECT_THAT(Waiting(), testing::ElementsAre(1, 1, 1));
  const uint32_t points = player_online_info.VipPoint;
  OpenCalendar();
  for (int claim = 1; claim <= 3; ++claim) {
    Tap(ClaimButton(1));
    EXPECT_EQ(player_online_info.VipPoint, points + 5 * claim);
    hands::Pass(2);  // the prompt lies over the next button
  }
  EXPECT_FALSE(ClaimButton(1).Visible());
}

TEST_F(LoginCalendar, ShowsWhatADayBringsAndTakesNoDepthOfTheStack) {
  EnterGame();
  OpenCalendar();
  EXPECT_EQ(hands::The(kCalendar).depth(), -8);
  EXPECT_EQ(CommonData::GetMaxDepth(), 0);
  EXPECT_EQ(hands::TextOf("day_label", "reward2"), "3days");
  EXPECT_EQ(hands::TextOf("vip_label", "reward2"), "+5 VIP points");
  EXPECT_EQ(hands::TextOf("gem", "reward2"), "x10");
  Tap("gem", "reward2");
  EXPECT_FALSE(engine::FindFirst<ItemInfoWin>());
  EXPECT_EQ(hands::TextOf("item0", "reward2"), "x5");
  Tap("item0", "reward2");
  EXPECT_TRUE(engine::FindFirst<ItemInfoWin>());
}

TEST_F(LoginCalendar, FollowsANewLoginWhileItIsOpen) {
  EnterGame();
  OpenCalendar();
  GoOffline();  // as if the reply to "Claim" had been lost
  server.game().Get<server::Calendar>().waiting.clear();
  Skip(kDay);
  LogInAgain();
  EXPECT_FALSE(ClaimButton(1).Visible());
  EXPECT_TRUE(ClaimButton(2).Get<Button>()->enabled());
}

TEST_F(LoginCalendar, DropsAReplyWithMoreThanItCounts) {
  EnterGame();
  using Rows = std::vector<OnlineQuestRecord>;
  Hear(GAMECMD_GET_ONLINE_QUEST, STC_GAMECMD_GET_ONLINE_QUEST_T{0, 1, 1},
       Rows{{1, 5}, {1, 4}, {1, 5}});
  Settle();
  EXPECT_THAT(Waiting(), testing::ElementsAre(1));
  Hear(GAMECMD_GET_ONLINE_QUEST, STC_GAMECMD_GET_ONLINE_QUEST_T{0, 1, 2},
       Rows{{1, 5}, {1, 4}, {1, 5}});
  Settle();
  EXPECT_THAT(Waiting(), testing::ElementsAre(4, 5));
  EXPECT_EQ(player_online_info.ContinuesLoginDay, 5u);
}

}  // namespace
