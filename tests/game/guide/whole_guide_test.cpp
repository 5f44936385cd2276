// The guide from its first word to its last, played by somebody who only follows it.
#include <set>

#include "city/research/technology_manager.h"
#include "engine/platform/settings.h"
#include "engine/scene/desktop.h"
#include "game/guide/guided.h"
#include "game/guide/newcomer.h"
#include "quests/guide/guide_arrow.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/guide/task_manager.h"
#include "server/world/player.h"
#include "support/at_login.h"
#include "support/tablet.h"

namespace {

using CommonData::player_online_info;

TEST_F(AtLogin, TheGuideLeadsFromAnEmptyFolderToACity) {
  OpenAndLoad();
  FoundCity();
  log.clear();
  const double begun = engine::Now();
  for (int taps = 0; !NewbieQuestManager::finish_newbie; ++taps) {
    ASSERT_LT(taps, 80) << "the player goes round in circles at step "
                        << player_online_info.NewbieGuideStep;
    const auto at = newcomer::AwaitNextTap([this] {
      for (int frame = 0; frame < 15; ++frame) Frame();
    });
    onlooker.Look();
    ASSERT_TRUE(at) << "the player is lost at step " << player_online_info.NewbieGuideStep;
    EXPECT_FALSE(engine::Find("task_arrow")) << "the way broke off at tap " << taps;
    hands::TapAt(*at);
  }
  EXPECT_LT(engine::Now() - begun, 180);
  EXPECT_EQ(log, "");
  EXPECT_EQ(NorthGate().Get<server::Player>().guide_step, 9u);

  // The calendar has the first gift, and after it the quests go on.
  ASSERT_TRUE(UntilShown("VIP/LoginRewardWin"));
  hands::Pass(.5);
  onlooker.Look();
  hands::Tap("close", "VIP/LoginRewardWin");
  EXPECT_TRUE(UntilShown("guide_quest_bar"));
  EXPECT_FALSE(Shown("NiebieQuest"));
  onlooker.Look();
  hands::TapAt(newcomer::NextTap().value_or(Vec{}));
  EXPECT_TRUE(UntilShown("Quest/QuestWin"));
  EXPECT_FALSE(Shown("ui_prompt_arrow"));
}

// Game and server are restarted each time the player gets one tap further than before.
TEST_F(Guided, GoesOnAfterARestartAtEveryTap) {
  EnterGame();
  std::set<std::tuple<int32_t, bool, bool, int>> reached;
  int taps = 0;  // since the restart
  for (int all = 0; !NewbieQuestManager::finish_newbie; ++all) {
    const int32_t step = player_online_info.NewbieGuideStep;
    ASSERT_LT(all, 400) << "the player goes round in circles at step " << step;
    ASSERT_TRUE(Follow()) << "the player is lost at step " << step;
    const int32_t now = player_online_info.NewbieGuideStep;
    if (reached
            .emplace(now, TaskManager::WhetherFinishNewbieGuide(),
                     NewbieQuestManager::CheckFinishQuest(now + 1), ++taps)
            .second) {
      RestartAfter(1);
      taps = 0;
    }
  }
  EXPECT_EQ(player().guide_step, 9u);
  EXPECT_FALSE(engine::Find("NiebieQuest"));
  EXPECT_TRUE(engine::Find("guide_quest_bar"));
}

TEST_F(Guided, CanBeFollowedByTappingTheArrowsThemselves) {
  EnterGame();
  int arrows = 0;
  for (int taps = 0; !NewbieQuestManager::finish_newbie; ++taps) {
    ASSERT_LT(taps, 80);
    const std::optional<Vec> tip = AwaitNextTap();
    ASSERT_TRUE(tip);
    Vec at = *tip;
    for (const float up : {27.f, -27.f}) {
      const Object* const touched = engine::TouchedAt(*tip + Vec{0, up});
      if (!touched || !touched->Get<GuideArrow>()) continue;
      at.y += up;
      ++arrows;
    }
    hands::TapAt(at);
    Settle();
  }
  EXPECT_GT(arrows, 35);
}

TEST_F(Guided, TheCityCanBeDraggedByItsArrow) {
  EnterGame();
  ASSERT_TRUE(Follow(5));
  const Vec arrow = AwaitNextTap().value() + Vec{0, 27};
  ASSERT_TRUE(engine::TouchedAt(arrow)->Get<GuideArrow>());
  const float before = hands::The("MainCityObj").position().x;
  hands::Drag(arrow, {-60, 0});
  EXPECT_LT(hands::The("MainCityObj").position().x, before - 50);
}

// The server gets the request of each new tap, but the connection breaks before the reply arrives.
TEST_F(Guided, GoesOnWhenEveryAnswerIsLostOnce) {
  EnterGame();
  std::set<std::pair<int32_t, uint32_t>> lost;  // lost replies: the guide's step, the request
  for (int all = 0; !NewbieQuestManager::finish_newbie; ++all) {
    const int32_t step = player_online_info.NewbieGuideStep;
    ASSERT_LT(all, 150) << "the player goes round in circles at step " << step;
    std::optional<Vec> at = AwaitNextTap();
    for (int window = 0; !at && window < 4; ++window) {  // the arrow was lost with the reply
      engine::PressEscape();
      at = AwaitNextTap();
    }
    ASSERT_TRUE(at) << "the player is lost at step " << step;
    sent.clear();
    const auto hear = std::exchange(engine::on_message_step, [this] { server.Step(); });
    hands::TapAt(*at);
    const bool breaks = !sent.empty() && lost.emplace(step, SentNumbers()[0]).second;
    if (breaks) GoOffline();
    hands::Frames(5);
    engine::on_message_step = hear;
    breaks ? LogInAgain() : Settle();
  }
  EXPECT_EQ(player().guide_step, 9u);
  EXPECT_EQ(player().owned.diamonds, 50u + 75 - 6) << "only the castle has cost any";
  EXPECT_TRUE(engine::Find("guide_quest_bar"));
}

// After each new tap the player closes whatever is open, like somebody who has thought again.
TEST_F(Guided, LeadsBackWhoeverLeavesItsWayOnATabletsScreen) {
  const Tablet tablet;
  ASSERT_EQ(engine::ScreenSize(), (Vec{480, 360}));
  engine::settings::SetInt("player10001:NEWBIEGUIDE", 1);
  EnterGame();
  std::set<std::tuple<int32_t, bool, int>> reached;
  int taps = 0;  // since the player last left the guide's way
  for (int all = 0; player_online_info.NewbieGuideStep < 9; ++all) {
    const int32_t step = player_online_info.NewbieGuideStep;
    ASSERT_LT(all, 400) << "the player goes round in circles at step " << step;
    ASSERT_TRUE(Follow()) << "the player is lost at step " << step;
    const int32_t now = player_online_info.NewbieGuideStep;
    if (!reached.emplace(now, NewbieQuestManager::CheckFinishQuest(now + 1), ++taps).second)
      continue;
    taps = 0;
    for (int window = 0; window < 4; ++window) {
      engine::PressEscape();
      Settle();
    }
  }
}

TEST_F(Guided, LeadsBackFromTheOtherTabsOfTheBarracks) {
  engine::settings::SetInt("player10001:NEWBIEGUIDE", 1);
  EnterGame();
  ASSERT_TRUE(Follow(3));
  const std::optional<Vec> soldiers = AwaitNextTap();
  ASSERT_TRUE(Follow());
  for (const int tab : {0, 2}) {
    Tap(*hands::The("tab_obj", "Army/BarrackWin").children().at(tab));
    EXPECT_EQ(AwaitNextTap(), soldiers);
    ASSERT_TRUE(Follow());
  }
}

TEST_F(Guided, PointsAtNoRowThatIsScrolledOutOfItsList) {
  engine::settings::SetInt("player10001:NEWBIEGUIDE", 1);
  EnterGame();
  ASSERT_TRUE(Follow(4));
  const std::optional<Vec> soldiers = AwaitNextTap();
  ASSERT_TRUE(soldiers);
  auto* const list = engine::TouchedAt(*soldiers)->Above<Scroll>();
  ASSERT_TRUE(list);
  list->SetValue(1);
  hands::Frames(2);
  EXPECT_FALSE(engine::Find("ui_prompt_arrow") || engine::Find("ui_prompt_up_arrow"));
  list->SetValue(0);
  EXPECT_EQ(AwaitNextTap(), soldiers);
}

TEST_F(Guided, LeadsPastResearchThatThePlayerHasAlreadyBegun) {
  EnterAtQuest(8);
  ASSERT_TRUE(Follow(4));
  constexpr uint32_t kDeepDrilling = 2;
  TechnologyManager::instance().ReqResearchTech(kDeepDrilling);
  Settle();
  ASSERT_TRUE(Follow(2));
  EXPECT_TRUE(NewbieQuestManager::CheckFinishQuest(8));
}

TEST_F(Guided, TheTroopsOfARewardCountInThePlayersPower) {
  engine::settings::SetInt("player10001:NEWBIEGUIDE", 1);
  engine::settings::SetInt("player10001:TRAINSOLDIER", 1);
  EnterGame();
  EXPECT_EQ(hands::TextOf("max_force_label"), "150");
  Tap("claim_btn");
  EXPECT_EQ(hands::TextOf("max_force_label"), "250");
}

TEST_F(Guided, UrgesNobodyToBuildOnceTheTaskIsDone) {
  EnterAtQuest(5);
  ASSERT_TRUE(Follow(6));
  Tap("Tile1");  // the first field is still being built on
  ASSERT_TRUE(Follow());
  EXPECT_TRUE(newcomer::NextTap());
  Skip(11);
  EXPECT_TRUE(NewbieQuestManager::CheckFinishQuest(5));
  EXPECT_TRUE(engine::Find("Building/BuildWin"));
  EXPECT_EQ(newcomer::NextTap(), std::nullopt);
}

Object* ButtonThatCalls(std::string_view method, Object& in) {
  if (const auto* button = in.Get<Button>(); button && button->click == method) return &in;
  for (const auto& child : in.children())
    if (Object* found = ButtonThatCalls(method, *child)) return found;
  return nullptr;
}

TEST_F(Guided, UrgesNobodyToPayForTheWrongThing) {
  struct Case {
    uint32_t quest;
    int taps;  // up to the choice
    const char *window, *wrong, *back;
  };
  for (const auto [quest, taps, window, wrong, back] :
       {Case{5, 4, "Building/BuildWin", "item01", "CloseBuildingInfoPanel"},
        {8, 4, "Technology/UniversityWin", "item01", "CloseResearchTechWin"},
        {9, 3, "KingdomStatus/KingdomStatusWin", "Res01", "ClosePropPanel"}}) {
    SCOPED_TRACE(window);
    EnterAtQuest(quest);
    ASSERT_TRUE(Follow(taps));
    const std::optional<Vec> right = AwaitNextTap();
    ASSERT_TRUE(right);
    hands::TapAt({right->x, hands::Middle(hands::The(wrong, window)).y});
    Settle();
    EXPECT_EQ(newcomer::NextTap(), std::nullopt);
    Object* const way_back = ButtonThatCalls(back, hands::The(window));
    ASSERT_TRUE(way_back);
    Tap(*way_back);
    EXPECT_EQ(AwaitNextTap(), right);
  }
}

}  // namespace
