// The server's clock, and the totals of the whole city: production, capacity and buildings.
#include "city/building_cost.h"
#include "city/building_manager.h"
#include "config/tables/city_tables.h"
#include "config/tables/server_tables.h"
#include "engine/platform/clock.h"
#include "net/codec.h"
#include "player/player_record.h"
#include "shell/format/shown_time.h"

namespace {

// What the castle itself adds to a resource, which is identified by the building that makes it.
struct Share {
  uint32_t building_type;
  uint32_t CastleInfo::*made;  // per minute
  uint32_t CastleInfo::*room;
};
constexpr Share kShares[] = {
    {BuildingSort::SteelFactory, &CastleInfo::IronProduce, &CastleInfo::IronCap},
    {BuildingSort::OilRefinery, &CastleInfo::OilProduce, &CastleInfo::OilCap},
    {BuildingSort::SiliconRefinery, &CastleInfo::SiliconProduce, &CastleInfo::SiliconCap},
    {BuildingSort::MINT, &CastleInfo::GoldProduce, &CastleInfo::GoldCap},
};

uint32_t CastleShare(uint32_t CastleInfo::*Share::*part, uint32_t level, uint32_t type) {
  for (const Share& share : kShares) {
    if (share.building_type == type) return PelmCmn::GetCastleInfo(level).*(share.*part);
  }
  return 0;
}

}  // namespace

void BuildingManager::BeginWorldTimeCutDown(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_SERVER_TIME_T>(body);
  WorldTimeModify = engine::UnixNow() - reply.nTime1;
  DataConvert::TimeOffset = reply.nTimeIntervalLocalToGMT2;
  Stop("WorldTimeCutDown");
  WorldTime->object().Show();
  Run("WorldTimeCutDown", WorldTimeCutDown());
}

Routine BuildingManager::WorldTimeCutDown() {
  while (true) {
    const auto server_now = static_cast<uint32_t>(engine::UnixNow() - WorldTimeModify);
    WorldTime->SetText(DataConvert::WorldTimeIntStr(server_now));
    co_await Wait(2);
  }
}

uint32_t BuildingManager::SumOfPlots(uint32_t ResBuilding::*part, uint32_t type) {
  uint32_t sum = 0;
  for (const auto* plots : {&Res_Map, &Mint_Map}) {
    for (const auto& [slot, plot] : *plots) {
      if (plot && plot->state.ExcelID == type) sum += (*plot).*part;
    }
  }
  return sum;
}

uint32_t BuildingManager::CalResProduction(uint32_t type) {
  return SumOfPlots(&ResBuilding::production, type) +
         60 * CastleShare(&Share::made, CastleObj->state.Level, type);
}

uint32_t BuildingManager::CalResCapacity(uint32_t type) {
  return SumOfPlots(&ResBuilding::capacity, type) +
         CastleShare(&Share::room, CastleObj->state.Level, type) +
         PelmCmn::GetWareHouseInfo(WareHouseLevel).Storage;
}

std::vector<BuildingStateInfo> BuildingManager::GetAllBuildingState() {
  std::vector<BuildingStateInfo> all;
  for (const CityBuilding* building :
       {CastleObj.get(), BarrackObj1.get(), BarrackObj2.get(), WareHouseObj.get(),
        UniversityObj.get(), WorkShopObj.get(), MarketObj.get(), MechPlant.get()}) {
    const bool closed = building == MechPlant.get() &&
                        PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value == 0;
    if (building && !closed) all.push_back(building->state);
  }
  for (const auto* plots : {&Mint_Map, &Res_Map}) {
    for (const auto& [slot, plot] : *plots) {
      if (plot && plot->state.Level != 0) all.push_back(plot->state);
    }
  }
  return all;
}

int32_t BuildingManager::GetBuildingNum(uint32_t building_sort) {
  const auto& plots = building_sort == BuildingSort::MINT ? Mint_Map : Res_Map;
  return static_cast<int32_t>(std::count_if(plots.begin(), plots.end(), [=](const auto& each) {
    const ResBuilding* const plot = each.second.get();
    return plot && plot->state.ExcelID == building_sort && plot->state.Level != 0;
  }));
}

bool BuildingManager::CheckCanBuild(uint32_t excel_id, uint32_t level) {
  const BuildingInfo& next = NextLevel(excel_id, level);
  const bool is_castle = next.BeginID == 1;
  const auto& player = CommonData::player_online_info;
  return (is_castle || CastleLevel > level) && player.Iron >= next.Iron && player.Oil >= next.Oil &&
         player.Silicon >= next.Silicon;
}
