#include "army/army_feature.h"

#include "army/army_detail_info_win.h"
#include "army/barrack_win.h"
#include "army/city_troop_item.h"
#include "army/mech_manager.h"
#include "army/mech_plant_win.h"
#include "army/soldier_manager.h"
#include "army/training_item.h"
#include "army/upgrade_win.h"
#include "city/building_manager.h"
#include "city/speed_up/accelerate_manager.h"
#include "city/view/running_work.h"
#include "config/find.h"
#include "config/tables/army_tables.h"
#include "engine/scene/register.h"
#include "net/game_logic.h"

static int64_t EndOf(const auto& orders, uint64_t event) {
  return FindFirst(orders, [=](const auto& order) { return order.nEventID1 == event; }).end;
}

static void AddOrders(std::vector<RunningWork::Work>& work) {
  const auto add = [&](uint32_t type, uint32_t level, int64_t end, uint32_t total,
                       std::function<void()> open) {
    const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(type, level);
    work.push_back({.icon = "i_soldiers",
                    .name = soldier.Name,
                    .end = end,
                    .total = total,
                    .open = std::move(open)});
  };
  for (const auto& order : SoldierManager::instance().TrainList) {
    add(order.nExcelID5, order.nLevel6, order.end, order.nTotalTime4, [slot = order.nAutoID8] {
      BuildingManager::instance().OpenBarrackWin(slot);
      if (auto* window = engine::FindFirst<BarrackWin>()) window->ShowTrainingPanel();
    });
  }
  for (const auto& order : MechManager::instance().TrainList) {
    add(order.nExcelID2, order.nLevel3, order.end, order.nTotalTime6, [] {
      BuildingManager::instance().MechPlant->OpenBuildingInfoWin();
      if (auto* window = engine::FindFirst<MechPlantWin>()) window->ShowTrainingPanel();
    });
  }
}

void AddArmyFeature() {
  using engine::Register;
  Register<SoldierManager>("SoldierManager");
  Register<BarrackWin>("BarrackWin");
  Register<BuildBarrackWin>("BuildBarrackWin");
  Register<MechPlantWin>("MechPlantWin");
  Register<SoldierClass>("SoldierClass");
  Register<TrainingItem>("TrainingItem");
  Register<TroopIcon>("TroopIcon");
  Register<TroopCard>("TroopCard");
  Register<ArmyDetailInfoWin>("ArmyDetailInfoWin");
  Register<CityTroopItem>("CityTroopItem");
  Register<TroopOrder>("TroopOrder");
  Register<SoldierOrder>("SoldierOrder");
  Register<TrainSoldierPanel>("TrainSoldierPanel");
  Register<TrainMechPanel>("TrainMechPanel");
  Register<UpgradeSoldierWin>("UpgradeSoldierWin");
  Register<UpgradeMechWin>("UpgradeMechWin");

  OnReply<&SoldierManager::GetSoldierInfoRst>(GAMECMD_GET_ARMY);
  OnReply<&SoldierManager::TreatSoldierRst>(GAMECMD_HEAL_ARMY);
  OnReply<&SoldierManager::UploadArmyShadowRst>(GAMECMD_UPLOAD_SHADOW);
  OnReply<&SoldierManager::GetTrainSoldierTERst>(GAMECMD_GET_TRAIN_ARMY_TE);
  OnReply<&SoldierManager::TrainSoldierRst>(GAMECMD_CONSCRIPT_ARMY);
  OnReply<&SoldierManager::UpgradeSoldierRst>(GAMECMD_UPGRADE_ARMY);
  OnReply<&SoldierManager::InstantTrainSoldierRst>(GAMECMD_DIRECT_CONSCRIPT_ARMY);
  OnReply<&SoldierManager::InstantUpgradeSoldierRst>(GAMECMD_DIRECT_UPGRADE_ARMY);
  OnReply<&SoldierManager::FinishTrainSoldier>(GAMECMD_TRAIN_ARMY_TE);
  OnReply<&SoldierManager::CancelTrainSoldierRst>(GAMECMD_CANCEL_TE_TRAIN_ARMY);
  OnReply<&SoldierManager::CancelWaitTrainSoldierRst>(GAMECMD_CANCEL_ARMY_WAIT_QUEUE);
  OnReply<&MechManager::GetTrainMechTERst>(GAMECMD_GET_HATCH_ARMY_QUEUE);
  OnReply<&MechManager::TrainMechRst>(GAMECMD_HATCH_ARMY);
  OnReply<&MechManager::UpgradeMechRst>(GAMECMD_HATCH_ARMY_UPGRADE);
  OnReply<&MechManager::CancelTrainMechRst>(GAMECMD_CANCEL_TE_HATCH_ARMY);
  OnReply<&MechManager::FinishTrainMech>(GAMECMD_TE_HATCH_ARMY);
  AwaitAtStart({GAMECMD_GET_ARMY, GAMECMD_GET_TRAIN_ARMY_TE});

  RunningWork::sources.emplace_back(AddOrders);
  auto& owners = AccelerateManager::instance().owners;
  owners[te_type_train_army] = {
      .sped_up = [](uint64_t event,
                    uint32_t seconds) { SoldierManager::instance().AccTrainRst(event, seconds); },
      .end = [](uint64_t event) { return EndOf(SoldierManager::instance().TrainList, event); }};
  owners[te_type_mech] = {
      .sped_up = [](uint64_t event,
                    uint32_t seconds) { MechManager::instance().AccTrainRst(event, seconds); },
      .end = [](uint64_t event) { return EndOf(MechManager::instance().TrainList, event); }};
}
