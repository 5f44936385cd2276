#include "march/overview/army_window.h"

#include "army/soldier_manager.h"

void ArmyWindow::InitialData() {
  if (situation_tab->on()) {
    situation_panel->InitialData();
  } else if (treat_tab->on()) {
    treat_panel->InitialData();
  } else {
    ShowFormation();
  }
  RereshWarnUI();
}

void ArmyWindow::RereshWarnUI() {
  march_icon->SetCount(static_cast<int64_t>(situation_panel->CountMarches()));
  treat_icon->object().Show(!SoldierManager::instance().HurtSoldierMap.empty());
}
