#include "city/city_view_feature.h"

#include "city/building_manager.h"
#include "city/city_building.h"
#include "city/farm_city.h"
#include "city/keep_out.h"
#include "city/main_city.h"
#include "city/res_building.h"
#include "city/running_work.h"
#include "config/city_tables.h"
#include "config/tables.h"
#include "engine/register.h"

// Buildings in the list of what is under way, with the level that they will have.
static void AddBuildings(std::vector<RunningWork::Work>& work) {
  for (const auto& [id, event] : BuildingManager::BuildingTeMap) {
    const auto& building = PelmCmn::GetBuildingInfoFromMb(static_cast<int32_t>(event.nExcelID5), 1);
    work.push_back({.icon = "i_build",
                    .name = building.Name + " " + std::to_string(event.nLevel6 + 1),
                    .end = event.nLeftTime2,
                    .total = event.nTotalTime3});
  }
}

void AddCityViewFeature() {
  using engine::Register;
  Register<MainCity>("MainCity");
  Register<FarmCity>("FarmCity");
  Register<KeepOut>("KeepOut");
  Register<RunningWork>("RunningWork");
  Register<CityBuilding>("CityBuilding");
  Register<ResBuilding>("ResBuilding");

  RunningWork::sources.emplace_back(AddBuildings);
}
