// The small window of one skill.
#include "server/features/items.h"
#include "support/playing.h"

namespace {

using SkillWindow = Playing;

TEST_F(SkillWindow, TellsOfTheNextLevelAndClosesAtAnyTime) {
  constexpr const char* kWindow = "CharInfo/CharSkillInfoWin";
  server.game().Get<server::Bag>().items = {{8000, 16}};
  EnterGame();
  Tap("char_icon");
  Tap("tech_tab");
  Tap("add_btn", "Tech00");
  EXPECT_EQ(hands::TextOf("next_label", "Tech00"), "Next: 6%");
  Tap("Tech00");
  EXPECT_EQ(hands::TextOf("tech_name", kWindow), "Tank drill Lv.1");
  EXPECT_EQ(hands::TextOf("effect_label", kWindow), "Your tanks hit 3% harder.");
  EXPECT_EQ(hands::TextOf("char_need_label", kWindow), "Needs player level 6");
  EXPECT_EQ(hands::TextOf("medal_need_label", kWindow), "[ff0000]Needs 12 medals[-]");
  Tap(kWindow);

  hands::Tap("Tech01");
  const engine::Ref<engine::Object> opening = hands::The(kWindow);
  hands::Tap(kWindow);  // before it has come fully
  Settle();
  EXPECT_FALSE(opening);
}

}  // namespace
