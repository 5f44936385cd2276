// Building as the player does it, from the tap to the server's message that it is done.
#include "city/speed_up/accelerate_win.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "server/core/work.h"
#include "server/world/bag.h"
#include "server/world/player.h"
#include "support/in_city.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;

using CityBuild = InCity;

constexpr const char* kCastle = "Building/CastleInfoWin";

TEST_F(CityBuild, RaisesTheCastleAndOpensNewPlots) {
  const uint32_t iron = player_online_info.Iron;
  EXPECT_EQ(On(109).Level, 0u);
  EXPECT_FALSE(BuildingManager::Res_Map.at(109)->tile_bg->object().shown());

  city().CastleObj->OpenBuildingInfoWin();
  EXPECT_FALSE(engine::Find("castle_row"));  // the castle needs no castle
  Tap("button_1", kCastle);
  ASSERT_TRUE(Until([] { return !BuildingManager::BuildingTeMap.empty(); }));
  Settle();
  EXPECT_FALSE(engine::Find(kCastle));
  EXPECT_EQ(TextOf("BuildQueue_label"), "1/2");
  EXPECT_EQ(iron - player_online_info.Iron, 6000u);
  EXPECT_EQ(server.game().Get<server::Player>().owned.iron, player_online_info.Iron);

  hands::Pass(448);
  EXPECT_EQ(BuildingManager::CastleLevel, 3u);
  EXPECT_TRUE(Until([] { return BuildingManager::CastleLevel == 4; }));
  EXPECT_EQ(TextOf("BuildQueue_label"), "0/2");
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), "Upgraded: Castle");
  EXPECT_TRUE(BuildingManager::Res_Map.at(109)->tile_bg->object().shown());
}

TEST_F(CityBuild, BuildsOnAnEmptyPlot) {
  TapField(101);
  Tap("item01");  // the oil refinery
  hands::Pass(.3);
  Tap("build_btn");
  Settle();
  EXPECT_EQ(On(101).BuildState, BuildState::CONSTRUCTION);
  hands::Pass(11);
  EXPECT_EQ(On(101).BuildState, BuildState::IDLE);
  EXPECT_EQ(On(101).Level, 1u);
  EXPECT_EQ(city().GetBuildingNum(BuildingSort::OilRefinery), 1);
}

TEST_F(CityBuild, GoesOnWhileTheGameIsClosed) {
  city().ReqBuild(BuildingSort::CASTLE, 1);
  Settle();
  ComeBackAfter(200);
  const BuildingStateInfo castle = city().CastleObj->state;
  EXPECT_EQ(castle.BuildState, BuildState::UPGRADE);
  EXPECT_NEAR(castle.BuildEndTime - now(), 250, 5);
  EXPECT_EQ(castle.BuildTotalTime, 450);

  ComeBackAfter(260);
  EXPECT_EQ(city().CastleObj->state.BuildState, BuildState::IDLE);
  EXPECT_EQ(BuildingManager::CastleLevel, 4u);
  EXPECT_EQ(TextOf("BuildQueue_label"), "0/2");
}

TEST_F(CityBuild, TheReportCanStopASecondBarracksAfterARestart) {
  server.game().Get<server::City>().buildings[1].level = 10;
  city().ReqBuild(BuildingSort::BARRACK, BarrackSlot::SECOND);
  Settle();
  RestartAfter(1);
  Tap("build_dock");
  EXPECT_TRUE(engine::Find("cancel_btn"));
}

TEST_F(CityBuild, IsReloadedAfterALostConnection) {
  city().ReqBuild(BuildingSort::SiliconRefinery, 101);
  Settle();
  GoOffline();
  hands::Pass(20);
  server.game().Get<server::City>().buildings.erase(100);
  LogInAgain();
  EXPECT_EQ(On(100).BuildState, BuildState::EMPTY);
  EXPECT_EQ(On(100).Level, 0u);
  EXPECT_EQ(On(101).BuildState, BuildState::IDLE);
  EXPECT_EQ(On(101).Level, 1u);
  EXPECT_EQ(TextOf("BuildQueue_label"), "0/2");
}

TEST_F(CityBuild, ShowsASpeedUpWhoseAnswerWasLost) {
  EnterGame();
  city().ReqBuild(BuildingSort::CASTLE, 1);
  Settle();
  city().CastleObj->OpenBuildingInfoWin();
  Tap("button_2", kCastle);
  EXPECT_EQ(TextOf("instant_diamond_label", AccelerateWin::kPath), "8");
  GoOffline();
  server::ShortenWork(server.game(), BuildingManager::BuildingTeMap.begin()->first, 300);
  LogInAgain();
  EXPECT_EQ(TextOf("instant_diamond_label", AccelerateWin::kPath), "3");
  GoOffline();
  server::ShortenWork(server.game(), BuildingManager::BuildingTeMap.begin()->first, 300);
  LogInAgain();
  EXPECT_FALSE(engine::Find(AccelerateWin::kPath));
}

TEST_F(CityBuild, SpeedsItUpWithAnItemAndThenWithDiamonds) {
  server.game().Get<server::Bag>().items.clear();
  EnterGame();
  city().ReqBuild(BuildingSort::CASTLE, 1);
  Settle();
  city().ReqBuild(BuildingSort::WAREHOUSE, 3);
  Settle();
  const uint32_t diamonds = player_online_info.Diamond;

  // 15 minutes less end the castle's 450 seconds, and close the speed-up window.
  city().CastleObj->OpenBuildingInfoWin();
  Tap("button_2", kCastle);
  EXPECT_EQ(TextOf("instant_diamond_label"), "8");
  Tap("buy_use_btn", "AccelerateWin/AccelerateWin");
  Settle();
  EXPECT_EQ(BuildingManager::CastleLevel, 4u);
  EXPECT_EQ(TextOf("building_next_desc", kCastle), "Buildings can reach level 4");
  EXPECT_FALSE(engine::Find("AccelerateWin/AccelerateWin"));
  EXPECT_EQ(diamonds - player_online_info.Diamond, 12u);

  engine::SendMessage(kCastle, "DismissPanel");
  city().WareHouseObj->OpenBuildingInfoWin();
  Tap("button_2", "Building/WareHouseInfoWin");
  Tap("instant_btn");
  Settle();
  EXPECT_EQ(BuildingManager::WareHouseLevel, 3u);
  EXPECT_EQ(diamonds - player_online_info.Diamond, 14u);
  EXPECT_TRUE(BuildingManager::BuildingTeMap.empty());
}

TEST_F(CityBuild, UsesWhatIsInTheBagFirst) {
  server.game().Get<server::Bag>().items = {{1002, 2}};
  EnterGame();
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  TapField(100);
  Tap("button_2", "Building/ResBuildingInfoWin");
  EXPECT_EQ(TextOf("have_label", "item00"), "On hand 2");
  EXPECT_EQ(TextOf("item_name_label", "item01"), "Quick hands");  // not owned, so listed after
  Tap("use_btn", "item00");
  Settle();
  EXPECT_EQ(On(100).Level, 3u);
  EXPECT_EQ(ItemsManager::instance().GetItem(1002).nNum2, 1u);
}

TEST_F(CityBuild, WaitsForAFreeCrew) {
  city().ReqBuild(BuildingSort::CASTLE, 1);
  Settle();
  city().ReqBuild(BuildingSort::WAREHOUSE, 3);
  Settle();
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  const char* const lack = "PopWindow/LackBuildQueueWin";
  EXPECT_EQ(TextOf("buy_queue_price", lack), "150");
  EXPECT_EQ(TextOf("instant_build_price", lack), "4");
  Tap("buy_btn", lack);
  Settle();
  EXPECT_EQ(Told(), "You now have 3 crews of builders. The new one is waiting for your orders.");
  EXPECT_EQ(TextOf("BuildQueue_label"), "2/3");
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  EXPECT_EQ(TextOf("BuildQueue_label"), "3/3");
  city().ReqBuild(BuildingSort::SiliconRefinery, 101);
  Settle();
  EXPECT_TRUE(engine::Find(lack));
  Skip(static_cast<double>(On(100).BuildEndTime) - now() + 1);
  EXPECT_FALSE(engine::Find(lack));
  EXPECT_EQ(Told(), "A crew is free now. Please give your order again.");
}

TEST_F(CityBuild, CancelsWork) {
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  city().ReqBuild(BuildingSort::SiliconRefinery, 101);
  Settle();
  for (const uint32_t slot : {100, 101}) {
    city().CancelBuild(On(slot).EventID);
    Settle();
  }
  EXPECT_EQ(On(100).BuildState, BuildState::IDLE);
  EXPECT_EQ(On(100).Level, 2u);
  EXPECT_EQ(On(101).BuildState, BuildState::EMPTY);
  EXPECT_EQ(TextOf("BuildQueue_label"), "0/2");
}

TEST_F(BeforeSmallCity, TheSecondBarracksOutliveAStopAndASaveThatLostThem) {
  auto& buildings = server.game().Get<server::City>().buildings;
  buildings[BuildingSort::CASTLE].level = 5;
  buildings.erase(5);
  EnterGame();
  for (int stop = 0; stop < 2; ++stop) {
    city().ReqBuild(BuildingSort::BARRACK, 5);
    Settle();
    ASSERT_NE(city().BarrackObj2->state.EventID, 0u);
    city().CancelBuild(city().BarrackObj2->state.EventID);
    Settle();
    RestartAfter(1);
  }
}

TEST_F(CityBuild, ConvertsAndTearsDownAFactory) {
  const uint32_t diamonds = player_online_info.Diamond;
  const char* const window = "Building/ResBuildingInfoWin";
  TapField(100);
  Tap("change_btn", window);
  Tap("item102");
  Tap("change_type_btn");
  Tap("Button1", "PopWindow/PopConfirmWin");
  Settle();
  EXPECT_EQ(On(100).ExcelID, BuildingSort::SiliconRefinery);
  EXPECT_EQ(diamonds - player_online_info.Diamond, 10u);
  EXPECT_FALSE(engine::Find(window));
  EXPECT_EQ(server.game().Get<server::Player>().made.silicon * 60,
            city().CalResProduction(BuildingSort::SiliconRefinery));

  TapField(100);
  hands::Pass(2);  // the notice is gone
  Tap("destroy_btn", window);
  Tap("Button1", "PopWindow/PopConfirmWin");
  Settle();
  EXPECT_EQ(On(100).BuildState, BuildState::EMPTY);
  EXPECT_EQ(city().CalResProduction(BuildingSort::SiliconRefinery), 80u * 60);
}

TEST_F(CityBuild, AFieldConvertedUnheardIsNotOfferedForItAgain) {
  const char* const window = "Building/ChangeResBuildingWin";
  TapField(100);
  Tap("change_btn");
  Tap("item102");
  LogInAgain();
  EXPECT_TRUE(engine::Find(window));
  server.game().Get<server::City>().buildings[100].type = BuildingSort::SiliconRefinery;
  LogInAgain();
  EXPECT_FALSE(engine::Find(window));
}

TEST_F(CityBuild, AFieldConvertedDuringItsWorkKeepsTheNewTrade) {
  city().ReqBuild(BuildingSort::SteelFactory, 100);
  Settle();
  city().ChangeResBuildingType(100, BuildingSort::OilRefinery);
  Settle();
  city().ProcessAcceRst(On(100).EventID, 1);
  EXPECT_EQ(On(100).ExcelID, BuildingSort::OilRefinery);
  EXPECT_EQ(On(100).BuildState, BuildState::UPGRADE);
}

TEST_F(CityBuild, TheOpenReportShowsWhatWasBuiltAtOnce) {
  city().OpenKingdomStatusBuildPanel();
  Settle();
  const auto lists = [](const std::string& building) {
    return std::ranges::any_of(hands::The("Build00").parent()->children(), [&](auto& row) {
      return row->template Child<Label>("building_label")->text() == building;
    });
  };
  ASSERT_TRUE(lists("Warehouse Lv.2"));
  city().SureInstantBuild(BuildingSort::WAREHOUSE, 3);
  Settle();
  EXPECT_TRUE(lists("Warehouse Lv.3"));
}

TEST_F(CityBuild, BuildsAtOnceForDiamonds) {
  const uint32_t diamonds = player_online_info.Diamond;
  city().WareHouseObj->OpenBuildingInfoWin();
  Tap("button_2", "Building/WareHouseInfoWin");
  Tap("Button1", "PopWindow/PopConfirmWin");
  Settle();
  EXPECT_EQ(BuildingManager::WareHouseLevel, 3u);
  EXPECT_EQ(diamonds - player_online_info.Diamond, 6u);
  // The window has moved on to the next level, which the castle doesn't allow yet.
  EXPECT_FALSE(hands::The("button_1", "Building/WareHouseInfoWin").Get<Button>()->enabled());
  EXPECT_FALSE(hands::The("button_2", "Building/WareHouseInfoWin").Get<Button>()->enabled());
}

}  // namespace
