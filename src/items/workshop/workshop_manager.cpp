#include "items/workshop/workshop_manager.h"

#include "city/building_manager.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "items/items_manager.h"
#include "items/workshop/workshop_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "shell/parts/running.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

namespace {

WorkshopOrder RunningOrder(uint64_t event, uint32_t excel_id, uint32_t num, uint32_t left,
                           uint32_t total) {
  return {event, excel_id, num, EndAfter(left), total};
}

WorkshopOrder NewOrder(uint64_t event, uint32_t excel_id, uint32_t num, uint32_t seconds) {
  return RunningOrder(event, excel_id, num, seconds, seconds);
}

// Called after the player has changed one of the orders.
void ShowOrdersFromStart() {
  if (auto* window = engine::FindFirst<WorkshopWin>()) window->RefreshData();
}

}  // namespace

void WorkshopManager::Start() {
  EquipSortMap.clear();
  for (const auto& [id, recipe] : CommonMB::tables.EquipMakeInfo_Map) {
    EquipSortMap[recipe.Star].push_back(recipe);
  }
  Send(CTS_GAMECMD_GET_MAKE_ITEM_QUEUE_T{});
  Send(CTS_GAMECMD_GET_MAKE_EQUIPMENT_QUEUE_T{});
  Send(CTS_GAMECMD_GET_MAKE_DIAMOND_QUEUE_T{});
}

void WorkshopManager::OrderTaken(const std::vector<ItemUnit>& cost) {
  ItemsManager::instance().SubItemArray(cost);
  PlayerInfoManager::instance().RefreshPlayerDataUI();
  if (auto* window = engine::FindFirst<WorkshopWin>()) window->ShowMakingPanel();
  CheckMakeItemPrompt();
}

void WorkshopManager::OrderDone(const std::string& product) {
  CheckMakeItemPrompt();
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::MAKE_ITEM_OK, product));
}

void WorkshopManager::Shorten(WorkshopOrder& order, uint32_t seconds) {
  order.end = std::max<int64_t>(order.end - seconds, engine::UnixNow());
  ShowOrdersFromStart();
}

void WorkshopManager::CheckMakeItemPrompt() {
  CityBuilding& workshop = *BuildingManager::instance().WorkShopObj;
  if (MakingEquipsEvent.event != 0) return workshop.ShowMakeEquipIcon(MakingEquipsEvent.excel_id);
  if (MakingGemEvent.event != 0) return workshop.ShowMakeGemIcon();
  if (MakingPropsMap.empty()) return workshop.ShowMakeItemIcon(0, false);
  workshop.ShowMakeItemIcon(MakingPropsMap.begin()->second.excel_id, true);
}

// ---- items

void WorkshopManager::GetMakePropsEventRst(Body body) {
  const auto reply = DataConvert::Take<STC_GAMECMD_GET_MAKE_ITEM_QUEUE_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  // Clear the old data first, so that it is gone even if the rows turn out to be malformed.
  MakingPropsMap.clear();
  MakingWaitPropsMap.clear();
  CheckMakeItemPrompt();
  const auto running = DataConvert::TakeRows<TEMakeItemUnit>(body, reply.nTEUnitNum2);
  const auto waiting = DataConvert::TakeRows<MakeItemWaitQueueUnit>(body, reply.nWaitUnitNum3);
  if (!body.empty()) throw BadMessage("message holds more rows than it says");
  for (const auto [event, item, num, left, total] : running) {
    MakingPropsMap.emplace(event, RunningOrder(event, item, num, left, total));
  }
  for (const auto& order : waiting) MakingWaitPropsMap.emplace(order.nQueueID1, order);
  CheckMakeItemPrompt();
}

void WorkshopManager::ReqMakeProps(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_MAKE_ITEM_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void WorkshopManager::ReqMakePropsRst(Body body) {
  const auto [reply, cost] = DataConvert::DecodeRows<STC_GAMECMD_MAKE_ITEM_T, ItemUnit>(body);
  if (reply.nRst1 == reply.RST_WAIT_QUEUE_FULL) {
    return PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::MAKE_QUEUE_FULL));
  }
  if (reply.nRst1 != reply.RST_OK) return;
  if (reply.nEventID4 != 0) {
    MakingPropsMap.emplace(reply.nEventID4,
                           NewOrder(reply.nEventID4, reply.nExcelID2, reply.nNum3, reply.nTime6));
  } else {
    MakingWaitPropsMap.insert({reply.nQueueID5, {reply.nQueueID5, reply.nExcelID2, reply.nNum3}});
  }
  OrderTaken(cost);
}

// The server has begun a queued order in place of one that has ended.
void WorkshopManager::Promote(uint32_t queue_id, const WorkshopOrder& order) {
  if (queue_id == 0 || order.event == 0) return;
  MakingPropsMap.emplace(order.event, order);
  MakingWaitPropsMap.erase(queue_id);
}

void WorkshopManager::CancelMakeProps(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_MAKE_ITEM_T{.nEventID3 = event_id});
}

void WorkshopManager::CancelMakePropsRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_TE_MAKE_ITEM_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  MakingPropsMap.erase(reply.nEventID2);
  Promote(reply.nNewQueueID4,
          NewOrder(reply.nNewEventID3, reply.nNewExcelID6, reply.nNewNum7, reply.nNewTime5));
  ShowOrdersFromStart();
  CheckMakeItemPrompt();
}

void WorkshopManager::CancelWaitMakeProps(uint32_t queue_id) {
  Request(CTS_GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE_T{.nQueueID3 = queue_id});
}

void WorkshopManager::CancelWaitMakePropsRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  MakingWaitPropsMap.erase(reply.nQueueID2);
  ShowOrdersFromStart();
}

void WorkshopManager::FinishMakeProps(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_TE_MAKE_ITEM_T>(body);
  MakingPropsMap.erase(push.nEventID1);
  Promote(push.nNewQueueID4,
          NewOrder(push.nNewEventID7, push.nNewExcelID5, push.nNewNum6, push.nNewTime8));
  ItemsManager::instance().AddItem(push.nExcelID2, push.nNum3);
  OrderDone(PelmCmn::GetItemInfo(push.nExcelID2).Name);
}

// ---- equipment

void WorkshopManager::GetMakeEquipEventRst(Body body) {
  MakingEquipsEvent = {};
  if (DataConvert::Take<STC_GAMECMD_GET_MAKE_EQUIPMENT_QUEUE_T>(body).nRst1 != 0) return;
  const auto [event, kind, num, left, total] = DataConvert::Take<TEMakeEquipUnit>(body);
  MakingEquipsEvent = RunningOrder(event, kind, num, left, total);
  CheckMakeItemPrompt();
}

void WorkshopManager::ReqMakeEquip(uint32_t excel_id, uint32_t num) {
  Request(CTS_GAMECMD_MAKE_EQUIPMENT_T{.nExcelID3 = excel_id, .nNum4 = num});
}

void WorkshopManager::ReqMakeEquipRst(Body body) {
  const auto [reply, cost] = DataConvert::DecodeRows<STC_GAMECMD_MAKE_EQUIPMENT_T, ItemUnit>(body);
  if (reply.nRst1 != reply.RST_OK) {
    return ShowTip(reply.nRst1, {{reply.LINE_BUSY, MB_TEXT::EQUIP_ONLY_ONE_QUEUE}});
  }
  if (reply.nEventID4 != 0) {
    MakingEquipsEvent = NewOrder(reply.nEventID4, reply.nExcelID2, reply.nNum3, reply.nTime9);
  }
  OrderTaken(cost);
}

void WorkshopManager::CancelMakeEquip(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_MAKE_EQUIPMENT_T{.nEventID3 = event_id});
}

void WorkshopManager::CancelMakeEquipRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_TE_MAKE_EQUIPMENT_T>(body).nRst1 != 0) return;
  MakingEquipsEvent = {};
  ShowOrdersFromStart();
  CheckMakeItemPrompt();
}

void WorkshopManager::FinishMakeEquip(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_TE_MAKE_EQUIPMENT_T>(body);
  MakingEquipsEvent = {};
  OrderDone(PelmCmn::GetEquipDesc(push.nExcelID2).Name);
}

// ---- diamonds

void WorkshopManager::GetMakeGemEventRst(Body body) {
  MakingGemEvent = {};
  if (DataConvert::Take<STC_GAMECMD_GET_MAKE_DIAMOND_QUEUE_T>(body).nRst1 != 0) return;
  const auto [event, num, left, total] = DataConvert::Take<TEMakeDiamondUnit>(body);
  MakingGemEvent = RunningOrder(event, 0, num, left, total);
  CheckMakeItemPrompt();
}

void WorkshopManager::ReqMakeGem(uint32_t num) {
  Request(CTS_GAMECMD_MAKE_DIAMOND_T{.nNum3 = num});
}

void WorkshopManager::ReqMakeGemRst(Body body) {
  const auto [reply, cost] = DataConvert::DecodeRows<STC_GAMECMD_MAKE_DIAMOND_T, ItemUnit>(body);
  if (reply.nRst1 != reply.RST_OK) {
    return ShowTip(reply.nRst1, {{reply.LINE_BUSY, MB_TEXT::GEM_CRAFT_ONE_QUEUE}});
  }
  if (reply.nEventID3 != 0)
    MakingGemEvent = NewOrder(reply.nEventID3, 0, reply.nNum2, reply.nTime4);
  OrderTaken(cost);
}

void WorkshopManager::CancelMakeGem(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_MAKE_DIAMOND_T{.nEventID3 = event_id});
}

void WorkshopManager::CancelMakeGemRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_TE_MAKE_DIAMOND_T>(body).nRst1 != 0) return;
  MakingGemEvent = {};
  ShowOrdersFromStart();
  CheckMakeItemPrompt();
}

void WorkshopManager::FinishMakeGem(Body body) {
  DataConvert::ByteToStruct<STC_GAMECMD_TE_MAKE_DIAMOND_T>(body);  // drops a truncated message
  MakingGemEvent = {};
  OrderDone(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DIAMOND));
}
