#include "city/city_feature.h"

#include "city/building_manager.h"
#include "city/speed_up/accelerate_manager.h"
#include "city/speed_up/accelerate_win.h"
#include "city/speed_up/pop_accelate_pin.h"
#include "city/view/drawer.h"
#include "city/view/farm_city.h"
#include "city/view/hub.h"
#include "city/view/keep_out.h"
#include "city/view/main_city.h"
#include "city/view/running_work.h"
#include "city/windows/build_win.h"
#include "city/windows/building_status_item.h"
#include "city/windows/castle_info_win.h"
#include "city/windows/change_res_building_win.h"
#include "city/windows/lack_build_queue_win.h"
#include "city/windows/res_building_info_win.h"
#include "city/windows/smp_build_info_win.h"
#include "config/find.h"
#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/scene/scene_hooks.h"

// Adds buildings to the list of running work, with the level that they will reach.
static void AddBuildings(std::vector<RunningWork::Work>& work) {
  for (const auto& [id, event] : BuildingManager::BuildingTeMap) {
    const auto& building = PelmCmn::GetBuildingDescFromMb(static_cast<int32_t>(event.nExcelID5));
    work.push_back({.icon = "i_build",
                    .name = building.Name + " " + std::to_string(event.nLevel6 + 1),
                    .end = event.end,
                    .total = event.nTotalTime3,
                    .open = [type = event.nExcelID5, slot = event.nAutoID4] {
                      auto* plot = BuildingManager::instance().FindBuilding(type, slot);
                      if (plot) OpenBuildingWindow(plot->state);
                    }});
  }
}

void AddCityFeature() {
  using engine::Register;
  Register<BuildingManager>("BuildingManager");
  Register<MainCity>("MainCity");
  Register<FarmCity>("FarmCity");
  Register<Hub>("Hub");
  Register<Drawer>("Drawer");
  Register<Beside>("Beside");
  Register<KeepOut>("KeepOut");
  Register<RunningWork>("RunningWork");
  Register<CityBuilding>("CityBuilding");
  Register<ResBuilding>("ResBuilding");
  Register<BuildingCost>("BuildingCost");
  Register<BuildingInfoPanel>("BuildingInfoPanel");
  Register<WareHouseInfoWin>("WareHouseInfoWin");
  Register<CastleInfoWin>("CastleInfoWin");
  Register<ResBuildingInfoWin>("ResBuildingInfoWin");
  Register<ChangeResBuildingWin>("ChangeResBuildingWin");
  Register<BuildWin>("BuildWin");
  Register<BuildingItem>("BuildingItem");
  Register<SmpBuildInfoWin>("SmpBuildInfoWin");
  Register<LackBuildQueueWin>("LackBuildQueueWin");
  Register<BuildingStatusItem>("BuildingStatusItem");
  Register<AccelerateWin>("AccelerateWin");
  Register<AccItem>("AccItem");
  Register<PopAccelatePin>("PopAccelatePin");

  OnReply<&BuildingManager::ProcessBuidingList>(GAMECMD_GET_BUILDING_LIST);
  OnReply<&BuildingManager::ProcessBuidTeList>(GAMECMD_GET_BUILDING_TE_LIST);
  OnReply<&BuildingManager::BeginWorldTimeCutDown>(GAMECMD_GET_SERVER_TIME);
  OnReply<&BuildingManager::ReqBuidRst>(GAMECMD_BUILD_BUILDING);
  OnReply<&BuildingManager::ProcessBuidFinish>(GAMECMD_BUILDING_TE);
  OnReply<&BuildingManager::ReqInstantBuildRst>(GAMECMD_DIRECT_BUILD_BUILDING);
  OnReply<&BuildingManager::CancelBuildRst>(GAMECMD_CANCEL_BUILD_BUILDING);
  OnReply<&BuildingManager::DestroyBuildingRst>(GAMECMD_DESTROY_BUILDING);
  OnReply<&BuildingManager::BuyBuildQueueRst>(GAMECMD_BUY_BUILD_QUEUE);
  OnReply<&BuildingManager::ChangeResBuildingTypeRst>(GAMECMD_TRANSFER_RESOURCE_BUILDING);
  OnReply<&AccelerateManager::InstantAccRst>(GAMECMD_ACCELERATE);
  OnReply<&AccelerateManager::AccUseItemRst>(GAMECMD_USE_ITEM_ACCELERATE);
  AwaitAtStart({GAMECMD_GET_BUILDING_LIST, GAMECMD_GET_BUILDING_TE_LIST});

  AccelerateManager::instance().owners[te_type_building] = {
      .sped_up =
          [](uint64_t event, uint32_t seconds) {
            BuildingManager::instance().ProcessAcceRst(event, seconds);
          },
      .end = [](uint64_t event) { return Find(BuildingManager::BuildingTeMap, event).end; }};
  RunningWork::sources.emplace_back(AddBuildings);

  scene_hooks.CityShown = [] { BuildingManager::instance().CheckHalfTime(); };
  scene_hooks.FarmShown = [] {
    NewbieQuestManager::HideUIPromptArrow();
    NewbieQuestManager::GuideLocateFarm();
    FarmCity::locate_farm = false;  // the guide has pointed there by now
  };
}
