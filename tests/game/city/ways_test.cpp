// Every way through the city leads somewhere.
#include "city/view/running_work.h"
#include "city/windows/building_window.h"
#include "city/windows/castle_info_win.h"
#include "city/windows/res_building_info_win.h"
#include "engine/platform/clock.h"
#include "engine/scene/desktop.h"
#include "engine/widgets/widgets.h"
#include "shell/parts/badge.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/question.h"
#include "shell/windows/window.h"
#include "support/in_city.h"

namespace {

constexpr const char* kPrompt = "PopWindow/PromptWin";

void ShownButtons(Object& in, std::vector<Object*>& found) {
  if (!in.Visible()) return;
  const auto* button = in.Get<Button>();
  if (button && button->click.starts_with("Open")) found.push_back(&in);
  for (const auto& child : in.children()) ShownButtons(*child, found);
}

TEST_F(InCity, EveryButtonOfTheHubOpensSomething) {
  Pretend();
  hands::The("farm_scene").Hide();
  city().BarrackObj1->InitialBuilding({BarrackSlot::FIRST, BuildingSort::BARRACK, 1});
  city().UniversityObj->InitialBuilding({2, BuildingSort::UNIVERSITY, 1});
  std::vector<Object*> buttons;
  hands::Tap("more_dock");
  ShownButtons(hands::The("dock"), buttons);
  hands::Tap("more_dock");
  ASSERT_FALSE(buttons.empty());
  for (Object* button : buttons) {
    if (!button->Visible()) hands::Tap("more_dock");
    hands::Tap(*button);
    Settle();
    auto* const window = engine::FindFirst<engine::WindowFrame>();
    ASSERT_TRUE(window) << button->Get<Button>()->click;
    EXPECT_FALSE(engine::Find(kPrompt)) << button->Get<Button>()->click;
    window->object().Call("DismissPanel");
    Settle();
  }
}

TEST_F(InCity, ADrawerShowsTheBadgesOfItsTilesAndClosesByItself) {
  const auto badge = engine::Root().Child<Badge>("friend_prompt_icon");
  const Object& worn = *hands::The("more_dock").FindChild("drawer_badge");
  badge->object().parent()->Show();
  // Only the friends' badge may decide whether the drawer wears one.
  PlayerInfoManager::instance().equip_prompt->Hide();         // the grown bag holds spare equipment
  engine::Root().FindChild("claim_anim")->Hide();             // the calendar has a reward waiting
  engine::Root().FindChild("destroyer_prompt_icon")->Hide();  // a warship can be raised
  for (const int count : {2, 0}) {
    badge->SetCount(count);
    hands::Frames();
    EXPECT_EQ(worn.Visible(), count > 0);
  }
  Tap("more_dock");
  engine::PressEscape();
  EXPECT_FALSE(engine::Find("train_dock"));
  for (const char* tapped : {"more_dock", "CastleObj", "goods_dock"}) {
    hands::Tap("more_dock");
    ASSERT_TRUE(engine::Find("train_dock"));
    hands::Tap(tapped);
    EXPECT_FALSE(engine::Find("train_dock")) << tapped;
  }
  hands::Tap("more_dock");
  SceneManager::instance().OpenFarmMap();
  hands::Frames();
  EXPECT_FALSE(engine::Find("train_dock")) << "on the farm";
}

TEST_F(InCity, TheGuideLeadsThroughAClosedDrawer) {
  Object& campaign = *engine::Root().FindChild("vp_btn");
  campaign.Show();
  engine::Root().FindChild("battles_dock")->parent()->Show();
  engine::SendMessage("CityMap", "LocatePosition", uint32_t{BuildingSort::ENTER_VP_BTN});
  for (const char* next : {"battles_dock", "vp_btn"}) {
    hands::Frames();
    EXPECT_NEAR(hands::Middle(hands::The("ui_prompt_arrow")).x, hands::Middle(hands::The(next)).x,
                .1);
    hands::Tap("battles_dock");
  }
}

TEST_F(InCity, RunningWorkIsShownAsSoonAsItBegins) {
  hands::Pass(engine::ToNextSecond() + .05);  // its countdown doesn't change for almost a second
  EXPECT_FALSE(engine::Find("work_name"));
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  EXPECT_TRUE(engine::Find("work_name"));
}

TEST_F(InCity, RunningWorkOpensItsOwnWindowAndCountsWhatHasNoRoom) {
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  RunningWork::sources.push_back([](auto& work) {
    for (int i = 0; i < 4; i++)
      work.push_back({"i_time", "Late " + std::to_string(i), engine::UnixNow() + 90'000 + i, 1});
  });
  hands::Pass(1.1);
  EXPECT_EQ(hands::TextOf("more_work"), "+2 more");
  hands::Tap("more_work");
  EXPECT_EQ(hands::TextOf("work_name"), "Late 2");
  hands::Tap("more_work");
  RunningWork::sources.pop_back();
  hands::Tap("work_name");
  EXPECT_TRUE(engine::Find(ResBuildingInfoWin::kPath));
}

TEST_F(InCity, TheQuestionNamesThePriceThatIsThenPaid) {
  for (const auto& [type, slot] :
       {std::pair{BuildingSort::SteelFactory, 100u}, {BuildingSort::OilRefinery, 101u}}) {
    const uint32_t before = CommonData::player_online_info.Diamond;
    city().ReqInstantBuild(type, slot);
    Settle();
    const std::string said = hands::TextOf("price_label");
    engine::PressEnter();  // Enter must not answer the question
    Tap("Button1");
    EXPECT_EQ(std::to_string(before - CommonData::player_online_info.Diamond), said);
  }
}

TEST_F(InCity, EscapeAnswersTheQuestionBeforeItClosesTheWindow) {
  Tap("CastleObj");
  Tap("button_2");
  const uint32_t before = CommonData::player_online_info.Diamond;
  for (const char* closed : {PopConfirmWin::kPath, CastleInfoWin::kPath}) {
    ASSERT_TRUE(engine::Find(closed));
    engine::PressEscape();
    Settle();
    EXPECT_FALSE(engine::Find(closed));
  }
  EXPECT_EQ(CommonData::player_online_info.Diamond, before);
}

TEST_F(InCity, TheFarmStaysInItsPlaceWhileItWaitsOutOfSight) {
  Tap("view_btn");
  EXPECT_TRUE(Box::Between({}, engine::ScreenSize()).Has(hands::Middle(hands::The("Tile0"))));
}

TEST_F(InCity, ABuildingOpensTheWindowOfItsType) {
  for (const uint32_t type : {BuildingSort::UNIVERSITY, BuildingSort::WORKSHOP,
                              BuildingSort::MARKET, BuildingSort::BARRACK}) {
    const std::string path = BuildingWindowPath(type);
    OpenBuildingWindow({.ExcelID = type, .AutoID = 2, .Level = 1});
    EXPECT_TRUE(hands::The(path).Get<BuildingWindow>()) << path;
    PelmCmn::SendMessage(path, "DismissPanel");
    Settle();
  }
}

TEST_F(InCity, ABuildingThatTheServerNeverListedOpensNothing) {
  city().MarketObj->OpenBuildingInfoWin();
  EXPECT_FALSE(engine::FindFirst<engine::WindowFrame>());
}

}  // namespace
