// What the city's windows and signs say in states that are hard to reach.
#include "city/speed_up/accelerate_win.h"
#include "city/speed_up/pop_accelate_pin.h"
#include "city/windows/building_status_item.h"
#include "city/windows/lack_build_queue_win.h"
#include "city/windows/smp_build_info_win.h"
#include "config/tables/tables.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "store/limit_shop_manager.h"
#include "support/in_city.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;

class CityWindows : public InCity {
 protected:
  CityWindows() { Pretend(); }
};

TEST_F(CityWindows, ABuildingIsUpgradedOnlyWhenNothingIsLacking) {
  constexpr const char* kWindow = "Building/WareHouseInfoWin";
  const struct {
    const char* lacking;
    uint32_t castle, iron, level;
    bool upgrade, at_once;
  } cases[] = {
      {"nothing", 3, 1000, 2, true, true},
      {"iron", 3, 999, 2, false, true},
      {"a castle", 2, 1000, 2, false, false},
      {"a level above the highest", 99, 1000, 60, true, true},  // once tapped, the buttons say so
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.lacking);
    BuildingManager::CastleLevel = each.castle;
    player_online_info.Iron = each.iron;
    city().WareHouseObj->state.Level = each.level;
    city().WareHouseObj->OpenBuildingInfoWin();
    const auto enabled = [&](const char* name) {
      return hands::The(name, kWindow).Get<Button>()->enabled();
    };
    EXPECT_EQ(enabled("button_1"), each.upgrade);
    EXPECT_EQ(enabled("button_2"), each.at_once);
  }
  hands::Tap("button_1", kWindow);
  hands::Pass(.5);
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PopWarnWin"), "This building cannot go any higher.");
}

TEST_F(CityWindows, WithoutAPriceNothingIsFinishedAtOnce) {
  const auto open = [this] {
    auto& window = OpenWindow<AccelerateWin>();
    window.InitialData(static_cast<int64_t>(now()) + 61, 100, 1, te_type_building);
    return window.instant_btn->enabled();
  };
  EXPECT_TRUE(open());
  EXPECT_EQ(TextOf("instant_diamond_label"), "2");
  CommonMB::tables.Accelerate_Info = {};
  EXPECT_FALSE(open());
}

TEST_F(CityWindows, OwnedSpeedUpsComeFirstAndKeepTheirRowWhenUsedUp) {
  auto& owned = ItemsManager::instance().ItemMap;
  owned = {{1001, {1001, 1}}, {1003, {1003, 5}}};
  auto& window = OpenWindow<AccelerateWin>();
  const auto end = BuildingManager::BuildingTeMap[1].end = static_cast<int64_t>(now()) + 9000;
  window.InitialData(end, 9000, 1, te_type_building);
  EXPECT_EQ(TextOf("have_label", "item00"), "On hand 1");
  EXPECT_EQ(TextOf("item_name_label", "item02"), "Busy hands");
  owned.erase(1001);
  window.Refresh();
  EXPECT_FALSE(hands::The("use_btn", "item00").Get<Button>()->enabled())
      << "neither a larger one nor a price may take its place";
  EXPECT_EQ(TextOf("have_label", "item01"), "On hand 5");
  EXPECT_EQ(TextOf("item_name_label", "item02"), "Busy hands") << "at the same price as before";
}

TEST_F(CityWindows, ARowShowsWorkAndThenTheNextLevel) {
  BuildingStateInfo& building = city().WareHouseObj->state;
  building.BuildState = BuildState::UPGRADE;
  building.BuildEndTime = static_cast<int32_t>(now()) + 3;
  building.BuildTotalTime = 0;
  city().OpenKingdomStatusBuildPanel();
  hands::Frames();
  const std::string row = "Build00";  // buildings under work come first
  EXPECT_EQ(TextOf("building_time_label", row), "3s");
  EXPECT_EQ(hands::The("building_time_slider", row).Get<Slider>()->value(), 1);
  EXPECT_FALSE(engine::Find(row)->FindChild("build_btn")->shown());
  hands::Pass(5);
  EXPECT_EQ(TextOf("building_label", row), "Warehouse Lv.3");
  EXPECT_EQ(TextOf("not_build_label", row), "Cannot build yet");  // the castle is only of level 3
  EXPECT_FALSE(hands::The("build_btn", row).Get<Button>()->enabled());
  hands::The(row).Get<BuildingStatusItem>()->InitialData({.ExcelID = 3, .AutoID = 3, .Level = 10});
  EXPECT_EQ(TextOf("not_build_label", row), "Highest level");
  EXPECT_FALSE(engine::Find(row)->FindChild("info_btn")->shown());
}

TEST_F(CityWindows, ShowsWhatTheTimedStoreAdvertises) {
  const auto icon = [this] {
    city().CheckLimitShopAnim(true);
    return city().LimitShopObj->shown() ? city().LimitItemIcon->art() : "";
  };
  auto& offers = LimitShopManager::instance().item_list;
  offers = {{{.nType1 = 1, .nExcelID2 = 1001, .Flag9 = 1}}, {{.nType1 = 1, .nExcelID2 = 1002}}};
  EXPECT_EQ(icon(), "item_speed_1");
  offers.clear();
  EXPECT_EQ(icon(), "");
  city().CheckLimitShopAnim(false);
}

TEST_F(CityWindows, SaysWhichCastleOpensWhatIsLocked) {
  const auto warning = [] {
    hands::Pass(.5);
    return TextOf("pop_text", "PopWindow/PopWarnWin");
  };
  BuildingManager::Mint_Map.at(202)->OpenPlot();
  EXPECT_EQ(warning(), "A mint here needs castle Lv.5.");
  city().OpenBarrackWin(BarrackSlot::SECOND);
  EXPECT_EQ(warning(), "A second barracks needs castle Lv.5.");
  OpenWindow<SmpBuildInfoWin>().InitialData(city().BarrackObj2->state);
  EXPECT_EQ(TextOf("need_label", "castle_row"), "Lv5");
}

TEST_F(CityWindows, ThePinHandsOverTheChosenTimeOnce) {
  std::vector<int32_t> chosen;
  PopAccelatePin::processAccelDelegate = [&](int32_t, int32_t time) { chosen.push_back(time); };
  auto& pin = OpenWindow<PopAccelatePin>();
  pin.SetAccel(static_cast<int32_t>(now()) + 3661);
  EXPECT_EQ(TextOf("RestTime"), "01:01:01");
  EXPECT_EQ(TextOf("_nowCol"), "62");
  pin.chk2hours->Set(true);
  pin.NewbieDoArmyAccel();
  pin.NewbieDoArmyAccel();
  EXPECT_EQ(chosen, std::vector{7200});
  EXPECT_FALSE(engine::Find(PopAccelatePin::kPath));
}

TEST_F(CityWindows, CrewsNeedVipAndAreLimited) {
  const auto say = [this](const char* window, uint32_t vip, uint32_t bought) {
    player_online_info.Vip = vip;
    player_online_info.AddBuildNum = bought;
    city().BuyBuildQueue();
    hands::Pass(.5);
    return TextOf(std::string(window) == "PopWindow/PopConfirmWin" ? "Text1" : "pop_text", window);
  };
  EXPECT_EQ(say("PopWindow/PopConfirmWin", 6, 0),
            "Hire another crew of builders for 150 diamonds?");
  EXPECT_EQ(say("PopWindow/LackVipWin", 0, 0), "VIP 1 lets you hire another crew of builders.");
  EXPECT_EQ(say("PopWindow/PopWarnWin", 99, 9),
            "You already have every crew of builders there is.");
  auto& lack = OpenWindow<LackBuildQueueWin>();
  lack.InitialData(BuildingSort::WAREHOUSE, 2, 3);
  EXPECT_FALSE(lack.buy_btn->enabled()) << "there is no crew left to hire, not even for nothing";
}

}  // namespace
