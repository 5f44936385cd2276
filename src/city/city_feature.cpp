#include "city/city_feature.h"

#include "city/accelerate_manager.h"
#include "city/accelerate_win.h"
#include "city/build_win.h"
#include "city/building_manager.h"
#include "city/building_status_item.h"
#include "city/castle_info_win.h"
#include "city/change_res_building_win.h"
#include "city/lack_build_queue_win.h"
#include "city/pop_accelate_pin.h"
#include "city/res_building_info_win.h"
#include "city/smp_build_info_win.h"
#include "engine/register.h"
#include "net/game_logic.h"
#include "net/logic_deal.h"
#include "quests/newbie_quest_manager.h"
#include "shell/scene_hooks.h"
#include "shell/window.h"

void AddCityFeature() {
  using engine::Register;
  Register<BuildingManager>("BuildingManager");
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

  LogicDeal::OnReLogin("BuildingManager::InitialBuildingState",
                       [] { BuildingManager::instance().InitialBuildingState(); });
  AccelerateManager::instance().owners[te_type_building].sped_up = [](uint64_t event, uint32_t s) {
    BuildingManager::instance().ProcessAcceRst(event, s);
  };

  scene_hooks.CityShown = [] { BuildingManager::instance().CheckHalfTime(); };
  scene_hooks.FarmShown = [] {
    NewbieQuestManager::HideUIPromptArrow();
    NewbieQuestManager::GuideLocateFarm();
    PelmCmn::SendMessage("FarmMap", "FarmShown");  // the guide has pointed there by now
  };
}
