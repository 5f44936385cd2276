#include "config/load/loader.h"

std::vector<Loader> CityLoaders() {
  return std::vector<Loader>{
      Map("building", &Tables::BuildingInfo_Map, &BuildingInfo::ID, &BuildingInfo::Level,
          {{0, &BuildingInfo::ID},
           {1, &BuildingInfo::Name},
           {2, &BuildingInfo::Level},
           {3, &BuildingInfo::BuildTime},
           {4, &BuildingInfo::Iron},
           {5, &BuildingInfo::Oil},
           {6, &BuildingInfo::Silicon},
           {7, &BuildingInfo::BeginID},
           {8, &BuildingInfo::EndID},
           {10, &BuildingInfo::DiamondPrice},
           {11, &BuildingInfo::DevelopPoint}}),
      Map("building_desc", &Tables::BuildingDesc_Map, &BuildingDesc::ID,
          {{0, &BuildingDesc::ID},
           {1, &BuildingDesc::Name},
           {2, &BuildingDesc::Desc},
           {3, &BuildingDesc::NextLevelDesc}}),
      Map("castle", &Tables::CastleInfo_Map, &CastleInfo::Level,
          {{0, &CastleInfo::Level, kRequired},
           {1, &CastleInfo::ResNum, kRequired},
           {2, &CastleInfo::MintNum, kRequired},
           {3, &CastleInfo::IronProduce, kRequired},
           {4, &CastleInfo::IronCap, kRequired},
           {5, &CastleInfo::IronProtect, kRequired},
           {6, &CastleInfo::OilProduce, kRequired},
           {7, &CastleInfo::OilCap, kRequired},
           {8, &CastleInfo::OilProtect, kRequired},
           {9, &CastleInfo::SiliconProduce, kRequired},
           {10, &CastleInfo::SiliconCap, kRequired},
           {11, &CastleInfo::SiliconProtect, kRequired},
           {12, &CastleInfo::GoldProduce, kRequired},
           {13, &CastleInfo::GoldCap, kRequired},
           {14, &CastleInfo::GoldProtect, kRequired},
           {15, &CastleInfo::BarrackNum, kRequired}}),
      Map("barrack", &Tables::BarrackInfo_Map, &BarrackInfo::Level,
          {{0, &BarrackInfo::Level}, {1, &BarrackInfo::TrainAcc}}),
      Map("hatchery", &Tables::MechPlantInfo_Map, &MechPlantInfo::Level,
          {{0, &MechPlantInfo::Level}, {1, &MechPlantInfo::TrainAcc}}),
      Map("wall", &Tables::CityWallInfo_Map, &CityWallInfo::Level,
          {{0, &CityWallInfo::Level}, {1, &CityWallInfo::DefenseEnhance}}),
      Map("storage", &Tables::WareHouseInfo_Map, &WareHouseInfo::Level,
          {{0, &WareHouseInfo::Level}, {1, &WareHouseInfo::Storage}, {2, &WareHouseInfo::Protect}}),
      Map("university", &Tables::UniversityInfo_Map, &UniversityInfo::Level,
          {{0, &UniversityInfo::Level}, {1, &UniversityInfo::ResearchAcc}}),
      Map("workshop", &Tables::WorkShopInfo_Map, &WorkShopInfo::Level,
          {{0, &WorkShopInfo::Level}, {1, &WorkShopInfo::Acc}}),
      Single("market_resource", &Tables::MarketConfig_Cfg,
             {{0, &MarketConfig::TransportTime},
              {2, &MarketConfig::SysCancelTime},
              {3, &MarketConfig::MinBenefit},
              {4, &MarketConfig::MaxBeneift}},
             NoRow::kKeepsOld),
      Map("market", &Tables::MarketInfo_Map, &MarketInfo::Level,
          {{0, &MarketInfo::Level},
           {1, &MarketInfo::CaravanNum},
           {2, &MarketInfo::Capacity},
           {3, &MarketInfo::SpeedUp},
           {4, &MarketInfo::AllianceTradeNum},
           {5, &MarketInfo::AllianceTradeCapacity}}),
      Map("res_building", &Tables::CityResInfo_Map, &CityResInfo::Type, &CityResInfo::Level,
          {{0, &CityResInfo::Type},
           {1, &CityResInfo::Level},
           {2, &CityResInfo::Production, kRequired},
           {3, &CityResInfo::Capacity, kRequired}}),
      Map("build_queue", &Tables::BuildQueue_Map, &BuildQueue::Index,
          {{0, &BuildQueue::Index}, {1, &BuildQueue::DiamondPrice}}),
      Map("res_building_transfer", &Tables::ChangeResPrice_Map, &ChangeResPrice::Level,
          {{0, &ChangeResPrice::Level}, {1, &ChangeResPrice::Diamond}}),
      Values("city_occupy", {{1, &Tables::SiegeDebuff}}),
      Single(
          "accelerate_cost", &Tables::Accelerate_Info,
          {{0, &AccelerateInfo::UnitTime, kRequired}, {1, &AccelerateInfo::UnitCost, kRequired}}),
      Pairs("accelerate_cost_discount", &Tables::Accelerate_Discount_Map, kRequired),

      // given; LoadOrder() leaves this table out, so the game never loads it
      Map("building_num_limit", &Tables::BuildingNum_Map, &BuildingNum::LordLevel,
          {{0, &BuildingNum::LordLevel, kRequired},
           {1, &BuildingNum::GoldNum, kRequired},
           {2, &BuildingNum::HouseNum, kRequired},
           {3, &BuildingNum::CampNum, kRequired}}),
  };
}

namespace PelmCmn {

const BuildingInfo& GetBuildingInfoFromMb(int32_t ID, int32_t Level, const Tables& tables) {
  return Find(Find(tables.BuildingInfo_Map, ID), Level);
}

const BuildingDesc& GetBuildingDescFromMb(int32_t ID, const Tables& tables) {
  return Find(tables.BuildingDesc_Map, ID);
}

const CastleInfo& GetCastleInfo(uint32_t level, const Tables& tables) {
  return Find(tables.CastleInfo_Map, level);
}

const BarrackInfo& GetBarrackInfo(uint32_t level, const Tables& tables) {
  return Find(tables.BarrackInfo_Map, level);
}

const MechPlantInfo& GetMechPlantInfo(uint32_t level, const Tables& tables) {
  return Find(tables.MechPlantInfo_Map, level);
}

const UniversityInfo& GetUniversityInfo(uint32_t level, const Tables& tables) {
  return Find(tables.UniversityInfo_Map, level);
}

const WorkShopInfo& GetWorkshopInfo(uint32_t level, const Tables& tables) {
  return Find(tables.WorkShopInfo_Map, level);
}

const WareHouseInfo& GetWareHouseInfo(uint32_t level, const Tables& tables) {
  return Find(tables.WareHouseInfo_Map, level);
}

const MarketInfo& GetMarketInfo(uint32_t level, const Tables& tables) {
  return Find(tables.MarketInfo_Map, level);
}

uint32_t GetBuildingQueuePrice(uint32_t index, const Tables& tables) {
  return Find(tables.BuildQueue_Map, index).DiamondPrice;
}

uint32_t GetChangeResPrice(uint32_t level, const Tables& tables) {
  return Find(tables.ChangeResPrice_Map, level).Diamond;
}

}  // namespace PelmCmn
