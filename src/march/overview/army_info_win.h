// The army overview: the guard of the wall, all troops that are out, and the wounded.
#pragma once
#include "march/defense/city_defense_panel.h"
#include "march/overview/army_window.h"

class ArmyInfoWin : public ArmyWindow {
 public:
  static constexpr const char* kPath = "March/ArmyInfoWin";
  // Opening the window and switching tabs discard unsaved changes. News from the server does so
  // only if the guard itself has changed.
  void ChangeTab();
  void Start() override { ChangeTab(); }

  Field<CityDefensePanel> defense_panel;
  BOOST_DESCRIBE_CLASS(ArmyInfoWin, (ArmyWindow), (ChangeTab, defense_panel), (), ())

 private:
  void ShowFormation() override { defense_panel->RefreshData(); }
};
