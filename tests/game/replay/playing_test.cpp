// The local server's fights, seen from the city.
#include "support/playing.h"

#include "army/barrack_win.h"
#include "city/research/university_win.h"
#include "items/equipment/aircraft_carrier_win.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/march_manager.h"
#include "player/skills/char_info_win.h"
#include "replay/battle_log_win.h"
#include "replay/battle_result_lose.h"
#include "replay/battle_scene.h"
#include "server/world/fight.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/notices.h"

namespace {

class AfterAFight : public Playing {
 protected:
  // The player attacks a camp of 400 with two troops of `soldiers` each.
  server::Battle Fight(uint32_t soldiers) {
    server::Game& game = server.game();
    const server::Side player =
        server::PlayerSide(game, {{0, 0, SWORDSMAN, 2, soldiers}, {1, 1, CATAPULT, 2, soldiers}},
                           server::Losses::kNone);
    const server::Side camp{
        .name = "Raiders",
        .level = 5,
        .x = 120,
        .y = 45,
        .army = server::ToCombatUnits({{0, 1, ARCHER, 2, 200}, {1, 2, CAVALRY, 2, 200}})};
    return server::Fight(game, combat_type_worldres, player, camp);
  }

  void OpenReport(const server::Battle& battle) {
    MailUnit mail;
    DataConvert::SetArray(mail.nTitleLen11, mail.szTitle12, std::string("Fight at (120,45)"));
    DataConvert::SetArray(mail.nExtDataLen15, mail.szExtData16, battle.Log());
    BattleLogWin::OpenWindow().InitialByMail(mail, false);
    Settle();
  }
};

TEST_F(AfterAFight, TheReplayEndsAsTheServerDecided) {
  const server::Battle battle = Fight(900);
  ASSERT_TRUE(battle.Won());
  EnterGame();
  OpenReport(battle);
  EXPECT_EQ(hands::TextOf("verdict"), "Victory");
  Tap("watch_btn");
  EXPECT_EQ(hands::TextOf("right_char_name_label"), "Raiders");

  const Ref<BattleScene> scene = hands::The(BattleScene::kPath).Get<BattleScene>();
  for (int second = 0; second < 300 && scene->EndBattleCallback; ++second) hands::Pass(1 - .1);
  for (const CombatArmyUnit& left : battle.Attackers())
    EXPECT_EQ(scene->left_scene->At(left.nRow1, left.nCol2).troop_num_label->text(),
              std::to_string(left.nNum7));
  for (const auto& cell : scene->right_scene->cells) EXPECT_EQ(cell->troop_num_label->text(), "");
  EXPECT_TRUE(Until([&] { return !scene; }));
  EXPECT_FALSE(engine::Find(BattleResultLose::kPath));
  Tap("close", BattleLogWin::kPath);
  EXPECT_FALSE(engine::Find(BattleLogWin::kPath));
}

TEST_F(AfterAFight, ADefeatShowsWaysToGrowStronger) {
  const server::Battle battle = Fight(10);
  EnterGame();
  OpenReport(battle);
  EXPECT_EQ(hands::TextOf("verdict"), "Defeat");
  Tap("watch_btn");
  Tap("skip_btn");

  for (const auto& [button, window] :
       {std::pair{"tech_btn", UniversityWin::kPath}, {"equip_btn", AircraftCarrierWin::kPath}}) {
    Tap(button, BattleResultLose::kPath);
    Tap("close", window);
  }
  Tap("train_btn", BattleResultLose::kPath);
  EXPECT_TRUE(engine::Find(BarrackWin::kPath));
  Tap("close", BarrackWin::kPath);
  for (const bool skills : {true, false}) {
    Tap(skills ? "skill_btn" : "com_btn", BattleResultLose::kPath);
    EXPECT_EQ(hands::The(CharInfoWin::kPath).Get<CharInfoWin>()->tech_tab->on(), skills);
    Tap("close", CharInfoWin::kPath);
  }
  Tap("close", BattleResultLose::kPath);
  EXPECT_TRUE(engine::Find(BattleLogWin::kPath));
}

TEST_F(AfterAFight, ThePlayerStrikesAgainUnlessOwnTroopsGatherThere) {
  const server::Battle battle = Fight(10);
  EnterGame();
  Pretend();
  OpenReport(battle);
  Collection& gathering = MarchManager::instance().CollectMap[5];
  gathering.nPosX4 = 120, gathering.nPosY5 = 45;
  Tap("attack_btn");
  EXPECT_EQ(hands::TextOf("pop_text"), "Your own troops are gathering here.");
  EXPECT_FALSE(engine::Find(SoldierDeployWin::kPath));
  Tap("Button", PopWarnWin::kPath);

  MarchManager::instance().CollectMap.clear();
  Tap("attack_btn");
  Tap("close", SoldierDeployWin::kPath);
  Tap("attack_btn");  // the report has stayed
  Tap("MaxForce");
  Tap("StartBattle");
  EXPECT_FALSE(engine::Find(BattleLogWin::kPath));
}

TEST_F(AfterAFight, LocatingTheEnemyOpensTheMap) {
  const server::Battle battle = Fight(10);
  EnterGame();
  Tap("chat_bar");
  ASSERT_TRUE(engine::Find("Chat/ChatWin"));
  OpenReport(battle);
  Tap("locate_btn");
  EXPECT_FALSE(engine::Find("Chat/ChatWin"));
  EXPECT_EQ(SceneManager::now_scene, WORLD_MAP);
  EXPECT_FALSE(engine::Find(BattleLogWin::kPath));
}

}  // namespace
