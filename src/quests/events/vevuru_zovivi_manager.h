// The race for development points, which building, research and training earn.
#pragma once
#include "quests/events/ranked_event.h"

class VevuruZoviviManager : public RankedEventManager<VevuruZoviviManager> {
 public:
  VevuruZoviviManager();

  bool start_event = false;  // it runs: other windows say what their work would earn
  bool show_win = false;     // the last status was asked for by the window

  void GetStatus(bool show);

  void GetStatusRst(Body buff);
  void BeginNotify(Body) { start_event = true; }
  void EndNotify(Body) { start_event = false; }
  BOOST_DESCRIBE_CLASS(VevuruZoviviManager, (), (), (), ())
};
