// The orders of the two barracks: training and upgrades, running and queued.
#include "army/barrack_win.h"
#include "army/soldier_manager.h"
#include "army/troop_price.h"
#include "army/upgrade_win.h"
#include "city/building_manager.h"
#include "config/labels.h"
#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

namespace {

std::string NameOf(uint32_t type, uint32_t level) {
  return PelmCmn::GetSoldierDescFromMb(type, level).Name;
}

// For the replies to both kinds of orders. Returns false if the order was refused.
bool Accepted(int32_t result) {
  if (result == STC_GAMECMD_CONSCRIPT_ARMY_T::RST_WAIT_QUEUE_FULL) {
    PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::TRAIN_QUEUE_IS_FULL));
  }
  return result == 0;
}

void Pay(uint32_t iron, uint32_t oil, uint32_t silicon, uint32_t gold) {
  auto& player = PlayerInfoManager::instance();
  player.SubRes(RESOURCE_TYPE::GOLD, gold);
  player.SubRes(RESOURCE_TYPE::IRON, iron);
  player.SubRes(RESOURCE_TYPE::OIL, oil);
  player.SubRes(RESOURCE_TYPE::SILICON, silicon);
}

void TellGuide() {
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::train_soldier_key);
  NewbieQuestManager::WhetherCompleteNowQuest();
  NewbieQuestManager::GuideCloseBarrack();
}

}  // namespace

// ---- the lists

void SoldierManager::GetTrainSoldierTE() { Send(CTS_GAMECMD_GET_TRAIN_ARMY_TE_T{}); }

void SoldierManager::GetTrainSoldierTERst(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_GET_TRAIN_ARMY_TE_T>(body);
  if (head.nRst1 != 0) return;
  const auto running = DataConvert::TakeRows<ArmyTrainingUnit>(body, head.nTrainingNum2);
  auto waiting = DataConvert::TakeRows<ArmyWaitUnit>(body, head.nWaitNum3);
  if (!body.empty()) throw BadMessage("barracks hold more than they say");

  TrainList.clear();
  for (const auto& unit : running) TrainList.push_back({unit, EndAfter(unit.nLeftTime3)});
  WaitTrainList = std::move(waiting);
  CheckTrainSoldierPrompt();
}

void SoldierManager::Run(const Order& order) {
  DeleteFromTrainList(order.event);
  const ArmyTrainingUnit unit{.nEventID1 = order.event,
                              .nLeftTime3 = order.time,
                              .nTotalTime4 = order.time,
                              .nExcelID5 = order.type,
                              .nLevel6 = order.level,
                              .nNum7 = order.num,
                              .nAutoID8 = order.barrack};
  TrainList.push_back({unit, EndAfter(order.time)});
}

void SoldierManager::Wait(const Order& order) {
  DeleteFromWaitList(order.queue);
  WaitTrainList.push_back({.nID1 = order.queue,
                           .nExcelID3 = order.type,
                           .nLevel4 = order.level,
                           .nNum5 = order.num,
                           .nAutoID6 = order.barrack});
}

void SoldierManager::Promote(const Order& order) {
  if (order.event == 0 || order.queue == 0) return;
  Run(order);
  DeleteFromWaitList(order.queue);
}

void SoldierManager::DeleteFromTrainList(uint64_t event_id) {
  const auto order = std::ranges::find(TrainList, event_id, &ArmyTrainingUnit::nEventID1);
  if (order != TrainList.end()) TrainList.erase(order);
}

void SoldierManager::DeleteFromWaitList(uint32_t queue_id) {
  const auto order = std::ranges::find(WaitTrainList, queue_id, &ArmyWaitUnit::nID1);
  if (order != WaitTrainList.end()) WaitTrainList.erase(order);
}

Running<ArmyTrainingUnit> SoldierManager::GetTrainUnitByBarrack(uint32_t auto_id) const {
  const auto order = std::ranges::find(TrainList, auto_id, &ArmyTrainingUnit::nAutoID8);
  return order == TrainList.end() ? Running<ArmyTrainingUnit>{} : *order;
}

void SoldierManager::CheckTrainSoldierPrompt() {
  auto& city = BuildingManager::instance();
  for (const auto& [slot, barracks] : {std::pair(BarrackSlot::FIRST, &city.BarrackObj1),
                                       {BarrackSlot::SECOND, &city.BarrackObj2}}) {
    const ArmyTrainingUnit order = GetTrainUnitByBarrack(slot);
    (*barracks)->ShowTrainSoldierIcon(order.nExcelID5, order.nLevel6, order.nAutoID8 != 0);
  }
}

void SoldierManager::AccTrainRst(uint64_t event_id, uint32_t time) {
  const auto order = std::ranges::find(TrainList, event_id, &ArmyTrainingUnit::nEventID1);
  if (order != TrainList.end()) order->end -= time;
}

// ---- training

void SoldierManager::TrainSoldier(uint32_t type, uint32_t auto_id, uint32_t level, uint32_t num) {
  Request(CTS_GAMECMD_CONSCRIPT_ARMY_T{
      .nExcelID3 = type, .nLevel4 = level, .nNum5 = num, .nAutoID6 = auto_id});
}

void SoldierManager::TrainSoldierRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CONSCRIPT_ARMY_T>(body);
  if (!Accepted(reply.nRst1)) return;
  Pay(reply.nIron8, reply.nOil9, reply.nSilicon10, reply.nGold11);
  const Order order{.event = reply.nEventID5,
                    .queue = reply.nQueueID6,
                    .time = reply.nUseTime7,
                    .type = reply.nExcelID2,
                    .level = reply.nLevel3,
                    .num = reply.nNum4,
                    .barrack = reply.nAutoID12};
  order.event != 0 ? Run(order) : Wait(order);
  if (auto* window = engine::FindFirst<BarrackWin>()) window->ShowTrainingPanel();
  CheckTrainSoldierPrompt();
  TellGuide();
}

void SoldierManager::InstantTrainSoldier(uint32_t type, uint32_t auto_id, uint32_t level,
                                         uint32_t num) {
  PopConfirmWin::instance().AskToPay(
      PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_INSTANT_PRODUCE),
      SoldierPrice(type, level).InstantPrice(num),
      [=] { instance().SureInstantTrainSoldier(type, auto_id, level, num); });
}

void SoldierManager::SureInstantTrainSoldier(uint32_t type, uint32_t auto_id, uint32_t level,
                                             uint32_t num) {
  Request(CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T{
      .nExcelID3 = type, .nLevel4 = level, .nNum5 = num, .nAutoID6 = auto_id});
}

void SoldierManager::InstantTrainSoldierRst(Body body) {
  using Reply = STC_GAMECMD_DIRECT_CONSCRIPT_ARMY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_DIAMOND) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0) return;
  TellGuide();
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
  AddSoldier(reply.nExcelID3, reply.nLevel4, reply.nNum5);
  if (auto* window = engine::FindFirst<BarrackWin>()) window->RefreshTrainSoldierPanel();
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::TRAIN_FINISH, reply.nNum5,
                                                     NameOf(reply.nExcelID3, reply.nLevel4)));
  UploadArmyShadow();
}

// ---- upgrades. The soldiers leave the stock when the order is taken.

void SoldierManager::UpgradeSoldier(uint32_t type, uint32_t auto_id, uint32_t from_level,
                                    uint32_t to_level, uint32_t num) {
  Request(CTS_GAMECMD_UPGRADE_ARMY_T{.nExcelID3 = type,
                                     .nFromLevel4 = from_level,
                                     .nToLevel5 = to_level,
                                     .nNum6 = num,
                                     .nAutoID7 = auto_id});
}

void SoldierManager::UpgradeSoldierRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_UPGRADE_ARMY_T>(body);
  if (!Accepted(reply.nRst1)) return;
  Pay(reply.nIron9, reply.nOil10, reply.nSilicon11, reply.nGold12);
  SubSoldier(reply.nExcelID2, reply.nFromLevel3, reply.nNum5);
  const Order order{.event = reply.nEventID6,
                    .queue = reply.nQueueID7,
                    .time = reply.nUseTime8,
                    .type = reply.nExcelID2,
                    .level = reply.nToLevel4,
                    .num = reply.nNum5,
                    .barrack = reply.nAutoID13};
  order.event != 0 ? Run(order) : Wait(order);
  Dismiss<UpgradeSoldierWin>();
  if (auto* window = engine::FindFirst<BarrackWin>()) window->ShowTrainingPanel();
  CheckTrainSoldierPrompt();
}

void SoldierManager::InstantUpgradeSoldier(uint32_t type, uint32_t auto_id, uint32_t level,
                                           uint32_t num) {
  Request(CTS_GAMECMD_DIRECT_UPGRADE_ARMY_T{
      .nExcelID3 = type, .nLevel4 = level, .nNum5 = num, .nAutoID6 = auto_id});
}

void SoldierManager::InstantUpgradeSoldierRst(Body body) {
  using Reply = STC_GAMECMD_DIRECT_UPGRADE_ARMY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_DIAMOND) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
  SubSoldier(reply.nExcelID3, reply.nLevel4, reply.nNum5);
  AddSoldier(reply.nExcelID3, reply.nLevel4 + 1, reply.nNum5);
  if (auto* window = engine::FindFirst<BarrackWin>()) window->RefreshTrainSoldierPanel();
  Dismiss<UpgradeSoldierWin>();
  UploadArmyShadow();
}

// ---- the end of an order

void SoldierManager::FinishTrainSoldier(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_TRAIN_ARMY_TE_T>(body);
  DeleteFromTrainList(push.nEventID1);
  Promote({.event = push.nNewEventID10,
           .queue = push.nNewQueueID5,
           .time = push.nNewTime11,
           .type = push.nNewExcelID7,
           .level = push.nNewLevel8,
           .num = push.nNewNum9,
           .barrack = push.nAutoID12});
  AddSoldier(push.nExcelID2, push.nLevel3, push.nNum4);
  PelmCmn::ShowPromptWindow(
      true, PelmCmn::FormatTip(MB_TEXT::TRAIN_SOLDIER_OK, NameOf(push.nExcelID2, push.nLevel3)));
  CheckTrainSoldierPrompt();
  UploadArmyShadow();
}

void SoldierManager::CancelTrainSoldier(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_TRAIN_ARMY_T{.nEventID3 = event_id});
}

void SoldierManager::CancelTrainSoldierRst(Body body) {
  using Reply = STC_GAMECMD_CANCEL_TE_TRAIN_ARMY_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 != 0) return;
  DeleteFromTrainList(reply.nEventID2);
  Promote({.event = reply.nNewEventID7,
           .queue = reply.nNewQueueID8,
           .time = reply.nNewTime10,
           .type = reply.nNewExcelID11,
           .level = reply.nNewLevel12,
           .num = reply.nNewNum13,
           .barrack = reply.nAutoID14});
  if (reply.nType3 == Reply::upgrade_army) {
    AddSoldier(reply.nExcelID4, reply.nLevel5, reply.nNum6);
  }
  CheckTrainSoldierPrompt();
}

void SoldierManager::CancelWaitTrainSoldier(uint32_t auto_id, uint32_t queue_id) {
  Request(CTS_GAMECMD_CANCEL_ARMY_WAIT_QUEUE_T{.nQueueID3 = queue_id, .nAutoID4 = auto_id});
}

void SoldierManager::CancelWaitTrainSoldierRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_ARMY_WAIT_QUEUE_T>(body);
  if (reply.nRst1 != 0) return;
  DeleteFromWaitList(reply.nQueueID2);
  if (reply.nType3 == STC_GAMECMD_CANCEL_TE_TRAIN_ARMY_T::upgrade_army) {
    AddSoldier(reply.nExcelID4, reply.nLevel5, reply.nNum6);
  }
}
