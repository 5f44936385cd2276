// The race for development points, which building, research and training earn.
#pragma once
#include "quests/events/ranked_event.h"

class VevuruZoviviManager : public RankedEventManager<VevuruZoviviManager> {
 public:
  VevuruZoviviManager() : RankedEventManager(kDevelopmentMessages) {}

  bool start_event = false;  // it runs
  bool show_win = false;     // the last status was asked for by the window

  void GetStatus(bool show);

  void GetStatusRst(Body body);
  void BeginNotify(Body) { start_event = true; }
  void EndNotify(Body) { start_event = false; }
  BOOST_DESCRIBE_CLASS(VevuruZoviviManager, (), (), (), ())
};

// What a window's work would earn, shown while the event counts that VEVURUZOVIVI_EVENT_TYPE.
void ShowDevelopPoints(Object& mark, Label& label, uint32_t action, float points);
