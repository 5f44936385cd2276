// The guards on the wall.
#include "engine/platform/settings.h"
#include "game/march/afield.h"
#include "march/defense/city_wall_win.h"

namespace {

class OnTheWall : public Afield {
 protected:
  OnTheWall() { game().Get<server::Wall>().guards = {{1, 0, 4, 1, 50}}; }

  static Object& Figure(const std::string& name) {
    return *SoldierManager::instance().defense_troop_root->Child<Object>(name);
  }
};

TEST_F(OnTheWall, GuardsLeaveTheStockAndStandInTheCity) {
  EnterGame();
  const uint32_t power = SoldierManager::instance().total_force;
  OpenArmy();
  EXPECT_THAT(Places(kArmy), ElementsAre("3: 50 Rocket truck"));
  Tap("Pos3", kArmy);
  Tap("Pos1", kArmy);
  EXPECT_EQ(Words(hands::The("Soldier1")), "Rocket truck|50") << "free again, though not saved";
  Tap("ok_btn");
  sent.clear();
  Tap("save_btn");
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_CONFIG_WALL).U8({0}).U32({20, 0, 1, 1, 2, 40}).bytes));
  EXPECT_EQ(Told(), "Saved. Only troops on the wall defend the city, and they stay at home.");
  EXPECT_EQ(Owned(1, 2), 0u);
  EXPECT_EQ(Owned(4, 1), 50u);

  RestartAfter(5);
  EXPECT_EQ(SoldierManager::instance().total_force, power) << "they count wherever they are";
  EXPECT_FALSE(Figure("Troop2_1").shown());
  Tap(Figure("Troop1_2"));
  EXPECT_EQ(TextOf("have_soldier_label"), "On hand 40");
}

TEST_F(OnTheWall, TheOthersCanBeTappedInTheYard) {
  EnterGame();
  Tap("Troop1_1", "troop_root");  // this troop stands behind the other two
  EXPECT_EQ(TextOf("soldier_name"), "Scout tank");
  EXPECT_EQ(TextOf("have_soldier_label"), "On hand 500");
}

TEST_F(OnTheWall, ItsRowShowsAndRecallsThem) {
  EnterGame();
  OpenArmy("situation_tab");
  EXPECT_THAT(Rows(kArmy), ElementsAre("City defence|Details|Recall"));
  TapInRow(0, "detail_btn");
  EXPECT_EQ(TextOf("march_status_label"), "City defence");
  EXPECT_THAT(Places(kDetail), ElementsAre("3: 50 Rocket truck"));
  Tap("back_btn");

  TapInRow(0, "operate_btn");
  Told();
  EXPECT_EQ(sent.back(), Wire(GAMECMD_CONFIG_WALL).U8({0}).U32({0}).bytes);
  EXPECT_TRUE(engine::Find("no_marches_obj"));
  EXPECT_EQ(Owned(4, 1), 50u);
}

TEST_F(OnTheWall, EditsOutliveNewsButNotAnotherTab) {
  EnterGame();
  OpenArmy();
  Tap("max_force_obj");
  LogInAgain();
  EXPECT_EQ(Places(kArmy).size(), 5u);
  Tap("treat_tab");
  Tap("defense_tab");
  EXPECT_THAT(Places(kArmy), ElementsAre("3: 50 Rocket truck"));
}

TEST_F(OnTheWall, TheListBesideItFollowsEachChangeAndTheSaving) {
  EnterGame();
  OpenWindow<CityWallWin>().InitialData({.ExcelID = BuildingSort::CITYWALL, .Level = 2});
  Settle();
  Tap("defense_tab");
  Tap("Pos3", CityWallWin::kPath);
  Tap("Pos0", CityWallWin::kPath);
  Tap("ok_btn");  // chooses all the battle tanks
  const std::string others = "Rocket truck|50|Field gun|100|Scout tank|500";
  EXPECT_EQ(Words(hands::The("stock_grid")), others);

  Tap("save_btn");
  Told();
  EXPECT_EQ(Words(hands::The("stock_grid")), others);
  Tap("Pos1", CityWallWin::kPath);
  EXPECT_EQ(Words(hands::The("soldier_panel")), others) << "the old guard is not counted twice";
}

TEST_F(OnTheWall, PlacesWhoseTroopsAreAwayStayEmpty) {
  EnterGame();
  engine::settings::SetText("formation_head1", "1*3*1*200");
  OpenArmy();
  Tap("formation_obj", kArmy);
  Tap("load_btn");
  Told();
  Tap("save_btn");
  EXPECT_TRUE(DefenseManager::instance().defense_soldier_map.empty());
  EXPECT_FALSE(Figure("Troop1_2").shown());
}

TEST_F(OnTheWall, ARefusalLeavesTheOldGuardAndFetchesTheStock) {
  EnterGame();
  OpenArmy();
  Tap("max_force_obj");
  server::TakeTroops(game(), 2, 1, 1);
  Tap("save_btn");
  EXPECT_EQ(Owned(2, 1), 99u);
  EXPECT_EQ(DefenseManager::instance().defense_soldier_map.size(), 1u);
  EXPECT_EQ(Places(kArmy).size(), 5u);
}

TEST_F(OnTheWall, ItsOwnWindowKeepsAlliesFromDefending) {
  EnterGame();
  OpenWindow<CityWallWin>().InitialData({.ExcelID = BuildingSort::CITYWALL, .Level = 2});
  Settle();
  sent.clear();
  Tap("defense_tab");
  EXPECT_THAT(Places(CityWallWin::kPath), ElementsAre("3: 50 Rocket truck"));
  Tap("auto_accept_assist");
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST).U8({0}).bytes));
  RestartAfter(1);
  OpenArmy();
  EXPECT_FALSE(hands::The("auto_accept_assist").Get<CheckBox>()->on());
}

}  // namespace
