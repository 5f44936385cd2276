// The small window of one skill.
#include "config/tips.h"
#include "player/skills/skill_manager.h"
#include "protocol/enums.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/player.h"
#include "shell/windows/notices.h"
#include "support/playing.h"

namespace {

using SkillWindow = Playing;

TEST_F(SkillWindow, DescribesTheNextLevelAndClosesAtAnyTime) {
  constexpr const char* kWindow = "CharInfo/CharSkillInfoWin";
  server.game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, 16}};
  EnterGame();
  Tap("char_icon");
  Tap("tech_tab");
  EXPECT_FALSE(hands::The("reset_btn").Get<Button>()->enabled());
  Tap("add_btn", "Tech00");
  EXPECT_TRUE(hands::The("reset_btn").Get<Button>()->enabled());
  EXPECT_EQ(hands::TextOf("next_label", "Tech00"), "Next: 6%");
  Tap("Tech00");
  EXPECT_EQ(hands::TextOf("tech_name", kWindow), "Tank drill Lv.1");
  EXPECT_EQ(hands::TextOf("effect_label", kWindow), "Your tanks hit 3% harder.");
  EXPECT_EQ(hands::TextOf("char_need_label", kWindow), "Needs player level 6");
  EXPECT_EQ(hands::TextOf("medal_need_label", kWindow), "[ff0000]Needs 12 medals[-]");
  Tap(kWindow);

  hands::Tap("Tech01");
  const engine::Ref<engine::Object> opening = hands::The(kWindow);
  hands::Tap(kWindow);  // while it is still opening
  Settle();
  EXPECT_FALSE(opening);
}

TEST_F(SkillWindow, AtTheTopNothingMoreIsOffered) {
  server.game().Get<server::Player>().level = 60;
  server.game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, 1000}};
  EnterGame();
  Tap("char_icon");
  Tap("tech_tab");
  for (int level = 1; level <= 5; ++level) Tap("add_btn", "Tech00");
  EXPECT_FALSE(hands::The("add_btn", "Tech00").Get<Button>()->enabled());
  Tap("Tech00");
  EXPECT_TRUE(engine::Find("top_level_obj"));
  EXPECT_FALSE(engine::Find("medal_need_label"));
}

TEST_F(SkillWindow, ForgettingNothingIsFree) {
  EnterGame();
  const uint32_t diamonds = server.game().Get<server::Player>().owned.diamonds;
  SkillManager::instance().ResetTech();
  Settle();
  EXPECT_EQ(server.game().Get<server::Player>().owned.diamonds, diamonds);
}

TEST_F(SkillWindow, TheServerTakesNothingForWhatItRefuses) {
  auto& player = server.game().Get<server::Player>();
  player.level = 5;
  player.owned.diamonds = 0;
  server.game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, 9}};
  EnterGame();
  SkillManager& skills = SkillManager::instance();
  skills.UpgradeSkill(1, false);
  Settle();
  const std::pair<uint32_t, int32_t> skills_and_tips[] = {
      {1, MB_TEXT::SKILL_LEVEL_TOP}, {2, MB_TEXT::LACK_ITEM}, {9, MB_TEXT::SKILL_LEVEL_TOP}};
  for (const auto& [skill, tip] : skills_and_tips) {
    skills.UpgradeSkill(skill, false);
    Settle();
    EXPECT_EQ(hands::TextOf("pop_text"), PelmCmn::FormatTip(tip)) << skill;
    Tap("Button", PopWarnWin::kPath);
    hands::Pass(1);
  }
  skills.AddComWithItem(true);
  skills.ResetTech();
  Settle();
  EXPECT_EQ(server::Facts(server.game()).skill_level(1), 1u);
  EXPECT_EQ(server::Facts(server.game()).skill_level(100), 0u);
  EXPECT_EQ(server.game().Get<server::Bag>().items.at(ItemExcelID::MEDAL), 4u);
}

}  // namespace
