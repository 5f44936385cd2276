#include "army/mech_manager.h"

#include "army/mech_plant_win.h"
#include "army/soldier_manager.h"
#include "army/upgrade_win.h"
#include "city/building_manager.h"
#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "net/codec.h"
#include "net/request.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"
#include "shell/windows/window.h"

namespace {

// For the replies to both kinds of orders. Returns false if the order was refused.
bool MechOrderAccepted(int32_t result) {
  if (result == STC_GAMECMD_HATCH_ARMY_T::RST_QUEUE_FULL) {
    PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::TRAIN_QUEUE_IS_FULL));
  }
  return result == 0;
}

}  // namespace

// ---- the list

void MechManager::GetTrainMechTE() { Send(CTS_GAMECMD_GET_HATCH_ARMY_QUEUE_T{}); }

void MechManager::GetTrainMechTERst(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T, TEHatchArmyUnit>(body);
  if (head.nRst1 != 0) return;

  TrainList.clear();
  for (const TEHatchArmyUnit& row : rows) Run(row);
  CheckProduceMechPrompt();
}

void MechManager::Run(const TEHatchArmyUnit& order) {
  TrainList.push_back({order, EndAfter(order.nLeftTime5)});
}

void MechManager::DeleteFromTrainList(uint64_t event_id) {
  const auto order = std::ranges::find(TrainList, event_id, &TEHatchArmyUnit::nEventID1);
  if (order != TrainList.end()) TrainList.erase(order);
}

void MechManager::CheckProduceMechPrompt() {
  const auto first = TrainList.empty() ? Running<TEHatchArmyUnit>{} : TrainList.front();
  BuildingManager::instance().MechPlant->ShowProduceMechIcon(first.nExcelID2, first.nLevel3,
                                                             !TrainList.empty());
}

void MechManager::AccTrainRst(uint64_t event_id, uint32_t time) {
  const auto order = std::ranges::find(TrainList, event_id, &TEHatchArmyUnit::nEventID1);
  if (order != TrainList.end()) order->end -= time;
}

// ---- orders. Their replies list the items spent; the server reports the resources separately.

void MechManager::TrainMech(uint32_t mech_type, uint32_t level, uint32_t num) {
  Request(CTS_GAMECMD_HATCH_ARMY_T{.nExcelID3 = mech_type, .nLevel4 = level, .nNum5 = num});
}

void MechManager::TrainMechRst(Body body) {
  const auto reply = DataConvert::Take<STC_GAMECMD_HATCH_ARMY_T>(body);
  if (!MechOrderAccepted(reply.nRst1)) return;
  const auto items = DataConvert::TakeRows<ItemUnit>(body, std::max(reply.nCostItemUnitNum7, 0));
  if (reply.nEventID5 != 0) {
    Run({.nEventID1 = reply.nEventID5,
         .nExcelID2 = reply.nExcelID2,
         .nLevel3 = reply.nLevel3,
         .nNum4 = reply.nNum4,
         .nLeftTime5 = reply.nTime6,
         .nTotalTime6 = reply.nTime6});
  }
  ItemsManager::instance().SubItemArray(items);
  if (auto* window = engine::FindFirst<MechPlantWin>()) window->ShowTrainingPanel();
  CheckProduceMechPrompt();
}

void MechManager::UpgradeMech(uint32_t mech_type, uint32_t to_level, uint32_t num) {
  Request(CTS_GAMECMD_HATCH_ARMY_UPGRADE_T{
      .nExcelID3 = mech_type, .nToLevel4 = to_level, .nNum5 = num});
}

void MechManager::UpgradeMechRst(Body body) {
  const auto [reply, items] =
      DataConvert::DecodeRows<STC_GAMECMD_HATCH_ARMY_UPGRADE_T, ItemUnit>(body);
  if (!MechOrderAccepted(reply.nRst1)) return;
  if (reply.nEventID6 != 0) {
    Run({.nEventID1 = reply.nEventID6,
         .nExcelID2 = reply.nExcelID2,
         .nLevel3 = reply.nToLevel3,
         .nNum4 = reply.nNum5,
         .nLeftTime5 = reply.nTime7,
         .nTotalTime6 = reply.nTime7});
  }
  SoldierManager::instance().SubSoldier(reply.nExcelID2, reply.nFromLevel4, reply.nNum5);
  ItemsManager::instance().SubItemArray(items);
  Dismiss<UpgradeMechWin>();
  if (auto* window = engine::FindFirst<MechPlantWin>()) window->ShowTrainingPanel();
  CheckProduceMechPrompt();
}

void MechManager::CancelTrainMech(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_HATCH_ARMY_T{.nEventID3 = event_id});
}

void MechManager::CancelTrainMechRst(Body body) {
  using Reply = STC_GAMECMD_CANCEL_TE_HATCH_ARMY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 != 0) return;
  DeleteFromTrainList(reply.nEventID2);
  if (reply.nType3 == Reply::upgrade) {
    SoldierManager::instance().AddSoldier(reply.nExcelID4, reply.nFromLevel5, reply.nNum6);
  }
  CheckProduceMechPrompt();
}

void MechManager::FinishTrainMech(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_TE_HATCH_ARMY_T>(body);
  DeleteFromTrainList(push.nEventID1);
  SoldierManager::instance().AddSoldier(push.nExcelID2, push.nLevel3, push.nNum4);
  const SoldierDescInfo& machine = PelmCmn::GetSoldierDescFromMb(push.nExcelID2, push.nLevel3);
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::TRAIN_SOLDIER_OK, machine.Name));
  CheckProduceMechPrompt();
  SoldierManager::instance().UploadArmyShadow();
}
