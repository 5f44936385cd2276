// The work under way, and the build queues that it occupies.
#include "city/building_manager.h"
#include "config/tables/city_tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

using CommonData::player_online_info;

void BuildingManager::ProcessBuidTeList(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_BUILDING_TE_LIST_T, BuildingTEUnit>(body);
  if (head.nRst1 != 0) return;
  BuildingTeMap.clear();
  for (const BuildingTEUnit& row : rows) {
    StoreEvent(row);
    CountDown(row.nEventID1);
  }
  ShowBuildingQueue();
}

void BuildingManager::StoreEvent(const BuildingTEUnit& event) {
  BuildingTeMap[event.nEventID1] = {event, EndAfter(event.nLeftTime2)};
}

void BuildingManager::CountDown(uint64_t event_id) {
  const auto& event = BuildingTeMap[event_id];
  auto* const building = FindBuilding(event.nExcelID5, event.nAutoID4);
  if (!building) return;
  const int64_t left = event.end - engine::UnixNow();
  building->InitialTimeTe({.ExcelID = event.nExcelID5,
                           .EventID = event.nEventID1,
                           .AutoID = event.nAutoID4,
                           .BuildState = event.nType7,
                           .TotalTime = event.nTotalTime3,
                           .LeftTime = static_cast<uint32_t>(std::max<int64_t>(0, left))});
}

void BuildingManager::ProcessAcceRst(uint64_t event_id, uint32_t acc_time) {
  const auto found = BuildingTeMap.find(event_id);
  if (found == BuildingTeMap.end()) return;
  auto& event = found->second;
  event.end -= acc_time;
  CountDown(event_id);
}

void BuildingManager::ShowBuildingQueue() {
  BuildQueue_label->SetText(std::to_string(BuildingTeMap.size()) + "/" +
                            std::to_string(player_online_info.TotalBuildNum));
}

void BuildingManager::BuyBuildQueue() {
  const uint32_t bought = player_online_info.AddBuildNum;
  const int32_t vip = PelmCmn::GetNextVipAddBuildQueue(static_cast<int32_t>(bought));
  if (static_cast<int32_t>(player_online_info.Vip) < vip) {
    return PelmCmn::ShowLackVipWin(PelmCmn::FormatTip(MB_TEXT::BUY_BUILDQUEUE_VIP_LEVEL, vip));
  }
  const uint32_t price = PelmCmn::GetBuildingQueuePrice(bought + 1);
  if (price == 0) return WarnWithTip(MB_TEXT::BUILDING_QUEUE_MAX);
  PopConfirmWin::instance().AskToPay(PelmCmn::FormatTip(MB_TEXT::SURE_BUY_BUILD_QUEUE, price),
                                     price,
                                     [] { BuildingManager::instance().SureBuyBuildQueue(); });
}

void BuildingManager::SureBuyBuildQueue() { Request(CTS_GAMECMD_BUY_BUILD_QUEUE_T{}); }

void BuildingManager::BuyBuildQueueRst(Body body) {
  using Reply = STC_GAMECMD_BUY_BUILD_QUEUE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == 0) {
    player_online_info.AddBuildNum += reply.nBuildQueue2 - player_online_info.TotalBuildNum;
    player_online_info.TotalBuildNum = reply.nBuildQueue2;
    PlayerInfoManager::instance().SubDiamonds(reply.nDiamond3);
    PelmCmn::ShowPromptWindow(
        false, PelmCmn::FormatTip(MB_TEXT::BUY_BUILDINGQUEUE_OK, reply.nBuildQueue2));
  } else if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) {
    PelmCmn::ShowRechargePromptWindow();
  } else if (reply.nRst1 == Reply::CANNOT_BUY) {
    const int32_t vip =
        PelmCmn::GetNextVipBuyBuildQueue(static_cast<int32_t>(player_online_info.Vip));
    PelmCmn::ShowLackVipWin(PelmCmn::FormatTip(MB_TEXT::BUY_BUILDQUEUE_VIP_LEVEL, vip));
  }
  ShowBuildingQueue();
}
