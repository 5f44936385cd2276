#include "config/tables.h"
#include "config/tips.h"
#include "game/in_city.h"
#include "player/player_record.h"

// What the city makes of the server's words, good and bad.
namespace {

using CommonData::player_online_info;
using hands::Text;

using CityReplies = InCity;

TEST_F(CityReplies, SaysWhyABuildingCannotBeBuilt) {
  const struct {
    int32_t code;
    int32_t tip;
  } cases[] = {{-20, MB_TEXT::RES_NOT_ENOUGH},
               {-10, MB_TEXT::BUILDING_TOP_LEVEL},
               {-5, MB_TEXT::BUILDING_TOP_LEVEL}};
  for (const auto& each : cases) {
    Hear(GAMECMD_BUILD_BUILDING, STC_GAMECMD_BUILD_BUILDING_T{.nRst1 = each.code});
    hands::Pass(.5);
    EXPECT_EQ(Text("pop_text", "PopWindow/PopWarnWin"), PelmCmn::GetWarnErrTipFromMB(each.tip));
  }
  EXPECT_TRUE(BuildingManager::BuildingTeMap.empty());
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
  EXPECT_EQ(Text("BuildQueue_label"), "1/2");  // the wall has no place here, but takes a crew
}

TEST_F(CityReplies, FinishesWorkItNeverSaw) {
  const STC_GAMECMD_BUILDING_TE_T done{.nEventID1 = 77,
                                       .nAutoID2 = 100,
                                       .nExcelID3 = BuildingSort::SteelFactory,
                                       .nType5 = BuildState::UPGRADE};
  Hear(GAMECMD_BUILDING_TE, done);
  EXPECT_EQ(On(100).Level, 3u);
  EXPECT_EQ(Text("pop_text", "PopWindow/PromptWin"), "Upgraded: Steel factory");
}

TEST_F(CityReplies, KeepsTheServersClock) {
  EXPECT_EQ(BuildingManager::WorldTimeModify, 0);
  const auto server_now = static_cast<uint32_t>(now()) - 3600;
  for (const int32_t zone : {7200, 0}) {
    Hear(GAMECMD_GET_SERVER_TIME, STC_GAMECMD_GET_SERVER_TIME_T{server_now, zone});
    const uint32_t shown = server_now + zone;
    EXPECT_EQ(Text("WorldTime"), FormatText("{0:D2}:{1:D2}", shown / 3600 % 24, shown / 60 % 60));
    EXPECT_EQ(BuildingManager::WorldTimeModify, 3600);
  }
}

TEST_F(CityReplies, CountsWhatTheCityMakesAndHolds) {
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

  // Seven that are always there, a mint and a factory. On this server there are no machines.
  const auto buildings = city().GetAllBuildingState();
  EXPECT_EQ(buildings.size(), 9u);
  EXPECT_EQ(buildings.front().ExcelID, BuildingSort::CASTLE);
  EXPECT_EQ(buildings[7].ExcelID, BuildingSort::MINT);
  EXPECT_EQ(buildings[8].ExcelID, BuildingSort::SteelFactory);
}

}  // namespace
