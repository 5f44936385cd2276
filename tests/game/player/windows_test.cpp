#include <gmock/gmock.h>

#include "config/player_facts.h"
#include "config/tips.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "player/skills/char_info_win.h"
#include "server/world/people.h"
#include "support/playing.h"

namespace {

using hands::TextOf;
using ::testing::MatchesRegex;

class PlayerWindows : public Playing {
 protected:
  PlayerWindows() { EnterGame(); }
  void OpenCard(uint64_t player, bool small) {
    PlayerInfoManager::instance().OpenPlayerCardWin(player, small);
  }
};

TEST_F(PlayerWindows, ShowTheCommander) {
  Tap("char_icon");
  hands::Frames();
  const std::string window = CharInfoWin::kPath;
  EXPECT_EQ(TextOf("char_name", window), "Marshal Ada");
  EXPECT_EQ(TextOf("exp_label", window), "21000/56000");
  EXPECT_EQ(TextOf("com_label", window), "660[00FF00]+0[-]");
  EXPECT_EQ(TextOf("atk_label", window), "+0%");
  EXPECT_THAT(TextOf("energy_label", window), MatchesRegex("12/20 \\(.*m.*\\)"));
  hands::Pass(10 * 60);
  Settle();
  EXPECT_THAT(TextOf("energy_label", window), MatchesRegex("13/20 \\(.*m.*\\)"));

  Tap("tech_tab", window);
  EXPECT_EQ(TextOf("tech_name", "Tech02"), "Gun drill");
  EXPECT_EQ(engine::Find("Tech08"), nullptr) << "command has its own place";
  EXPECT_EQ(TextOf("diamond_label", window), "3460");
}

TEST_F(PlayerWindows, OfferOnlySkillsThatCanRise) {
  player_facts.skill_level = [](uint32_t id) { return id == 1 ? 2u : 0u; };
  player_facts.item = [](uint32_t) { return 24u; };  // the skill's third level takes 25
  CharInfoWin::show_skill_panel = true;
  CharInfoWin::OpenWindow();
  hands::Frames();
  EXPECT_EQ(TextOf("tech_level_label", "Tech00"), "Lv.2");
  EXPECT_EQ(TextOf("effect_label", "Tech00"), "Your tanks hit 6% harder.");
  EXPECT_FALSE(hands::The("add_btn", "Tech00").Get<Button>()->enabled());
  EXPECT_TRUE(hands::The("add_btn", "Tech01").Get<Button>()->enabled());
}

TEST_F(PlayerWindows, AskBeforeSkillsAreForgotten) {
  Pretend();
  player_facts.skill_level = [](uint32_t) { return 1u; };
  Tap("char_icon");
  hands::Frames();
  Tap("tech_tab");
  CommonData::player_online_info.Diamond = 49;
  Tap("reset_skill_diamond_label");
  EXPECT_EQ(TextOf("Text1"), "Reset all your skills for 50 diamonds? Your medals come back.");
  Tap("Button1");
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"),
            PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DIAMOND_NOT_ENOUGH));
}

TEST_F(PlayerWindows, ShowOtherPlayers) {
  const std::string window = "CharInfo/PlayerSmpInfoWin";
  OpenCard(4711, true);
  Settle();
  EXPECT_EQ(engine::Find(window), nullptr) << "nobody has this number";

  server::MutableRuler(server.game(), 2000005).force = 590000;
  OpenCard(2000001, false);  // the later request decides which window both replies open
  OpenCard(2000005, true);
  Settle();
  EXPECT_EQ(engine::Find("Chat/ChatCharInfoWin"), nullptr);
  EXPECT_EQ(TextOf("char_name_label", window), "Tomas Reef Lv.22");
  EXPECT_EQ(TextOf("force_label", window), "590K");
  EXPECT_FALSE(hands::The(window).FindChild("guild_info_btn")->Visible());

  OpenCard(CommonData::player_online_info.AccountID, true);
  Settle();
  EXPECT_EQ(TextOf("char_name_label", window), "Marshal Ada Lv.24");
  EXPECT_FALSE(hands::The("mail_btn", window).Get<Button>()->enabled());
  EXPECT_FALSE(hands::The(window).FindChild("add_friend_btn")->Visible());
  OpenCard(2000005, true);
  Settle();
  EXPECT_TRUE(hands::The("mail_btn", window).Get<Button>()->enabled());
  EXPECT_TRUE(hands::The(window).FindChild("add_friend_btn")->Visible());
}

}  // namespace
