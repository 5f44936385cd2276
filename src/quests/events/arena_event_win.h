// The arena's event, in which a high place on the ladder earns points.
#pragma once
#include "quests/events/ranked_event_win.h"

class ArenaEventManager : public RankedEventManager<ArenaEventManager> {
 public:
  ArenaEventManager() : RankedEventManager(kArenaEventMessages) {}
  BOOST_DESCRIBE_CLASS(ArenaEventManager, (), (), (), ())
};

class ArenaEventWin : public RankedEventWin {
 public:
  static constexpr const char* kPath = "Arena/ArenaEventWin";
  static void OpenWindow();
  ArenaEventWin();

  Field<Label> score_desc;
  Field<List> score_grid;
  BOOST_DESCRIBE_CLASS(ArenaEventWin, (RankedEventWin), (score_desc, score_grid), (), ())

 private:
  RankedEvent& Event() const override { return ArenaEventManager::instance(); }
  void ShowDetails() override;
};
