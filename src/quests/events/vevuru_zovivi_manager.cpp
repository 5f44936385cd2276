#include "quests/events/vevuru_zovivi_manager.h"

#include "config/numbers.h"
#include "config/tables/event_tables.h"

void VevuruZoviviManager::GetStatus(bool show) {
  RankedEvent::GetStatus();
  show_win = show;
}

void VevuruZoviviManager::GetStatusRst(Body body) {
  if (TakeStatus(body) && !show_win) start_event = !IsOver();
}

void ShowDevelopPoints(Object& mark, Label& label, uint32_t action, float points) {
  const bool counts =
      VevuruZoviviManager::instance().start_event && PelmCmn::IsEventOpenOfVevuruZovivi(action);
  mark.Show(counts);
  if (counts) label.SetText("+" + std::to_string(ToInteger<uint32_t>(points)));
}
