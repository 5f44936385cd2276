// The championship, in which players and guilds earn points for beating enemy soldiers.
#pragma once
#include "protocol/championship.h"
#include "quests/events/ranked_event_win.h"

class ChampionManager : public RankedEventManager<ChampionManager> {
 public:
  ChampionManager() : RankedEventManager(kChampionshipMessages) {}
  BOOST_DESCRIBE_CLASS(ChampionManager, (), (), (), ())
};

class ChampionWin : public RankedEventWin {
 public:
  static constexpr const char* kPath = "Champion/ChampionWin";
  static void OpenWindow();
  ChampionWin();
  void OpenChampionHelp();

  Field<Label> score_desc;
  Field<Scroll> score_panel;
  Field<List> score_grid;
  BOOST_DESCRIBE_CLASS(ChampionWin, (RankedEventWin),
                       (OpenChampionHelp, score_desc, score_panel, score_grid), (), ())

 private:
  RankedEvent& Event() const override { return ChampionManager::instance(); }
  void ShowDetails() override;
};
