#include "city/building_manager.h"

#include "config/find.h"
#include "config/tables/city_tables.h"
#include "config/tables/tables.h"
#include "net/codec.h"
#include "net/request.h"

namespace {

uint32_t FirstSlot(uint32_t building_type) {
  return PelmCmn::GetBuildingInfoFromMb(static_cast<int32_t>(building_type), 1).BeginID;
}

// Collects the plots "Mint0", "Mint1" ... from the scene.
std::map<uint32_t, Ref<ResBuilding>> Plots(Object& scene, const std::string& name, uint32_t count,
                                           uint32_t building_type) {
  std::map<uint32_t, Ref<ResBuilding>> plots;
  if (!CommonMB::tables.BuildingInfo_Map.contains(static_cast<int32_t>(building_type)))
    return plots;
  for (uint32_t i = 0; i < count; ++i) {
    Object* const object = scene.FindChild(name + std::to_string(i));
    ResBuilding* const plot = object ? object->Get<ResBuilding>() : nullptr;
    if (!plot) continue;
    plot->InitialData();
    plot->state = {.ExcelID = building_type,
                   .AutoID = FirstSlot(building_type) + i,
                   .BuildState = BuildState::EMPTY};
    plots[plot->state.AutoID] = plot;
  }
  return plots;
}

// Unlocks the first `count` plots. The castle's level decides how many.
void OpenPlots(const std::map<uint32_t, Ref<ResBuilding>>& plots, uint32_t count,
               uint32_t building_type) {
  const uint32_t first = FirstSlot(building_type);
  for (const auto& [slot, plot] : plots) {
    if (plot && slot - first < count) plot->InitialTile(building_type);
  }
}

}  // namespace

void BuildingManager::Created() {
  BindFields(engine::Root());
  Mint_Map = Plots(*MintObj, "Mint", MintNum, BuildingSort::MINT);
  Res_Map = Plots(*ResObj, "Tile", ResNum, BuildingSort::SteelFactory);
}

void BuildingManager::Start() {
  GetBuildingList();
  GetBuildingTEList();
  GetWorldTime();
  ManageFreeGemBtn();
}

void BuildingManager::GetBuildingList() { Send(CTS_GAMECMD_GET_BUILDING_LIST_T{}); }
void BuildingManager::GetBuildingTEList() { Send(CTS_GAMECMD_GET_BUILDING_TE_LIST_T{}); }
void BuildingManager::GetWorldTime() { Send(CTS_GAMECMD_GET_SERVER_TIME_T{}); }

void BuildingManager::InitialBuildingState() {
  for (auto* plots : {&Mint_Map, &Res_Map}) {
    for (const auto& [slot, plot] : *plots) {
      if (plot) plot->state.BuildState = BuildState::EMPTY;
    }
  }
  for (auto* building : {&CastleObj, &UniversityObj, &WareHouseObj, &BarrackObj1, &BarrackObj2,
                         &MechPlant, &WorkShopObj, &MarketObj}) {
    (*building)->state.BuildState = BuildState::IDLE;
  }
}

PlotBuilding* BuildingManager::FindBuilding(uint32_t building_type, uint32_t auto_id) {
  switch (building_type) {
    case BuildingSort::CASTLE:
      return CastleObj.get();
    case BuildingSort::UNIVERSITY:
      return UniversityObj.get();
    case BuildingSort::WAREHOUSE:
      return WareHouseObj.get();
    case BuildingSort::BARRACK:
      if (auto_id == BarrackSlot::FIRST) return BarrackObj1.get();
      return auto_id == BarrackSlot::SECOND ? BarrackObj2.get() : nullptr;
    case BuildingSort::WORKSHOP:
      return WorkShopObj.get();
    case BuildingSort::MARKET:
      return MarketObj.get();
    case BuildingSort::MECHPLANT:
      return MechPlant.get();
    case BuildingSort::SteelFactory:
    case BuildingSort::OilRefinery:
    case BuildingSort::SiliconRefinery:
      return Find(Res_Map, auto_id).get();
    case BuildingSort::MINT:
      return Find(Mint_Map, auto_id).get();
  }
  return nullptr;
}

void BuildingManager::ProcessBuidingList(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_BUILDING_LIST_T, BuildingUnit>(body);
  if (head.nRst1 != 0) return;
  for (const BuildingUnit& row : rows) {
    if (auto* building = FindBuilding(row.nExcelID2, row.nAutoID1)) building->InitialBuilding(row);
    if (row.nExcelID2 == BuildingSort::CASTLE) InitialResTile(row.nLevel3);
  }
}

void BuildingManager::InitialResTile(uint32_t castle_level) {
  const CastleInfo& castle = PelmCmn::GetCastleInfo(castle_level);
  OpenPlots(Mint_Map, castle.MintNum, BuildingSort::MINT);
  OpenPlots(Res_Map, castle.ResNum, BuildingSort::SteelFactory);
}
