#include "march/city_defense_panel.h"

#include "march/defense_manager.h"
#include "march/select_soldier_win.h"
#include "shell/parts/rows.h"

void CityDefensePanel::InitialDefenseData() {
  DefenseManager& defense = DefenseManager::instance();
  defense.select_soldier_map = defense.defense_soldier_map;
  RefreshData();
}

void CityDefensePanel::RefreshData() {
  DefenseManager& defense = DefenseManager::instance();
  auto_accept_assist->SetSilently(defense.auto_accept_assist);
  command_panel->InitialData();
  position_obj->Edit(defense.select_soldier_map,
                     SoldierManager::ArmyUnitToDeploy(defense.defense_soldier_map));
  const std::vector<ArmyUnit> stock = SortedStacks(SoldierManager::instance().SoldierMap);
  FillRows<ArmyInfoItem>(*stock_grid, stock);
  no_stock_obj->Show(stock.empty());
}

void CityDefensePanel::SaveDefense() { DefenseManager::instance().SaveDefense(); }

void CityDefensePanel::SetAutoAcceptAssist() {
  DefenseManager::instance().SetAutoAcceptAssist(auto_accept_assist->on());
}
