// The missile and the artillery ship, from their window to the battle.
#include "server/features/city/warships.h"

#include <gmock/gmock.h>

#include "city/research/destroyer_manager.h"
#include "city/speed_up/accelerate_win.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "replay/battle_manager.h"
#include "replay/battle_scene.h"
#include "server/features/city/city.h"
#include "server/world/bag.h"
#include "server/world/fight.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "support/playing.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;
using testing::Contains;
using testing::IsEmpty;

constexpr const char* kWarships = "Destroyer/DestroyerWin";

class Warships : public Playing {
 protected:
  void EnterWith(uint32_t medals, uint32_t blueprints) {
    server.game().Get<server::Bag>().items = {{ItemExcelID::MEDAL, medals},
                                              {ItemExcelID::BLUE_PRINT, blueprints}};
    EnterGame();
  }
  void OpenList() {
    Tap("more_dock");
    Tap("warships_dock");
  }
  static DestroyerManager& fleet() { return DestroyerManager::instance(); }
  static uint32_t Medals() { return ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2; }
};

TEST_F(Warships, ARaisedShipJoinsTheFight) {
  EnterWith(200, 40);
  EXPECT_TRUE(fleet().prompt_icon->shown());
  OpenList();
  EXPECT_FALSE(fleet().prompt_icon->shown());
  EXPECT_EQ(TextOf("missile_rate_label"), "0%");
  Tap("item00", kWarships);
  EXPECT_EQ(TextOf("next_level_desc"), "Next: Attack 500, 20% chance to strike");
  Tap("button_1", kWarships);
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_UPGRADE_MAGIC, 1})));
  EXPECT_EQ(Medals(), 180u);
  EXPECT_EQ(TextOf("tech_name", "item00"), "Missile ship, level 0 to 1");

  Tap("item01", kWarships);
  Tap("button_1", kWarships);
  EXPECT_EQ(TextOf(PopWarnWin::kPath), "Your fleet can only research one thing at a time.");

  RestartAfter(100);
  EXPECT_TRUE(fleet().produce_obj->shown());
  EXPECT_FALSE(fleet().prompt_icon->shown());
  OpenList();
  Skip(500);
  EXPECT_EQ(TextOf("missile_atk_label"), "500");
  EXPECT_EQ(TextOf("missile_rate_label"), "20%");
  EXPECT_FALSE(fleet().produce_obj->shown());

  server::Game& game = server.game();
  const server::Side mine = server::PlayerSide(game, {{0, 0, 1, 1, 10}}, server::Losses::kNone);
  const CombatData log = server::Fight(game, 1, mine, {.army = mine.army}).data;
  EXPECT_TRUE(log.AttackerFleetMissileOpen);
  EXPECT_EQ(log.AttackerFleetMissileAtk, 500);
  EXPECT_EQ(mine.artillery.attack, 0);
  Pretend();
}

TEST_F(Warships, DoesNotOfferAgainWhatItHasBegunUnheard) {
  EnterWith(200, 40);
  OpenList();
  Tap("item00", kWarships);
  Hear(GAMECMD_GET_MAGIC_QUEUE, STC_GAMECMD_GET_MAGIC_QUEUE_T{.nResearchingNum2 = 1},
       std::vector<MagicTimeEvent>{{1, 1, 1, 10, 10}});
  EXPECT_FALSE(engine::Find("research_panel"));
  EXPECT_EQ(TextOf("tech_name", "item00"), "Missile ship, level 0 to 1");
}

TEST_F(Warships, TheShipSailsIntoTheReplayOfTheServersFight) {
  server::Game& game = server.game();
  game.Get<server::Warships>().levels = {{1, 5}};
  EnterGame();
  server::Side mine = server::PlayerSide(game, {{0, 0, 1, 1, 100}}, server::Losses::kNone);
  mine.army = {{0, 0, 1, 1, 1, 1000, 100}};  // a long fight: the ship has a chance in every round
  const CombatData log = server::Fight(game, 1, mine, {.army = mine.army}).data;
  Pretend();
  BattleManager::Launch(log, {});
  const BattleScene& scene = *hands::The("Battle/BattleScene").Get<BattleScene>();
  const Object& ship = scene.left_scene->ship_missile_obj->object();
  for (int frames = 0; !ship.shown() && frames < 300; ++frames) engine::Frame(.25);
  EXPECT_TRUE(ship.shown());
}

TEST_F(Warships, StoppingGivesTheItemsBack) {
  EnterWith(20, 5);
  OpenList();
  Tap("item00", kWarships);
  Tap("button_1", kWarships);
  EXPECT_EQ(Medals(), 0u);
  Tap("cancel_btn", "item00");
  Tap("Button1", PopConfirmWin::kPath);
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_CANCEL_TE_MAGIC).U64({1}).bytes));
  EXPECT_EQ(Medals(), 20u);
  EXPECT_THAT(fleet().ResearchingSpecialTechMap, IsEmpty());
}

TEST_F(Warships, DiamondsStandInForWhatIsLacking) {
  server.game().Get<server::Warships>().levels = {{2, 5}};
  EnterWith(19, 5);
  EXPECT_FALSE(fleet().prompt_icon->shown());
  OpenList();
  Tap("item01", kWarships);
  EXPECT_FALSE(hands::The("button_1", kWarships).Get<Button>()->enabled());
  Tap("back_btn");
  Tap("item00", kWarships);
  EXPECT_EQ(TextOf("now_medal_label"), "[FF0000]19[-]/20");
  EXPECT_EQ(TextOf("need_blueprint_label"), "5/5");
  EXPECT_FALSE(hands::The("button_1", kWarships).Get<Button>()->enabled());

  const uint32_t diamonds = player_online_info.Diamond;
  Tap("button_2", kWarships);
  Tap("Button1", PopConfirmWin::kPath);
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_DIRECT_UPGRADE_MAGIC, 1})));
  EXPECT_EQ(player_online_info.Diamond, diamonds - 170);
  EXPECT_EQ(Medals(), 19u);
  EXPECT_EQ(TextOf("tech_name", "research_panel"), "Missile ship Lv1");
}

TEST_F(Warships, NoDiamondsAreAskedForWhatTheyCannotBuy) {
  server.game().Get<server::City>().buildings[1].level = 1;
  server.game().Get<server::Warships>().levels = {{1, 4}, {2, 5}};
  EnterWith(0, 0);
  OpenList();
  EXPECT_EQ(TextOf("unlock_label", "item00"), "Needs castle Lv.3");
  for (const char* row : {"item00", "item01"}) {  // needs a higher castle; is at its highest level
    Tap(row, kWarships);
    EXPECT_FALSE(hands::The("button_2", kWarships).Get<Button>()->enabled());
    Tap("back_btn");
  }
}

TEST_F(Warships, AnItemAndThenDiamondsSpeedItUp) {
  server.game().Get<server::Warships>().levels = {{1, 1}};
  server.game().Get<server::Bag>().items = {
      {ItemExcelID::MEDAL, 900}, {ItemExcelID::BLUE_PRINT, 900}, {1001, 1}};
  EnterGame();
  OpenList();
  Tap("item00", kWarships);
  Tap("button_1", kWarships);
  const auto end = [] { return fleet().ResearchingSpecialTechMap.at(1).end; };
  const int64_t before = end();
  Tap("speed_up_btn", "item00");
  Tap("use_btn", AccelerateWin::kPath);
  EXPECT_EQ(end(), before - 900);

  RestartAfter(0);
  EXPECT_NEAR(end(), before - 900, 2);
  OpenList();
  Tap("speed_up_btn", "item00");
  Tap("instant_btn", AccelerateWin::kPath);
  EXPECT_EQ(fleet().GetTopTech(1).nLevel2, 2u);
  EXPECT_THAT(fleet().ResearchingSpecialTechMap, IsEmpty());
}

}  // namespace
