// The deployment window, its picker and the saved formations.
#include "engine/platform/settings.h"
#include "game/march/afield.h"
#include "march/attacks.h"
#include "march/deploy/bt_level_troop_win.h"
#include "server/world/status.h"
#include "shell/parts/count_chooser.h"

namespace {

class Deploying : public Afield {
 protected:
  static constexpr const char *kPicker = "Army/SelectSoldierWin",
                              *kFormations = "March/ArmyFormationWin";

  void Deploy(uint32_t combat_type, std::vector<ArmyDeploy> standing = {}) {
    SoldierDeployWin::OpenWindow(
        {.combat_type = combat_type,
         .x = 130,
         .y = 140,
         .standing = standing,
         .start = [this](const auto& army) { started = DataConvert::StructArrayToByte(army); }});
    Settle();
  }
  std::vector<std::string> Offered() {
    std::vector<std::string> rows;
    for (const auto& row : hands::The("soldier_panel", kPicker).children()) {
      rows.push_back(Words(*row));
    }
    return rows;
  }
  void Load(const std::string& slot) {
    Tap("formation_obj", kDeploy);
    Tap(slot, kFormations);
    Tap("load_btn", kFormations);
  }

  Bytes started;
};

TEST_F(Deploying, PlacesAreFilledByHandFromWhatIsLeft) {
  EnterGame();
  Deploy(combat_type_worldres);
  Tap("StartBattle");
  EXPECT_EQ(Told(), "Choose your troops first.");

  Tap("Pos4", kDeploy);
  EXPECT_THAT(Offered(), ElementsAre("Battle tank|40", "Field gun|100", "Scout tank|500"));
  EXPECT_EQ(TextOf("field", kPicker), "40");
  Tap("Soldier2");
  EXPECT_EQ(TextOf("field", kPicker), "360") << "the player's command";
  Tap("ok_btn", kPicker);
  Tap("Pos0", kDeploy);
  Tap("ok_btn", kPicker);

  Tap("Pos2", kDeploy);
  EXPECT_THAT(Offered(), ElementsAre("Field gun|100", "Scout tank|140"));
  hands::The(kPicker).Below<CountChooser>()->Slid(.25f);
  Tap("ok_btn", kPicker);
  EXPECT_THAT(Places(kDeploy),
              ElementsAre("0: 40 Battle tank", "2: 25 Field gun", "4: 360 Scout tank"));

  Tap("Pos0", kDeploy);  // takes the battle tanks out again
  EXPECT_EQ(Words(hands::The("transport_obj")), "Load |11.4K") << "25 at 25, 360 at 30";
  Tap("StartBattle");
  EXPECT_EQ(started, Wire().U32({0, 2, 2, 1, 25, 1, 1, 1, 1, 360}).bytes);
  EXPECT_FALSE(engine::Find(kDeploy));
}

TEST_F(Deploying, TheStrongestPickReplacesAllAndCountsThoseWhoStandThere) {
  EnterGame();
  Deploy(combat_type_bt_deploy, {{1, 2, 4, 2, 9}, {1, 2, 4, 2, 300}, {2, 0, 1, 1, 5}});
  EXPECT_THAT(Places(kDeploy), ElementsAre("5: 300 Salvo truck"));
  Tap("MaxForce");
  EXPECT_THAT(Places(kDeploy),
              ElementsAre("0: 300 Salvo truck", "1: 360 Scout tank", "2: 140 Scout tank",
                          "3: 100 Field gun", "4: 40 Battle tank"));
  Deploy(combat_type_pvp);
  EXPECT_THAT(Places(kDeploy), IsEmpty()) << "opened again, it starts clean";
}

TEST_F(Deploying, TroopsThatFallMeanwhileAreNoLongerChosen) {
  EnterGame();
  Deploy(combat_type_worldres);
  Tap("MaxForce");
  game().Get<server::Army>().troops = {{1, 1, 7}};
  SoldierManager::instance().GetSoldierInfo();
  Settle();
  Tap("StartBattle");
  EXPECT_THAT(started, testing::SizeIs(20)) << "one place";
  EXPECT_EQ(Bytes(started.end() - 4, started.end()), Wire().U32({7}).bytes);
}

TEST_F(Deploying, WithoutTroopsThePlayerIsToldSo) {
  game().Get<server::Army>().troops.clear();
  EnterGame();
  for (const uint32_t type : {combat_type_bt_deploy, combat_type_worldres}) {
    Deploy(type);
    Tap("MaxForce");
    EXPECT_EQ(Told(), Tip(MB_TEXT::NOT_ENOUGH_SOLDIER_DEPLOY));
  }
  Tap("Pos0", kDeploy);
  EXPECT_TRUE(engine::Find("no_troops_obj"));
  Tap("ok_btn", kPicker);
  EXPECT_THAT(Places(kDeploy), IsEmpty());
}

TEST_F(Deploying, EachKindOfFightHasItsWordsAndItsQuestion) {
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::PROTECT_SHIELD, 9000);
  March(combat_type_pvp, "Ann");
  EnterGame();
  const std::string timed = "March time |10m;Marches |1 / 5;", aimed = "Target |[130,140];" + timed;
  const struct {
    uint32_t type;
    std::string button, facts;
    bool asks = false;
  } kinds[] = {{1, "March", aimed + "Load |0;", true},
               {2, "March", aimed + "Load |0;"},
               {6, "Besiege", aimed + "Load |0;", true},
               {108, "Reinforce", aimed},
               {109, "Rescue", "", true},
               {105, "March", timed},
               {106, "March", timed},
               {130, "March", ""},
               {102, "Attack", ""},
               {103, "Deploy", ""},
               {300, "Deploy", ""}};
  for (const auto& kind : kinds) {
    SCOPED_TRACE(kind.type);
    started.clear();
    Deploy(kind.type);
    std::string facts;
    for (const char* name : {"target_obj", "march_time_obj", "march_num_obj", "transport_obj"}) {
      if (const Object* fact = engine::Find(name)) facts += Words(*fact) + ";";
    }
    EXPECT_EQ(facts, kind.facts);
    EXPECT_EQ(TextOf("march_btn"), kind.button);
    Tap("MaxForce");
    Tap("StartBattle");
    EXPECT_EQ(started.empty(), kind.asks) << "whether the shield may end";
    if (kind.asks) Agree();
    EXPECT_FALSE(started.empty());
    EXPECT_FALSE(engine::Find(kDeploy));
  }
}

TEST_F(Deploying, AFormationIsSavedAndLoadedAsFarAsTheTroopsGo) {
  EnterGame();
  Deploy(combat_type_worldres);
  Tap("formation_obj", kDeploy);
  Tap("load_btn");
  EXPECT_EQ(Told(), "This formation is empty.");
  Tap("save_btn", kFormations);
  EXPECT_EQ(Told(), "Put some troops in place first.");
  PelmCmn::SendMessage(kFormations, "DismissPanel");

  Tap("MaxForce");
  Tap("formation_obj", kDeploy);
  Tap("item2", kFormations);
  Tap("save_btn", kFormations);
  EXPECT_EQ(Told(), "Formation saved.");
  EXPECT_EQ(engine::settings::Text("formation_head2"), "0*1*1*360:1*1*1*140:2*2*1*100:3*1*2*40");

  game().Get<server::Army>().troops = {{1, 1, 400}, {2, 1, 100}};
  EnterGame();
  Deploy(combat_type_worldres);
  Load("item2");
  EXPECT_EQ(Told(),
            "You are short of troops for this formation. It was filled as far as possible.");
  EXPECT_THAT(Places(kDeploy), ElementsAre("0: 360 Scout tank", "1: 40 Scout tank",
                                           "2: 100 Field gun", "3: 0 Battle tank"));
  Tap("StartBattle");
  EXPECT_EQ(started.size(), 60u) << "the place without troops is not sent";
}

TEST_F(Deploying, AStoredFormationLosesOnlyItsBadPieces) {
  engine::settings::SetText("formation_head1",
                            "0*1*1:1*x*1*5::6*1*1*5:-1*1*1*5:2*2*1*99999999999:4*2*1*7:4*2*1*8:"
                            "5*1*1*5000");
  EnterGame();
  Deploy(combat_type_worldres);
  Load("item1");
  EXPECT_THAT(Places(kDeploy), ElementsAre("4: 8 Field gun", "5: 360 Scout tank"));
  EXPECT_FALSE(engine::Find("pop_text")) << "the command cuts without a word";
}

TEST_F(Deploying, BoostsCountDownAndLeadToTheirItems) {
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::ATK_BOOST, 3700);
  EnterGame();
  OpenMarchDeployment(combat_type_pvp, 399, 399);
  Settle();
  EXPECT_THAT(TextOf("value", "march_time_obj"), testing::StartsWith("[FF0000]1h"));
  EXPECT_EQ(TextOf("atk_status_label"), "1h1m");
  EXPECT_EQ(TextOf("def_status_label"), "00:00");
  Skip(3700);
  hands::Pass(2.5);
  EXPECT_EQ(TextOf("atk_status_label"), "00:00");

  Tap("def_boost_btn");
  EXPECT_THAT(TextOf("props_title"), testing::HasSubstr("efence"));
}

TEST_F(Deploying, TheCountsToHealOutliveOtherNews) {
  game().Get<server::Army>().hurt = {{1, 1, 40}};
  EnterGame();
  Deploy(combat_type_worldres);
  Tap("MaxForce");
  Tap("treat_tab");
  hands::The("treat_grid").Below<CountChooser>()->Slid(.25f);
  marches().GetAtkWarSituation();
  SoldierManager::instance().GetSoldierInfo();
  Settle();
  Tap("gold_btn");
  Told();
  EXPECT_EQ(Owned(1, 1), 510u);
  EXPECT_EQ(TextOf("field", "treat_grid"), "30") << "all who are left";
  Tap("deploy_tab");
  EXPECT_EQ(Places(kDeploy).size(), 4u);
}

TEST_F(Deploying, TheEnemyOfALevelIsShownPlaceByPlace) {
  EnterGame();
  SoldierDeployWin::OpenWindow(
      {.combat_type = combat_type_victor_path, .show_enemy = [] { OpenVPTroopsDetailWin(3, 5); }});
  Settle();
  Tap("enemy_obj");
  const std::string window = "BT/BTLevelTroopWin";
  const std::string first = std::to_string(PelmCmn::GetVPInfoByID(3, 5).ArmyNumList.at(0));
  EXPECT_EQ(TextOf("soldier_num_label", window), first + "/" + first);

  OpenWindow<BTLevelTroopWin>().InitialBTArmy(
      1, 2, {{0, 1, 1, 2, 12.5f, 13.5f, 7}, {7, 0, 1, 1, 1, 1, 1}});
  Settle();
  const uint32_t full = PelmCmn::GetBTLevelInfoFromMb(1, 2).ArmyNumList.at(1);
  EXPECT_EQ(Words(hands::The("Pos1", window)), "Battle tank|7/" + std::to_string(full) + "|12|14");
  EXPECT_EQ(Words(hands::The("Pos0", window)), "Empty");
}

}  // namespace
