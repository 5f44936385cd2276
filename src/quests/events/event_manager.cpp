#include "quests/events/event_manager.h"

#include "config/find.h"
#include "config/numbers.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "items/items_manager.h"
#include "login/selected_server.h"
#include "net/request.h"
#include "player/player_record.h"
#include "quests/events/event_detail_wins.h"
#include "quests/events/event_win.h"
#include "quests/quest_manager.h"
#include "shell/scene/scene_manager.h"

namespace {

template <class T>
const EventInfo& EventWith(T EventInfo::*field, std::type_identity_t<T> value) {
  return FindFirst(CommonMB::tables.EventInfo_List, [&](const EventInfo& row) {
    return row.*field == value && row.ServerID == CommonData::select_server.ServerID;
  });
}

}  // namespace

const ServerEventInfo& EventManager::GetServerEventInfo(uint32_t excel_id) {
  return PelmCmn::GetServerEventInfo(excel_id);
}

const EventInfo& EventManager::GetClientEventInfo(uint32_t excel_id) {
  return EventWith(&EventInfo::ExcelID, excel_id);
}

const EventInfo& EventManager::GetClientFirstRechargeEventInfo() {
  return EventWith(&EventInfo::Eventtype, EVENT_TYPE::FIRST_RECHARGE);
}

const EventInfo& EventManager::GetClientTotalRechargeEventInfo() {
  return EventWith(&EventInfo::Eventtype, EVENT_TYPE::TOTAL_RECHARGE);
}

Running<ActivityStatus> EventManager::GetEventStatus(uint32_t excel_id) const {
  const auto found = EventStatusMap.find(excel_id);
  return found == EventStatusMap.end() ? Running<ActivityStatus>{} : found->second;
}

void EventManager::GetEventStatusArray(bool StartGame) {
  Ask(CTS_GAMECMD_ACTIVITY_GET_STATUS_T{});
  start_game = StartGame;
}

void EventManager::GetEventWinner(uint32_t excel_id) {
  Ask(CTS_GAMECMD_ACTIVITY_GET_CHAMPION_T{.nExcelID3 = excel_id});
}

void EventManager::ShowTodaysEvents() {
  if (!SceneManager::CheckEvent()) return;
  if (PelmCmn::GetTotalBuyInfo(CommonData::player_online_info.TotalDiamond).TotalGems < 1) {
    GetEventStatusArray(true);
  } else if (GetClientFirstRechargeEventInfo().IsOpen == 1 ||
             GetClientTotalRechargeEventInfo().IsOpen == 1) {
    EventWin::OpenWindow();
  }
}

void EventManager::GetEventStatusArrayRst(Body body) {
  const auto [head, statuses] =
      DataConvert::DecodeRows<STC_GAMECMD_ACTIVITY_GET_STATUS_T, ActivityStatus>(body);
  if (head.nRst1 != 0) return;
  EventStatusMap.clear();
  for (const ActivityStatus& status : statuses)
    EventStatusMap[status.nExcelID1] = {status, EndAfter(status.nLeftTime3)};
  if (!start_game) {
    if (auto* window = engine::FindFirst<EventWin>()) window->InitialData();
    return;
  }
  const auto worth_seeing = [](const ActivityStatus& status) {
    return status.nLeftTime3 != 0 && GetClientEventInfo(status.nExcelID1).IsOpen == 1;
  };
  if (std::ranges::any_of(statuses, worth_seeing)) OpenWindow<EventWin>().InitialData();
}

void EventManager::GetEventWinnerRst(Body body) {
  auto [head, winners] =
      DataConvert::DecodeRows<STC_GAMECMD_ACTIVITY_GET_CHAMPION_T, ActivityChampion>(body);
  if (head.nRst1 != 0) return;
  winner_array = std::move(winners);
  if (auto* window = engine::FindFirst<AchievementWin>()) window->RefreshWinnerData();
}

// One pack can earn several awards. While the line for one is showing, the next is added to it.
void EventManager::TakePurchaseAward(const std::vector<ItemUnit>& items, uint32_t diamonds) {
  ItemsManager::instance().AddItemArray(items);
  QuestManager& quests = QuestManager::instance();
  const auto line = [this] {
    return QuestManager::GetRewardDiamondStr(award_items_, award_diamonds_);
  };
  if (!quests.ShowsReward(line())) {
    award_items_.clear();
    award_diamonds_ = 0;
  }
  AddSaturated(award_diamonds_, diamonds);
  for (const ItemUnit& item : items) {
    const auto same = std::ranges::find(award_items_, item.nExcelID1, &ItemUnit::nExcelID1);
    same == award_items_.end() ? award_items_.push_back(item)
                               : AddSaturated(same->nNum2, item.nNum2);
  }
  quests.ShowRewardWin(line(), false);
}

void EventManager::FirstBuyRst(Body body) {
  const auto [head, items] =
      DataConvert::DecodeRows<STC_GAMECMD_FIRST_RECHARGE_AWARD_T, ItemUnit>(body);
  TakePurchaseAward(items, head.nAwardDiamond1);
}

void EventManager::TotalBuyRst(Body body) {
  const auto [head, items] =
      DataConvert::DecodeRows<STC_GAMECMD_TOTAL_RECHARGE_AWARD_T, ItemUnit>(body);
  TakePurchaseAward(items, head.nAwardDiamond2);
}
