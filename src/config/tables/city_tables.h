#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

struct BuildingInfo {
  int32_t ID{};
  std::string Name{};
  int32_t Level{}, BuildTime{};
  uint32_t Iron{}, Oil{}, Silicon{};
  uint32_t BeginID{}, EndID{};  // slots of the city; the first building of the type takes BeginID
  int32_t DiamondPrice{};
  float DevelopPoint{};
};

struct BuildingDesc {
  int32_t ID{};
  std::string Name{}, Desc{}, NextLevelDesc{};
};

struct CastleInfo {
  uint32_t Level{}, ResNum{}, MintNum{};
  uint32_t IronProduce{}, IronCap{}, IronProtect{};
  uint32_t OilProduce{}, OilCap{}, OilProtect{};
  uint32_t SiliconProduce{}, SiliconCap{}, SiliconProtect{};
  uint32_t GoldProduce{}, GoldCap{}, GoldProtect{};
  uint32_t BarrackNum{};
};

// Bonuses are fractions: 0.1 is 10 %.
struct BarrackInfo {
  uint32_t Level{};
  float TrainAcc{};
};

struct MechPlantInfo {
  uint32_t Level{};
  float TrainAcc{};
};

struct CityWallInfo {
  uint32_t Level{};
  float DefenseEnhance{};
};

struct UniversityInfo {
  uint32_t Level{};
  float ResearchAcc{};
};

struct WorkShopInfo {
  uint32_t Level{};
  float Acc{};
};

struct WareHouseInfo {
  uint32_t Level{}, Storage{}, Protect{};
};

struct MarketInfo {
  uint32_t Level{}, CaravanNum{}, Capacity{};
  float SpeedUp{};
  uint32_t AllianceTradeNum{}, AllianceTradeCapacity{};
};

struct MarketConfig {
  uint32_t TransportTime{}, SysCancelTime{};
  float MinBenefit{}, MaxBeneift{};
};

struct GoldMarketLevel {
  uint32_t LordLevel{};
  int32_t GoldSellMax{};
};

struct CityResInfo {
  uint32_t Type{}, Level{}, Production{}, Capacity{};
};

struct BuildQueue {
  uint32_t Index{}, DiamondPrice{};
};

struct ChangeResPrice {
  uint32_t Level{}, Diamond{};
};

struct BuildingNum {
  uint32_t LordLevel{};
  int32_t GoldNum{}, HouseNum{}, CampNum{};
};

// A speed-up costs UnitCost diamonds for each UnitTime seconds or part thereof.
struct AccelerateInfo {
  float UnitTime{};
  int32_t UnitCost{};
};

namespace PelmCmn {

const BuildingInfo& GetBuildingInfoFromMb(int32_t ID, int32_t Level,
                                          const Tables& tables = CommonMB::tables);
const BuildingDesc& GetBuildingDescFromMb(int32_t ID, const Tables& tables = CommonMB::tables);
const CastleInfo& GetCastleInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const BarrackInfo& GetBarrackInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const MechPlantInfo& GetMechPlantInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const UniversityInfo& GetUniversityInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const WorkShopInfo& GetWorkshopInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const WareHouseInfo& GetWareHouseInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const MarketInfo& GetMarketInfo(uint32_t level, const Tables& tables = CommonMB::tables);
uint32_t GetBuildingQueuePrice(uint32_t index, const Tables& tables = CommonMB::tables);
uint32_t GetChangeResPrice(uint32_t level, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
