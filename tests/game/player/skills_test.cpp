// What the buttons of the player's own window and of the status window lead to.
#include <gmock/gmock.h>

#include "items/items_manager.h"
#include "items/use_item_win.h"
#include "player/player_info_manager.h"
#include "player/skills/char_info_win.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/kingdom_status_win.h"
#include "protocol/enums.h"
#include "server/world/bag.h"
#include "support/playing.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;

class Spending : public Playing {
 protected:
  Spending() {
    bag() = {{ItemExcelID::MEDAL, 20},
             {ItemExcelID::ADD_COM, 2},
             {ItemExcelID::ADD_ENERGY, 1},
             {kAttackWeek, 1}};
    EnterGame();
  }
  std::map<uint32_t, uint32_t>& bag() { return server.game().Get<server::Bag>().items; }
  // Also waits until the reply has come and its prompt is gone.
  void Tap(const std::string& name, const std::string& in = "") {
    Playing::Tap(name, in);
    hands::Pass(1.5);
  }
  static constexpr uint32_t kAttackWeek = 1031;
};

TEST_F(Spending, MedalsRaiseSkillsAndComeBackForDiamonds) {
  SkillManager::instance().UpgradeSkill(kCommandSkill, false);
  Settle();
  hands::Pass(1.5);
  Tap("char_icon");
  Tap("tech_tab");
  Tap("add_btn", "Tech00");
  Tap("add_btn", "Tech00");
  EXPECT_EQ(TextOf("effect_label", "Tech00"), "Your tanks hit 6% harder.");
  EXPECT_EQ(TextOf("medal_label"), "3");
  EXPECT_FALSE(hands::The("add_btn", "Tech01").Get<Button>()->enabled());

  Tap("reset_skill_diamond_label");
  Tap("Button1");
  EXPECT_EQ(TextOf("tech_level_label", "Tech00"), "Lv.0");
  EXPECT_EQ(TextOf("medal_label"), "20");
  EXPECT_EQ(bag()[ItemExcelID::MEDAL], 20u);
  EXPECT_EQ(TextOf("diamond_label", CharInfoWin::kPath), "3410");
  EXPECT_EQ(SkillManager::instance().GetSkillInfo(kCommandSkill).nLevel2, 1u);
  LogInAgain();
  EXPECT_EQ(SkillManager::instance().GetSkillInfo(kCommandSkill).nLevel2, 1u);
  EXPECT_EQ(SkillManager::instance().GetSkillInfo(1).nLevel2, 0u);
  SkillManager::instance().UpgradeSkill(1, false);
  LogInAgain();  // the reply is lost
  EXPECT_EQ(TextOf("tech_level_label", "Tech00"), "Lv.1");
}

TEST_F(Spending, CommandBuysOnlyTheBatonsThatAreLacking) {
  Tap("char_icon");
  engine::SendMessage(CharInfoWin::kPath, "AddCom");
  Settle();
  Tap("use_btn");
  EXPECT_EQ(TextOf("need_num_label"), "Needed 2");
  EXPECT_EQ(TextOf("diamond_num_label"), "10");
  Tap("buy_use_btn");
  EXPECT_EQ(TextOf("com_label"), "660[00FF00]+45[-]");
  EXPECT_EQ(player_online_info.Diamond, 3450u);
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::ADD_COM).nNum2, 0u);
}

TEST_F(Spending, EnergyComesFromTheBagAndThenForDiamonds) {
  EXPECT_EQ(TextOf("EnergyLabel"), "12");
  Tap("EnergyLabel");
  Tap("use_btn");
  EXPECT_EQ(TextOf("EnergyLabel"), "17");
  EXPECT_EQ(player_online_info.Diamond, 3460u);
  Tap("buy_use_btn");
  EXPECT_EQ(TextOf("EnergyLabel"), "22");
  EXPECT_EQ(player_online_info.Diamond, 3440u);
}

// There is no other way to use several items.
TEST_F(Spending, TappingUseOnAndOnBuysNothing) {
  const auto tap_on = [this](const char* in) {
    const engine::Vec at = hands::Middle(hands::The("use_btn", in));
    for (int taps = 0; taps < 3; ++taps) {
      hands::TapAt(at);
      Settle();
    }
    EXPECT_TRUE(hands::The("buy_use_btn", in).Visible());
    EXPECT_EQ(player_online_info.Diamond, 3460u);
  };
  Tap("EnergyLabel");
  tap_on(UseItemWin::kPath);
  KingdomStatusWin::show_atk_status_panel = true;
  KingdomStatusWin::OpenWindow();
  Settle();
  tap_on("Res00");
}

TEST_F(Spending, ItemsStartAStatusOrMakeItLast) {
  constexpr int kDay = 24 * 60 * 60;
  const auto days_left = [this] {
    const auto status = KingdomStatusManager::instance().GetStatus(STATUS_DETAIL_TYPE::ATK_BOOST);
    return (status.end - now()) / kDay;
  };
  KingdomStatusWin::show_atk_status_panel = true;
  KingdomStatusWin::OpenWindow();
  Settle();
  Tap("use_btn", "Res00");
  EXPECT_NEAR(days_left(), 7, .01);
  EXPECT_EQ(TextOf("title_label", "Res00"), "Attack boost (1 week)") << "keeps its place";
  Tap("buy_use_btn", "Res01");
  EXPECT_NEAR(days_left(), 8, .01);
  EXPECT_EQ(player_online_info.Diamond, 3430u);

  server.game().Get<server::Player>().owned.diamonds = 29;
  Pretend();
  Tap("buy_use_btn", "Res01");
  EXPECT_NEAR(days_left(), 8, .01);
  EXPECT_TRUE(engine::Find("PopWindow/PromptWin"));
}

}  // namespace
