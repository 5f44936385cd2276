#include "engine/draw/painter.h"
#include "game/city/view/city_view.h"
#include "quests/guide/newbie_quest_manager.h"

namespace {

class GuideTest : public CityViewTest {
 protected:
  static bool Shown(const char* arrow) { return engine::Find(arrow) != nullptr; }
  static void Tell(const char* method, uint32_t target) {
    engine::SendMessage("CityMap", method, target);
    hands::Frames();
  }
};

TEST_F(GuideTest, PointsAtBuildingsAndButtonsUntilToldNotTo) {
  EXPECT_FALSE(Shown("city_prompt_arrow"));
  Tell("LocateArrow", BuildingSort::CASTLE);
  EXPECT_TRUE(Shown("city_prompt_arrow"));
  Tell("RemoveArrow", BuildingSort::BARRACK);
  EXPECT_TRUE(Shown("city_prompt_arrow"));
  Tell("RemoveArrow", BuildingSort::CASTLE);
  EXPECT_FALSE(Shown("city_prompt_arrow"));
}

TEST_F(GuideTest, TheArrowGoesWithItsButton) {
  Tell("LocateArrow", BuildingSort::TRAIN_SOLDIER_TAB);
  EXPECT_FALSE(Shown("ui_prompt_arrow")) << "nothing to point at yet";
  Object& tab = engine::Canvas().Add("Army/BarrackWin").Add("soldier_tab");
  tab.SetSize({60, 20});
  for (const Vec place : {Vec{-100, -40}, Vec{30, 120}}) {
    tab.SetPosition(place);
    hands::Frames();
    const bool above = place.y < 90;
    EXPECT_EQ(Shown("ui_prompt_arrow"), above);
    EXPECT_EQ(Shown("ui_prompt_up_arrow"), !above);
    const Object& arrow = hands::The(above ? "ui_prompt_arrow" : "ui_prompt_up_arrow");
    EXPECT_EQ(arrow.position().xy(), (place + Vec{0, above ? 10.f : -10.f}));
  }
  engine::SendMessage("CityMap", "HideUIArrow");
  hands::Frames();
  EXPECT_FALSE(Shown("ui_prompt_up_arrow"));
}

TEST_F(GuideTest, FindsItsWayInTheWindows) {
  for (const auto& [target, window] :
       {std::pair{BuildingSort::TRAIN_SOLDIER_TAB, "Army/BarrackWin"},
        {BuildingSort::UPGRADE_CASTLE_BTN, "Building/CastleInfoWin"},
        {BuildingSort::CHAR_SKILL_TAB, "CharInfo/CharInfoWin"},
        {BuildingSort::TRAIN_QUIT_BARRACK, "Army/BarrackWin"}}) {
    Object& opened = engine::BuildLayout(window, engine::Canvas());
    Tell("LocateArrow", target);
    EXPECT_TRUE(Shown("ui_prompt_arrow") || Shown("ui_prompt_up_arrow")) << target << window;
    opened.Destroy();
  }
}

TEST_F(GuideTest, CoversNoWarningAndPointsAtNoVeil) {
  for (const char* window : {"PopWindow/PopWarnWin", "CharInfo/CharSkillInfoWin"}) {
    Object& opened = engine::BuildLayout(window, engine::Canvas());
    Tell("LocateArrow", BuildingSort::TRAIN_QUIT_BARRACK);
    EXPECT_FALSE(Shown("ui_prompt_arrow") || Shown("ui_prompt_up_arrow")) << window;
    opened.Destroy();
  }
}

TEST_F(GuideTest, ShowsWhereATaskBeginsOnTheMainScreen) {
  engine::BuildLayout("Main/TopBar", engine::Canvas());
  for (const int32_t task : {7, 9}) {
    const uint32_t target = NewbieQuestManager::GetLocateType(task);
    Tell("HideUIArrow", 0);
    Tell("LocateArrow", target);
    EXPECT_FALSE(Shown("ui_prompt_up_arrow")) << task;
    Tell("LocatePosition", target);
    EXPECT_TRUE(Shown("ui_prompt_up_arrow")) << task;
  }
}

TEST_F(GuideTest, BringsABuildingIntoView) {
  for (const auto& [target, name] : {std::pair{BuildingSort::CASTLE, "CastleObj"},
                                     {BuildingSort::UNIVERSITY, "UniversityObj"},
                                     {BuildingSort::BARRACK, "BarrackObj1"},
                                     {BuildingSort::MINT, "Mint0"},
                                     {BuildingSort::AirCraftCarrier, "aircraftcarrier_obj"}}) {
    Tell("LocatePosition", target);
    hands::Pass(3);
    const Vec at = hands::Middle(hands::The(name)), screen = engine::ScreenSize();
    const Box inner{screen / 2, screen * .7f};
    EXPECT_TRUE(inner.Has(at)) << name << " " << at.x << " " << at.y;
  }
}

}  // namespace
