// What the city makes of the server's messages, good and bad.
#include "config/tables/tables.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "support/in_city.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;

using CityReplies = InCity;

TEST_F(CityReplies, SaysWhyTheServerRefused) {
  using namespace MB_TEXT;
  constexpr const char *kWarning = "PopWindow/PopWarnWin", *kPrompt = "PopWindow/PromptWin";
  const struct {
    uint32_t number;
    int32_t code;
    const char* window;  // null: nothing is said
    int32_t tip = 0;
  } cases[] = {
      {GAMECMD_BUILD_BUILDING, -20, kWarning, RES_NOT_ENOUGH},
      {GAMECMD_BUILD_BUILDING, -10, kWarning, BUILDING_TOP_LEVEL},
      {GAMECMD_BUILD_BUILDING, -5, kWarning, BUILDING_TOP_LEVEL},
      {GAMECMD_BUILD_BUILDING, -11, "PopWindow/LackBuildQueueWin", BUILDING_QUEUE_FULL},
      {GAMECMD_BUILD_BUILDING, -21, nullptr},
      {GAMECMD_DIRECT_BUILD_BUILDING, -11, kPrompt, DIAMOND_NOT_ENOUGH},
      {GAMECMD_DIRECT_BUILD_BUILDING, -10, kWarning, BUILDING_TOP_LEVEL},
      {GAMECMD_DIRECT_BUILD_BUILDING, -5, kWarning, BUILDING_TOP_LEVEL},
      {GAMECMD_DIRECT_BUILD_BUILDING, -20, nullptr},
      {GAMECMD_DESTROY_BUILDING, -1, nullptr},
      {GAMECMD_CANCEL_BUILD_BUILDING, -1, nullptr},
      {GAMECMD_BUY_BUILD_QUEUE, -11, kPrompt, DIAMOND_NOT_ENOUGH},
      {GAMECMD_BUY_BUILD_QUEUE, -10, "PopWindow/LackVipWin"},
      {GAMECMD_TRANSFER_RESOURCE_BUILDING, -10, kPrompt, DIAMOND_NOT_ENOUGH},
      {GAMECMD_TRANSFER_RESOURCE_BUILDING, -4, nullptr},
      {GAMECMD_ACCELERATE, -10, kPrompt, DIAMOND_NOT_ENOUGH},
      {GAMECMD_ACCELERATE, -20, nullptr},
      {GAMECMD_USE_ITEM_ACCELERATE, -20, kPrompt, DIAMOND_NOT_ENOUGH},
      {GAMECMD_USE_ITEM_ACCELERATE, -10, nullptr},
  };
  const uint32_t diamonds = player_online_info.Diamond;
  for (const auto& each : cases) {
    SCOPED_TRACE(std::to_string(each.number) + " " + std::to_string(each.code));
    const size_t before = engine::Canvas().children().size();
    // The longest of these replies. All begin with their code, and a refusal may not charge what
    // follows it.
    Hear(each.number, STC_GAMECMD_BUILD_BUILDING_T{each.code, 1, 1, 1, 1, 1, 1, 1, 1, 1});
    hands::Pass(.5);
    EXPECT_EQ(engine::Canvas().children().size() > before, each.window != nullptr);
    if (!each.window) continue;
    const std::string said = TextOf("pop_text", each.window);
    if (each.tip != 0) {
      EXPECT_EQ(said, PelmCmn::GetWarnErrTipFromMB(each.tip));
    }
    engine::SendMessage(each.window, "DismissPanel");
    hands::Pass(1);
  }
  EXPECT_TRUE(BuildingManager::BuildingTeMap.empty());
  EXPECT_EQ(player_online_info.Diamond, diamonds);
}

TEST_F(CityReplies, TearsDownNothingButFields) {
  Hear(GAMECMD_DESTROY_BUILDING, STC_GAMECMD_DESTROY_BUILDING_T{0, BuildingSort::MINT, 100});
  EXPECT_EQ(On(100).Level, 2u);
}

TEST_F(CityReplies, NoTimeWrapsRound) {
  Hear(GAMECMD_BUILD_BUILDING, STC_GAMECMD_BUILD_BUILDING_T{.nEventID2 = 9,
                                                            .nUseTime3 = ~0u,
                                                            .nExcelID4 = BuildingSort::CASTLE,
                                                            .nAutoID5 = 1,
                                                            .nType7 = 2});
  EXPECT_GT(city().CastleObj->state.BuildEndTime, now());
  EXPECT_GT(BuildingManager::BuildingTeMap.at(9).end, now());
  city().ProcessAcceRst(9, ~0u);
  EXPECT_LE(city().CastleObj->state.BuildEndTime, now());
  EXPECT_EQ(city().CastleObj->time_slider->value(), 1);
  EXPECT_EQ(BuildingManager::CastleLevel, 3u) << "only the server ends it";
}

TEST_F(CityReplies, IgnoresListsThatHoldLessThanTheySay) {
  const std::vector<BuildingUnit> one{{1, BuildingSort::CASTLE, 9}};
  for (const int32_t count : {2, -1, 0x7fffffff}) {
    const STC_GAMECMD_GET_BUILDING_LIST_T head{0, count};
    EXPECT_THROW(Hear(GAMECMD_GET_BUILDING_LIST, head, one), std::runtime_error);
    EXPECT_EQ(BuildingManager::CastleLevel, 3u) << count;
  }
  Hear(GAMECMD_GET_BUILDING_LIST, STC_GAMECMD_GET_BUILDING_LIST_T{0, 1}, one);
  EXPECT_EQ(BuildingManager::CastleLevel, 9u);
}

TEST_F(CityReplies, ChargesNoMoreThanThereIs) {
  player_online_info.Iron = 5;
  Hear(GAMECMD_BUILD_BUILDING,
       STC_GAMECMD_BUILD_BUILDING_T{
           .nEventID2 = 9, .nUseTime3 = 60, .nExcelID4 = BuildingSort::CITYWALL, .nIron8 = 6});
  EXPECT_EQ(player_online_info.Iron, 0u);
  EXPECT_EQ(TextOf("BuildQueue_label"), "1/2");  // the wall has no place here, but takes a crew
}

TEST_F(CityReplies, FinishesWorkItNeverSaw) {
  const STC_GAMECMD_BUILDING_TE_T done{.nEventID1 = 77,
                                       .nAutoID2 = 100,
                                       .nExcelID3 = BuildingSort::SteelFactory,
                                       .nType5 = BuildState::UPGRADE};
  Hear(GAMECMD_BUILDING_TE, done);
  EXPECT_EQ(On(100).Level, 3u);
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), "Upgraded: Steel factory");
}

TEST_F(CityReplies, KeepsTheServersClock) {
  EXPECT_NEAR(BuildingManager::WorldTimeModify, 0, 1);  // a second may pass on the way
  const auto server_now = static_cast<uint32_t>(now()) - 3600;
  for (const int32_t zone : {7200, 0}) {
    Hear(GAMECMD_GET_SERVER_TIME, STC_GAMECMD_GET_SERVER_TIME_T{server_now, zone});
    const uint32_t shown = server_now + zone;
    EXPECT_EQ(TextOf("WorldTime"), FormatText("{0:D2}:{1:D2}", shown / 3600 % 24, shown / 60 % 60));
    EXPECT_EQ(BuildingManager::WorldTimeModify, 3600);
  }
}

TEST_F(CityReplies, CountsWhatTheCityMakesAndHolds) {
  server_id = 0;
  EnterGame();
  // Castle 3, warehouse 2, a steel factory of level 2 and a mint of level 1.
  const Tables& tables = CommonMB::tables;
  const CastleInfo& castle = tables.CastleInfo_Map.at(3);
  const CityResInfo& steel = tables.CityResInfo_Map.at("100_2");
  const CityResInfo& mint = tables.CityResInfo_Map.at("200_1");
  const uint32_t storage = tables.WareHouseInfo_Map.at(2).Storage;
  EXPECT_EQ(city().CalResProduction(100), 60 * (steel.Production + castle.IronProduce));
  EXPECT_EQ(city().CalResProduction(101), 60 * castle.OilProduce);
  EXPECT_EQ(city().CalResCapacity(100), steel.Capacity + castle.IronCap + storage);
  EXPECT_EQ(city().CalResCapacity(200), mint.Capacity + castle.GoldCap + storage);

  // Seven that are always there, a mint and a factory. This server has no machine plant.
  const auto buildings = city().GetAllBuildingState();
  EXPECT_EQ(buildings.size(), 9u);
  EXPECT_EQ(buildings.front().ExcelID, BuildingSort::CASTLE);
  EXPECT_EQ(buildings[7].ExcelID, BuildingSort::MINT);
  EXPECT_EQ(buildings[8].ExcelID, BuildingSort::SteelFactory);
}

}  // namespace
