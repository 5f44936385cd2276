#include "game/city/view/city_view.h"

namespace {

class CityBuildingTest : public CityViewTest {
 protected:
  static bool Shown(Object& of, const std::string& name) { return of.FindChild(name)->Visible(); }
  static std::string Text(Object& of, const std::string& name) {
    return of.Child<Label>(name)->text();
  }
  static std::string Art(Object& of, const std::string& name) {
    return of.Child<Sprite>(name)->art();
  }
};

TEST_F(CityBuildingTest, AListLeavesRunningWorkAlone) {
  auto& castle = The<CityBuilding>("CastleObj");
  castle.InitialBuilding({1, BuildingSort::CASTLE, 3});
  EXPECT_EQ(Text(castle.object(), "level_Label"), "3");
  EXPECT_EQ(BuildingManager::CastleLevel, 3);
  EXPECT_FALSE(Shown(castle.object(), "time_slider"));

  castle.BuildBeginCountdown({.nEventID2 = 7, .nUseTime3 = 100, .nExcelID4 = 1, .nAutoID5 = 1});
  castle.InitialBuilding({1, BuildingSort::CASTLE, 4});
  EXPECT_TRUE(Shown(castle.object(), "time_slider"));
  EXPECT_EQ(castle.state.BuildState, BuildState::UPGRADE);
  EXPECT_EQ(BuildingManager::CastleLevel, 4);

  castle.BuildFinish(BuildingSort::CASTLE);
  EXPECT_FALSE(Shown(castle.object(), "time_slider"));
  EXPECT_EQ(castle.state.BuildState, BuildState::IDLE);
  EXPECT_EQ(BuildingManager::CastleLevel, 5);
}

TEST_F(CityBuildingTest, TheSecondBarracksIsPaleUntilItIsBuilt) {
  auto& barracks = The<CityBuilding>("BarrackObj2");
  const auto alpha = [&] { return barracks.building_bg->object().alpha(); };
  barracks.InitialBuilding({5, BuildingSort::BARRACK, 0});
  EXPECT_FLOAT_EQ(alpha(), .6f);
  EXPECT_FALSE(Shown(barracks.object(), "level_bg"));
  barracks.BuildFinish(BuildingSort::BARRACK);
  EXPECT_EQ(alpha(), 1);
  EXPECT_TRUE(Shown(barracks.object(), "level_bg"));
}

TEST_F(CityBuildingTest, EachCanBeTapped) {
  for (const char* name :
       {"CastleObj", "UniversityObj", "WareHouseObj", "BarrackObj1", "BarrackObj2", "WorkShopObj",
        "MarketObj", "MechPlant", "Mint0", "Mint4", "aircraftcarrier_obj"}) {
    Object& building = *engine::Canvas().FindChild(name);
    const Object* touched = engine::TouchedAt(hands::Middle(building));
    while (touched && touched != &building) touched = touched->parent();
    EXPECT_TRUE(touched) << name;
  }
}

TEST_F(CityBuildingTest, PartsInFrontOfANeighbourStillBelongToTheirBuilding) {
  auto& castle = The<CityBuilding>("CastleObj");
  const auto owner = [&](const char* part) {
    hands::Frames();
    const Object* touched = engine::TouchedAt(hands::Middle(*castle.object().FindChild(part)));
    return touched ? touched->Above<CityBuilding>() : nullptr;
  };
  castle.InitialBuilding({1, BuildingSort::CASTLE, 1});
  EXPECT_EQ(owner("level_bg"), &castle) << "it lies over the market";
  castle.InitialBuilding({1, BuildingSort::CASTLE, 8});
  EXPECT_EQ(owner("dome"), &castle);
}

TEST_F(CityBuildingTest, TheBubbleShowsWhatIsMade) {
  auto& barracks = The<CityBuilding>("BarrackObj1");
  barracks.ShowTrainSoldierIcon(1, 2, true);
  EXPECT_TRUE(Shown(barracks.object(), "produce_obj"));
  EXPECT_EQ(Art(barracks.object(), "Icon"), "soldier1_2");
  barracks.ShowTrainSoldierIcon(0, 0, false);
  EXPECT_FALSE(Shown(barracks.object(), "produce_obj"));
}

class PlotTest : public CityBuildingTest {
 protected:
  ResBuilding& mint = The<ResBuilding>("Mint0");
  PlotTest() {
    mint.InitialData();
    mint.state = {.ExcelID = BuildingSort::MINT, .AutoID = 60, .BuildState = BuildState::EMPTY};
  }
  struct Looks {
    std::string art, level;
    bool bar, works;
    bool operator==(const Looks&) const = default;
  };
  Looks Present() {
    Object& plot = mint.object();
    return {Shown(plot, "tile_bg") ? Art(plot, "tile_bg") : "", Text(plot, "level_label"),
            Shown(plot, "time_slider"), Shown(plot, "works")};
  }
  void Work(uint32_t state) {
    mint.InitialTimeTe({.ExcelID = BuildingSort::MINT,
                        .EventID = 1,
                        .AutoID = 60,
                        .BuildState = state,
                        .TotalTime = 100,
                        .LeftTime = 50});
  }
};

TEST_F(PlotTest, GoesFromWildGroundToABuildingAndBack) {
  const Looks locked{"", "", false, false}, empty{"tile_mint", "", false, false},
      going_up{"mint", "", true, true}, built{"mint", "1", false, false},
      growing{"mint", "1", true, false};
  EXPECT_EQ(Present(), locked);
  mint.InitialTile(BuildingSort::MINT);
  EXPECT_EQ(Present(), empty);
  Work(BuildState::CONSTRUCTION);
  EXPECT_EQ(Present(), going_up);
  mint.CancelBuildRst(BuildingSort::MINT);
  EXPECT_EQ(Present(), empty);
  Work(BuildState::CONSTRUCTION);
  mint.BuildFinish(BuildingSort::MINT);
  EXPECT_EQ(Present(), built);
  EXPECT_GT(mint.production, 0);
  mint.InitialTile(BuildingSort::MINT);  // as when the castle has grown
  EXPECT_EQ(Present(), built);
  Work(BuildState::UPGRADE);
  EXPECT_EQ(Present(), growing);
  mint.CancelBuildRst(BuildingSort::MINT);
  EXPECT_EQ(Present(), built);
  mint.DestroyBuildingRst(BuildingSort::MINT);
  EXPECT_EQ(Present(), empty);
  EXPECT_EQ(mint.production, 0);
}

TEST_F(PlotTest, KeepsItsYieldWhereTheTableHasNone) {
  mint.InitialBuilding({60, BuildingSort::MINT, 2});
  const uint32_t production = mint.production, capacity = mint.capacity;
  mint.InitialBuilding({60, BuildingSort::MINT, 9999});
  EXPECT_EQ(mint.production, production);
  EXPECT_EQ(mint.capacity, capacity);
}

}  // namespace
