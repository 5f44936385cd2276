#include "march/overview/army_info_win.h"

#include "march/defense/defense_manager.h"

void ArmyInfoWin::ChangeTab() {
  DefenseManager& defense = DefenseManager::instance();
  defense.select_soldier_map = defense.defense_soldier_map;
  InitialData();
}
