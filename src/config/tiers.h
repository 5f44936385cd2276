#pragma once

#include <cstdint>

#include "config/tables/city_tables.h"
#include "config/tables/player_tables.h"
#include "config/tables/store_tables.h"

// Which step of a table applies to an amount, and which level first gives enough.
namespace PelmCmn {

// The diamonds that it costs to finish at once what would still take `seconds`. 0 if the tables
// have no price.
int32_t GetAcceleratePrice(int64_t seconds, const Tables& tables = CommonMB::tables);
// What a speed-up costs once the cheaper tiers of its price are taken into account.
int32_t GetAccelerateDiscount(int32_t diamond, const Tables& tables = CommonMB::tables);

// The next reward for diamonds bought in total; the zero row once all are reached.
const TotalBuyReward& GetTotalBuyInfo(int32_t total_buy_num,
                                      const Tables& tables = CommonMB::tables);

// The first castle level that allows exactly this many mints or barracks; 0 if none does.
uint32_t GetCastleLevelForMint(uint32_t num, const Tables& tables = CommonMB::tables);
uint32_t GetCastleLevelForBarrack2(uint32_t barrack_num, const Tables& tables = CommonMB::tables);

// The first market level with more caravans than `caravan_num`. `level` is ignored.
uint32_t GetNextMarketLevelForCaravan(uint32_t level, uint32_t caravan_num,
                                      const Tables& tables = CommonMB::tables);

// The first VIP level that allows more build queues to be bought, or else the highest level.
int32_t GetNextVipBuyBuildQueue(int32_t vip_level, const Tables& tables = CommonMB::tables);
int32_t GetNextVipAddBuildQueue(int32_t build_num, const Tables& tables = CommonMB::tables);
// given
const VipRightInfo& GetNextVipInfo(int32_t now_count, const Tables& tables = CommonMB::tables);

uint32_t GetArenaEventScore(uint32_t rank, const Tables& tables = CommonMB::tables);

double GetPriceFromDiamond(uint32_t diamond, const Tables& tables = CommonMB::tables);  // given
const RechargeDiamond& GetRechargeInfo(uint32_t diamond, const Tables& tables = CommonMB::tables);

// given
inline float CalculateValueFromMB(uint32_t level, float basevalue, float scale) {
  return (static_cast<float>(level) * scale + 1) * basevalue;
}

// The game loads no table for these, so they return 0, the zero row or 10.
inline int32_t GetMinJuCapacity() { return 0; }                                       // given
inline int32_t GetMinJuProduct() { return 0; }                                        // given
int32_t CalculateMarchTime(float distance, const Tables& tables = CommonMB::tables);  // given
int32_t GetGoldSellNumByCharLevel(uint32_t level, const Tables& tables = CommonMB::tables);
const GoldMarketLevel& GetNextLevelGoldSell(uint32_t level,
                                            const Tables& tables = CommonMB::tables);
int32_t GetWorldConquestMaxLv(const Tables& tables = CommonMB::tables);  // given

}  // namespace PelmCmn
