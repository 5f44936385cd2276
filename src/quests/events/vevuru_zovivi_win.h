// The race for development points: what earns them, the marks to reach, and who leads.
#pragma once
#include "quests/events/ranked_event_win.h"

class VevuruZoviviWin : public RankedEventWin {
 public:
  static constexpr const char* kPath = "VevuruZovivi/VevuruZoviviWin";
  static void OpenWindow();
  VevuruZoviviWin();
  void OpenVevuruZoviviHelp();

  Field<List> chanel_grid;
  Field<Object> no_chanel_label;
  BOOST_DESCRIBE_CLASS(VevuruZoviviWin, (RankedEventWin),
                       (OpenVevuruZoviviHelp, chanel_grid, no_chanel_label), (), ())

 private:
  RankedEvent& Event() const override;
  void ShowDetails() override;
};
