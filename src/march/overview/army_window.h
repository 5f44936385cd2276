// What the deployment window and the army overview share: a formation on the first page, the
// marches on the second, the wounded on the third.
#pragma once
#include "march/overview/situation_panel.h"
#include "march/overview/treat_panel.h"
#include "shell/parts/badge.h"
#include "shell/windows/window.h"

class ArmyWindow : public Window {
 public:
  void InitialData();  // draws the page that is shown
  void Start() override { InitialData(); }
  void Refresh() override { InitialData(); }

  Field<Tab> situation_tab, treat_tab;
  Field<SituationPanel> situation_panel;
  Field<TreatPanel> treat_panel;
  Field<Badge> march_icon, treat_icon;  // the badges of their tabs
  BOOST_DESCRIBE_CLASS(ArmyWindow, (Window),
                       (InitialData, situation_tab, treat_tab, situation_panel, treat_panel,
                        march_icon, treat_icon),
                       (), ())

 protected:
  virtual void ShowFormation() {}

 private:
  void RereshWarnUI();
};
