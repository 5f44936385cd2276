#include "config/tiers.h"

#include "config/find.h"
#include "config/numbers.h"
#include "config/tables/tables.h"

namespace {

// The first matching row, in the order of the keys.
template <class Key, class Row, class Matches>
const Row& FirstRow(const std::map<Key, Row>& map, Matches matches) {
  for (const auto& [key, row] : map) {
    if (matches(row)) return row;
  }
  return ZeroRow<Row>();
}

}  // namespace

namespace PelmCmn {

int32_t GetAcceleratePrice(int64_t seconds, const Tables& tables) {
  const AccelerateInfo& price = tables.Accelerate_Info;
  if (!(price.UnitTime > 0) || seconds <= 0) return 0;
  const auto units = ToInteger<int32_t>(std::ceil(static_cast<float>(seconds) / price.UnitTime));
  const int64_t diamonds = int64_t{units} * price.UnitCost;
  constexpr int64_t kMax = std::numeric_limits<int32_t>::max();
  return GetAccelerateDiscount(static_cast<int32_t>(std::clamp<int64_t>(diamonds, 0, kMax)),
                               tables);
}

int32_t GetAccelerateDiscount(int32_t diamond, const Tables& tables) {
  const auto& tiers = tables.Accelerate_Discount_Map;
  if (tiers.empty()) return diamond;
  float total = static_cast<float>(std::min(tiers.begin()->first, diamond));
  for (auto tier = tiers.begin(); tier != tiers.end(); ++tier) {
    const auto next = std::next(tier);
    const int64_t end = next == tiers.end() ? diamond : std::min(next->first, diamond);
    if (end > tier->first) total += static_cast<float>(end - tier->first) * tier->second;
  }
  return ToInteger<int32_t>(std::ceil(total));
}

const TotalBuyReward& GetTotalBuyInfo(int32_t total_buy_num, const Tables& tables) {
  return FirstRow(tables.TotalBuyReward_Map,
                  [=](const TotalBuyReward& row) { return row.TotalGems > total_buy_num; });
}

uint32_t GetCastleLevelForMint(uint32_t num, const Tables& tables) {
  return FirstRow(tables.CastleInfo_Map, [=](const CastleInfo& row) { return row.MintNum == num; })
      .Level;
}

uint32_t GetCastleLevelForBarrack2(uint32_t barrack_num, const Tables& tables) {
  return FirstRow(tables.CastleInfo_Map,
                  [=](const CastleInfo& row) { return row.BarrackNum == barrack_num; })
      .Level;
}

uint32_t GetNextMarketLevelForCaravan(uint32_t, uint32_t caravan_num, const Tables& tables) {
  return FirstRow(tables.MarketInfo_Map,
                  [=](const MarketInfo& row) { return row.CaravanNum > caravan_num; })
      .Level;
}

int32_t GetNextVipBuyBuildQueue(int32_t vip_level, const Tables& tables) {
  return GetNextVipAddBuildQueue(GetVipInfo(vip_level, tables).BuyBuildQueue, tables);
}

int32_t GetNextVipAddBuildQueue(int32_t build_num, const Tables& tables) {
  int32_t level = 0;
  for (const auto& [key, row] : tables.VipRightInfo_Map) {
    level = row.VipLevel;
    if (row.BuyBuildQueue > build_num) break;
  }
  return level;
}

const VipRightInfo& GetNextVipInfo(int32_t now_count, const Tables& tables) {
  return FirstRow(tables.VipRightInfo_Map,
                  [=](const VipRightInfo& row) { return row.TotalVipCount > now_count; });
}

uint32_t GetArenaEventScore(uint32_t rank, const Tables& tables) {
  return FindFirst(tables.ArenaEventScoreList,
                   [=](const ArenaEventScore& row) {
                     return row.BeginRank <= rank && rank <= row.EndRank;
                   })
      .ArenaScore;
}

double GetPriceFromDiamond(uint32_t diamond, const Tables& tables) {
  return GetRechargeInfo(diamond, tables).Money;
}

const RechargeDiamond& GetRechargeInfo(uint32_t diamond, const Tables& tables) {
  return FirstRow(tables.RechargeDiamond_Map,
                  [=](const RechargeDiamond& row) { return row.DiamondNum == diamond; });
}

int32_t CalculateMarchTime(float distance, const Tables& tables) {
  const float speed = Find(tables.CmnDefineFloatMBInfo_Map, 1).num;
  return speed == 0 ? 0 : ToInteger<int32_t>(std::ceil(distance / speed));
}

int32_t GetGoldSellNumByCharLevel(uint32_t level, const Tables& tables) {
  const auto above = tables.GoldMarketLevel_Map.upper_bound(level);
  return above == tables.GoldMarketLevel_Map.begin() ? 0 : std::prev(above)->second.GoldSellMax;
}

const GoldMarketLevel& GetNextLevelGoldSell(uint32_t level, const Tables& tables) {
  return FirstRow(tables.GoldMarketLevel_Map,
                  [=](const GoldMarketLevel& row) { return row.LordLevel > level; });
}

int32_t GetWorldConquestMaxLv(const Tables& tables) {
  const auto& levels = tables.NanBeizhanInfo_Map;
  return levels.empty() ? 10 : std::max(10, static_cast<int32_t>(levels.rbegin()->first));
}

}  // namespace PelmCmn
