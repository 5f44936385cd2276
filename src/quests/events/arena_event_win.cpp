#include "quests/events/arena_event_win.h"

#include "config/tables/tables.h"

ArenaEventWin::ArenaEventWin()
    : RankedEventWin({.event = SERVER_EVENT_TYPE::ARENAEVENT,
                      .score_icon = "event_arena",
                      .amounts = Amounts::kShortButDiamonds,
                      .current_title = MB_TEXT::EVENT_ARENA_CURRENT_RANK}) {}

void ArenaEventWin::OpenWindow() {
  if (PelmCmn::OpenWindow(kPath)) ArenaEventManager::instance().GetStatus();
}

void ArenaEventWin::ShowDetails() {
  ShowDesc(*rule_desc, CommonMB::tables.ArenaEventDesc_Map, 1);
  ShowDesc(*score_desc, CommonMB::tables.ArenaEventDesc_Map, 2);
  score_grid->Clear();
  for (const auto& [first, last, points] : CommonMB::tables.ArenaEventScoreList) {
    Object& row = score_grid->AddRow();
    row.Child<Label>("Places")->SetText(
        FormatText(first == last ? "Rank {0}" : "Ranks {0}~{1}", first, last));
    row.Child<Label>("Num")->SetText(FormatText("+{0}", points));
  }
}
