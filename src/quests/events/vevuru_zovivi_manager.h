// The race for development points, which are earned by building, research and training.
#pragma once
#include "quests/events/ranked_event.h"

class VevuruZoviviManager : public RankedEventManager<VevuruZoviviManager> {
 public:
  VevuruZoviviManager() : RankedEventManager(kDevelopmentMessages) {}

  bool start_event = false;  // the event is running
  bool show_win = false;     // the window requested the last status

  void GetStatus(bool show);

  void GetStatusRst(Body body);
  void BeginNotify(Body) { start_event = true; }
  void EndNotify(Body) { start_event = false; }
  BOOST_DESCRIBE_CLASS(VevuruZoviviManager, (), (), (), ())
};

// Shows what the work in a window would earn, if the event is running and counts `action`, a
// VEVURUZOVIVI_EVENT_TYPE.
void ShowDevelopPoints(Object& mark, Label& label, uint32_t action, float points);
