// The grail war's window. Its first tab lists the holy cities.
#pragma once
#include "quests/events/ranked_event_win.h"

class HolyGrailWarWin : public RankedEventWin {
 public:
  static constexpr const char* kPath = "HolyGrailWar/HolyGrailWarWin";
  static void OpenWindow();
  HolyGrailWarWin();
  void Created() override;
  void AskAgain() override;
  void OpenChampionHelp();

  Field<Scroll> city_panel;
  Field<List> city_grid;
  Field<Pager> city_pager;
  Field<Object> no_city_label;
  BOOST_DESCRIBE_CLASS(HolyGrailWarWin, (RankedEventWin),
                       (OpenChampionHelp, city_panel, city_grid, city_pager, no_city_label), (), ())

 private:
  RankedEvent& Event() const override;
  void ShowDetails() override;
};
