#include <gtest/gtest.h>

#include "config/player_facts.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "config/tips.h"

namespace {

struct Lookups : testing::Test {
  void SetUp() override {
    CommonMB::tables = {};
    player_facts = {};
  }
  Tables& tables = CommonMB::tables;
};

}  // namespace

TEST_F(Lookups, AKeyWithoutARowGivesTheZeroRow) {
  tables.TechInfo_Map[5][1] = {.ExcelID = 5, .TechLevel = 1};
  tables.GuildTechInfo_Map["10_1"] = {.TechID = 10};
  tables.SoldierMB_List = {{.ExcelID = 1, .Level = 1, .Force = 2}, {.ExcelID = 1, .Level = 1}};
  EXPECT_EQ(PelmCmn::GetTechInfoFromMb(5, 1).ExcelID, 5u);
  EXPECT_EQ(PelmCmn::GetTechInfoFromMb(5, 99).ExcelID, 0u);
  EXPECT_EQ(PelmCmn::GetTechInfoFromMb(6, 1).ExcelID, 0u);
  EXPECT_EQ(PelmCmn::GetGuildTechInfo(10, 1).TechID, 10u);
  EXPECT_EQ(PelmCmn::GetGuildTechInfo(1, 1).TechID, 0u);
  EXPECT_EQ(PelmCmn::GetSoldierInfoFromMb(1, 1).Force, 2);
  EXPECT_EQ(PelmCmn::GetItemInfo(1).Name, "");
  EXPECT_EQ(PelmCmn::GetChangeResPrice(1), 0u);
}

TEST_F(Lookups, ADayWithoutARewardGivesTheFirstOne) {
  EXPECT_EQ(PelmCmn::GetNextDayReward(2).VipPoint, 0u);
  tables.ContinuesLoginReward_List = {{.ComplexIndex = 1, .VipPoint = 10},
                                      {.ComplexIndex = 2, .VipPoint = 20}};
  EXPECT_EQ(PelmCmn::GetNextDayReward(2).VipPoint, 20u);
  EXPECT_EQ(PelmCmn::GetNextDayReward(9).VipPoint, 10u);
}

TEST_F(Lookups, TipsAndSwitches) {
  tables.Warn_Err_Tips_Map = {{1, "own"}, {61, "Castle, level {0}"}};
  tables.CmnDefineMBInfo_Map = {{3, {.num = 7.99f}}, {4, {.num = -0.5f}}};
  EXPECT_EQ(PelmCmn::GetWarnErrTipFromMB(1), "Net error,please check internet");
  EXPECT_EQ(PelmCmn::GetWarnErrTipFromMB(0), "unknown err");
  EXPECT_EQ(PelmCmn::FormatTip(MB_TEXT::CASTLE_TITLE, 3), "Castle, level 3");
  EXPECT_EQ(PelmCmn::GetCmnDefNum(CMN_DEF::MARCH_SPEED), 7);
  EXPECT_EQ(PelmCmn::GetCmnDefNum(4), 0);
  EXPECT_EQ(PelmCmn::GetCmnDefNum(5), 0);
}

TEST_F(Lookups, TheSelectedServerDecides) {
  tables.ServerControl_List = {{5, 8, 3}, {5, 8, 120}, {6, 8, 1}, {5, 9, 2}};
  tables.ServerEventInfo_List = {{.ServerID = 6, .ExcelID = 12, .EventStr = "4"},
                                 {.ServerID = 5, .ExcelID = 12, .EventStr = "1**x*03"}};
  EXPECT_EQ(PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value, 0u);
  EXPECT_FALSE(PelmCmn::IsEventOpenOfVevuruZovivi(VEVURUZOVIVI_EVENT_TYPE::RESEARCH));
  player_facts.selected_server = [] { return 5; };
  EXPECT_EQ(PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value, 120u);
  EXPECT_TRUE(PelmCmn::IsEventOpenOfVevuruZovivi(VEVURUZOVIVI_EVENT_TYPE::TRAINTROOPS));
  EXPECT_FALSE(PelmCmn::IsEventOpenOfVevuruZovivi(VEVURUZOVIVI_EVENT_TYPE::LOTTERY));
}

TEST_F(Lookups, SpeedUpsGetCheaperInTiers) {
  EXPECT_EQ(PelmCmn::GetAccelerateDiscount(700), 700);
  tables.Accelerate_Discount_Map = {{100, 0.8f}, {500, 0.6f}, {1000, 0.5f}};
  const std::pair<int32_t, int32_t> prices[] = {{0, 0},     {50, 50},    {100, 100}, {101, 101},
                                                {700, 540}, {1000, 720}, {1200, 820}};
  for (const auto& [full, price] : prices) {
    EXPECT_EQ(PelmCmn::GetAccelerateDiscount(full), price) << full;
  }
  tables.Accelerate_Discount_Map = {{100, 0.5f}};
  EXPECT_EQ(PelmCmn::GetAccelerateDiscount(151), 126);
}

TEST_F(Lookups, TheFirstLevelThatGivesEnough) {
  for (const auto& [level, mints] : {std::pair(1u, 1u), {2u, 1u}, {3u, 3u}, {4u, 3u}}) {
    tables.CastleInfo_Map[level] = {.Level = level, .MintNum = mints};
    tables.MarketInfo_Map[level] = {.Level = level, .CaravanNum = mints};
  }
  EXPECT_EQ(PelmCmn::GetCastleLevelForMint(1), 1u);
  EXPECT_EQ(PelmCmn::GetCastleLevelForMint(2), 0u);  // no castle level allows exactly 2 mints
  EXPECT_EQ(PelmCmn::GetNextMarketLevelForCaravan(7, 2), 3u);
  EXPECT_EQ(PelmCmn::GetNextMarketLevelForCaravan(1, 3), 0u);

  for (int32_t level = 0; level <= 10; ++level) {
    tables.VipRightInfo_Map[level] = {.VipLevel = level,
                                      .BuyBuildQueue = level < 3   ? 0
                                                       : level < 6 ? 1
                                                                   : 2};
  }
  EXPECT_EQ(PelmCmn::GetNextVipBuyBuildQueue(3), 6);
  EXPECT_EQ(PelmCmn::GetNextVipBuyBuildQueue(8), 10);  // 10: no VIP level allows more
  EXPECT_EQ(PelmCmn::GetNextVipAddBuildQueue(0), 3);

  tables.TotalBuyReward_Map = {{2000, {2000}}, {100, {100}}, {500, {500}}};
  EXPECT_EQ(PelmCmn::GetTotalBuyInfo(100).TotalGems, 500);
  EXPECT_EQ(PelmCmn::GetTotalBuyInfo(2000).TotalGems, 0);

  tables.ArenaEventScoreList = {{1, 1, 50}, {2, 5, 30}, {5, 10, 10}};
  EXPECT_EQ(PelmCmn::GetArenaEventScore(5), 30u);
  EXPECT_EQ(PelmCmn::GetArenaEventScore(11), 0u);
}
