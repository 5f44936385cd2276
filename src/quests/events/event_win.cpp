#include "quests/events/event_win.h"

#include "config/tables/tables.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "login/selected_server.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "modes/championship/champion_win.h"
#include "modes/championship/holy_grail_war_win.h"
#include "modes/dragon_summon/dragon_summon_win.h"
#include "modes/dragon_tamer/dragon_tamer_win.h"
#include "player/player_record.h"
#include "quests/events/arena_event_win.h"
#include "quests/events/event_detail_wins.h"
#include "quests/events/event_manager.h"
#include "quests/events/vevuru_zovivi_win.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/parts/running.h"
#include "shell/windows/notices.h"
#include "store/purchase_bonus_win.h"

namespace {

Running<ActivityStatus> StatusOf(const EventInfo& info) {
  return EventManager::instance().GetEventStatus(info.ExcelID);
}

bool IsListed(const EventInfo& info) {
  using namespace EVENT_TYPE;
  constexpr uint32_t kDay = 24 * 3600;
  constexpr int32_t kEventsWithBoards[] = {CAMPAIGNSHIP, ARENA_EVENT,  HOLYGRAILWAR,
                                           VEVURUZOVIVI, DRAGON_TAMER, DRAGON_SUMMON};
  const auto status = StatusOf(info);
  if (!EventWin::CheckEventEnable(info) || (info.ExcelID != 0 && status.nExcelID1 == 0))
    return false;
  if (status.nStatus2 == activity_status_wait_start) return status.end <= EndAfter(kDay);
  if (status.nStatus2 != activity_status_close || info.Eventtype == ARCHIEVEMENT) return true;
  // For an event that is over, nLeftTime3 is no countdown, so `end` means nothing.
  return status.nLeftTime3 <= 2 * kDay &&
         std::ranges::count(kEventsWithBoards, info.Eventtype) != 0;
}

void AskForStatuses() { EventManager::instance().GetEventStatusArray(false); }

}  // namespace

void EventWin::OpenWindow() {
  if (PelmCmn::OpenWindow(kPath)) AskForStatuses();
}

void EventWin::AskAgain() { AskForStatuses(); }

void EventWin::InitialData() {
  Refresh();
  event_panel->ToStart();
}

void EventWin::Refresh() {
  std::vector<EventInfo> events;
  std::ranges::copy_if(CommonMB::tables.EventInfo_List, std::back_inserter(events), IsListed);
  std::ranges::stable_sort(events, [](auto& a, auto& b) { return SortEvent(a, b) < 0; });
  FillRows<EventItem>(*event_grid, events, [](EventItem& row, const EventInfo& info) {
    row.InitialData(info, StatusOf(info));
  });
  empty_label->Show(events.empty());
}

bool EventWin::CheckEventEnable(const EventInfo& info) {
  if (info.ServerID != CommonData::select_server.ServerID || info.IsOpen != 1) return false;
  const auto bought = CommonData::player_online_info.TotalDiamond;
  if (info.Eventtype == EVENT_TYPE::FIRST_RECHARGE) return bought == 0;
  if (info.Eventtype != EVENT_TYPE::TOTAL_RECHARGE) return true;
  return bought != 0 && std::cmp_greater(PelmCmn::GetTotalBuyInfo(bought).TotalGems, bought);
}

int32_t EventWin::SortEvent(const EventInfo& a, const EventInfo& b) {
  const auto weight = [](const EventInfo& info) {
    const auto status = StatusOf(info);
    const bool purchase = info.Eventtype == EVENT_TYPE::FIRST_RECHARGE ||
                          info.Eventtype == EVENT_TYPE::TOTAL_RECHARGE;
    const bool time_left = status.nLeftTime3 != 0;
    return std::tuple(purchase, time_left, time_left && status.nStatus2 == activity_status_start,
                      info.ID);
  };
  const auto order = weight(b) <=> weight(a);
  return order < 0 ? -1 : order > 0;
}

void EventItem::InitialData(const EventInfo& info, const Running<ActivityStatus>& status) {
  now_event = info;
  now_status = status;
  event_bg->SetArt(EventManager::BannerOf(info));
  event_icon->SetArt(info.IconName.empty() ? PelmCmn::GetTransparentPic() : info.IconName);
  evetn_desc->SetText(info.EventTitle);
  if (info.TimeLimit == 0) event_status->SetText(info.EventStatus);
  if (info.TimeLimit != 1) return;  // 1: the event begins and ends

  // The countdowns run a little long, so that the server has moved on by the time it is asked.
  const bool waits = status.nStatus2 == activity_status_wait_start;
  if (status.nStatus2 == activity_status_start) {
    event_status->SetText("Under way");
    event_time_title->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::END_IN_TITLE));
    EndCountdown(status.end + 1);
  } else if (waits || status.nStatus2 == activity_status_close) {
    event_status->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::EVENT_OVER_TITLE));
    if (waits && info.Eventtype != EVENT_TYPE::ARCHIEVEMENT) WaitCountdown(status.end + 5);
  }
}

void EventItem::EndCountdown(int64_t end_time) {
  const auto show = [this](int32_t left) { event_time->SetText(PelmCmn::GetTimeStrFromSec(left)); };
  CountDownToRefresh(*this, end_time, show, AskForStatuses);
}

void EventItem::WaitCountdown(int64_t end_time) {
  const auto show = [this](int32_t left) {
    wait_time_label->SetText(
        PelmCmn::FormatTip(MB_TEXT::EVENT_WAIT_TITLE, PelmCmn::GetTimeStrFromSec(left)));
  };
  CountDownToRefresh(*this, end_time, show, AskForStatuses);
}

void EventItem::OpenEventDetailPanel() {
  switch (now_event.Eventtype) {
    case EVENT_TYPE::FIRST_RECHARGE:
      FirstBuyWin::OpenWindow();
      return;
    case EVENT_TYPE::TOTAL_RECHARGE:
      TotalBuyWin::OpenWindow();
      return;
    case EVENT_TYPE::CAMPAIGNSHIP:
      return ChampionWin::OpenWindow();
    case EVENT_TYPE::ARENA_EVENT:
      return ArenaEventWin::OpenWindow();
    case EVENT_TYPE::ARCHIEVEMENT:
      return OpenWindow<AchievementWin>().InitialData(now_event, now_status);
    case EVENT_TYPE::UNIVERSAL:
      return OpenWindow<UniversalEventWin>().InitialData(now_event);
    case EVENT_TYPE::HOLYGRAILWAR:
      return HolyGrailWarWin::OpenWindow();
    case EVENT_TYPE::VEVURUZOVIVI:
      return VevuruZoviviWin::OpenWindow();
    case EVENT_TYPE::ALLIANCE_CRYSTAL:
      if (now_status.nStatus2 != activity_status_start) {
        return PelmCmn::ShowPromptWindow(false,
                                         PelmCmn::GetWarnErrTipFromMB(MB_TEXT::EVENT_NOT_START));
      }
      return AllianceCrystalManager::instance().GetCrystalCave(true);

    case EVENT_TYPE::DRAGON_TAMER:
      return DragonTamerWin::OpenWindow();
    case EVENT_TYPE::DRAGON_SUMMON:
      return DragonSummonWin::OpenWindow();
  }
}
