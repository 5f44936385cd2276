#include "city/windows/building_window.h"
#include "engine/widgets/widgets.h"
#include "shell/windows/window.h"
#include "support/in_city.h"

// Parts of the game come one after the other; until then no way leads into the void.
namespace {

constexpr const char* kPrompt = "PopWindow/PromptWin";

void ShownButtons(Object& in, std::vector<Object*>& found) {
  if (!in.Visible()) return;
  if (in.Get<Button>()) found.push_back(&in);
  for (const auto& child : in.children()) ShownButtons(*child, found);
}

TEST_F(InCity, EveryButtonOfTheHubOpensSomething) {
  hands::The("farm_scene").Hide();
  city().BarrackObj1->InitialBuilding({BarrackSlot::FIRST, BuildingSort::BARRACK, 1});
  std::vector<Object*> buttons;
  ShownButtons(hands::The("drag_panel"), buttons);
  ASSERT_FALSE(buttons.empty());
  for (Object* button : buttons) {
    hands::Tap(*button);
    Settle();
    auto* const window = engine::FindFirst<engine::WindowFrame>();
    ASSERT_TRUE(window) << button->Get<Button>()->click;
    EXPECT_FALSE(engine::Find(kPrompt)) << button->Get<Button>()->click;
    window->object().Call("DismissPanel");
    Settle();
  }
}

TEST_F(InCity, EveryBuildingCanGoUpWithoutAWindowOfItsOwn) {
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

TEST_F(InCity, SaysThatAWindowIsNotOpenYet) {
  EXPECT_EQ(PelmCmn::OpenWindow("Nowhere/NoWin"), nullptr);
  EXPECT_EQ(hands::TextOf("pop_text", kPrompt), "This is not open yet.");
}

}  // namespace
