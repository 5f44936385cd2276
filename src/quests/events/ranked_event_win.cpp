#include "quests/events/ranked_event_win.h"

#include "config/switches.h"
#include "quests/events/event_manager.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"

void RankedEventWin::Created() {
  const EventInfo& info = EventManager::GetClientEventInfo(kind_.event);
  if (!info.EventTitle.empty()) SetTitle(info.EventTitle);
  object().Child<Sprite>("event_icon")->SetArt(info.IconName);
  own_score_icon->SetArt(kind_.score_icon);
  rank_obj->score_icon->SetArt(kind_.score_icon);
  rank_obj->turn_page_obj->on_turn = [this](int32_t) { GetRankData(); };
}

void RankedEventWin::InitialData() {
  const ServerEventInfo& schedule = EventManager::GetServerEventInfo(kind_.event);
  ShowStatus();
  rank_obj->object().Show(OnBoard());
  if (detail_tab->on()) {
    ShowDetails();
  } else if (IsOn("reward_tab")) {
    object()
        .Child<RankRewards>("personal_reward")
        ->ShowPersonal(schedule.PersonalRewardID, kind_.amounts);
    object()
        .Child<RankRewards>("alliance_reward")
        ->ShowAlliance(schedule.AllianceRewardID, kind_.amounts);
  } else if (IsOn("achieve_tab")) {
    object()
        .Child<EventMarks>("marks_obj")
        ->InitialData(schedule.AchieveRewardID, Event().score, kind_.score_icon);
  } else if (OnBoard()) {
    rank_obj->InitialData(Event(), SelectedRanking(), kind_.top_rows == 0);
    object().Child<RankRewards>("rank_reward")->ShowNumbered(schedule.PersonalRewardID);
  }
}

void RankedEventWin::AskAgain() {
  Event().GetStatus();
  if (OnBoard()) GetRankData();
}

void RankedEventWin::ShowStatus() {
  const bool over = Event().IsOver();
  status_obj->Show(!over && !(OnBoard() && kind_.top_rows != 0));
  event_end_desc->SetText(over ? PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CHAMPION_EVENT_END) : "");
  own_score_label->SetText(std::to_string(Event().score));
  if (over) return;  // the countdown ends by itself
  const auto show = [this](int32_t left) { left_time->SetText(PelmCmn::GetTimeStrFromSec(left)); };
  StartCountdown(*this, Event().end, show, [this] { TimeIsUp(); });
}

static void MoveListsToStart(const Object& in) {
  if (auto* const list = in.Get<Scroll>()) list->ToStart();
  for (const auto& child : in.children()) MoveListsToStart(*child);
}

void RankedEventWin::ChangePanel() {
  rank_obj->turn_page_obj->ToStart();
  MoveListsToStart(object());
  if (!OnBoard()) return InitialData();
  object()
      .Child<Label>("rank_reward_title")
      ->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::VEVURUZOVIVI_RANK_REWARDS));
  if (kind_.top_rows != 0) status_obj->Hide();
  rank_obj->object().Hide();  // hidden until its page arrives
  GetRankData();
}

void RankedEventWin::GetRankData() {
  const int32_t top_rows = kind_.top_rows == 0 ? 0 : PelmCmn::GetCmnDefNum(kind_.top_rows);
  const uint32_t size = top_rows < 1 ? RankedEvent::item_num_max : top_rows;
  const uint32_t page = rank_obj->turn_page_obj->page();
  const bool over = Event().IsOver();
  rank_obj->rank_desc->SetText(
      PelmCmn::GetWarnErrTipFromMB(over ? MB_TEXT::CHAMPION_PREVIOUS_RANK : kind_.current_title));
  if (over) return Event().GetHistoryRank(SelectedRanking(), page, size);
  Event().GetCurrentRank(SelectedRanking(), page, size);
}

Ranking RankedEventWin::SelectedRanking() const {
  return IsOn("alliance_tab") ? Ranking::kAlliance : Ranking::kPersonal;
}
