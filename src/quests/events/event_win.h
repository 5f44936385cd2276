// The list of events. Each row leads to its event's own window.
#pragma once
#include "config/tables/event_tables.h"
#include "protocol/events.h"
#include "shell/parts/running.h"
#include "shell/windows/window.h"

class EventWin : public Window {
 public:
  static constexpr const char* kPath = "Event/EventWin";
  static void OpenWindow();  // the window fills when the statuses arrive
  void AskAgain() override;
  void InitialData();  // called after each reply with statuses
  void Refresh() override;

  static bool CheckEventEnable(const EventInfo& info);
  static int32_t SortEvent(const EventInfo& a, const EventInfo& b);  // below 0: a comes first

  Field<Scroll> event_panel;
  Field<List> event_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(EventWin, (Window), (InitialData, event_panel, event_grid, empty_label), (),
                       ())
};

class EventItem : public Component {
 public:
  void InitialData(const EventInfo& info, const Running<ActivityStatus>& status);
  void OpenEventDetailPanel();

  Field<Sprite> event_bg, event_icon;
  Field<Label> evetn_desc, event_time, event_time_title, event_status, wait_time_label;
  BOOST_DESCRIBE_CLASS(EventItem, (),
                       (OpenEventDetailPanel, event_bg, event_icon, evetn_desc, event_time,
                        event_time_title, event_status, wait_time_label),
                       (), ())

 private:
  // Both request the statuses again when they run out.
  void EndCountdown(int64_t end_time);
  void WaitCountdown(int64_t end_time);

  EventInfo now_event;
  ActivityStatus now_status;
};
