#include "march/defense/city_defense_panel.h"

#include "march/defense/defense_manager.h"
#include "march/formation/select_soldier_win.h"
#include "shell/parts/rows.h"

void CityDefensePanel::Created() {
  position_obj->on_change = [this] { RefreshData(); };
}

void CityDefensePanel::InitialDefenseData() {
  DefenseManager& defense = DefenseManager::instance();
  defense.select_soldier_map = defense.defense_soldier_map;
  RefreshData();
}

void CityDefensePanel::RefreshData() {
  DefenseManager& defense = DefenseManager::instance();
  auto_accept_assist->SetSilently(defense.auto_accept_assist);
  command_panel->InitialData();
  const auto guards = SoldierManager::ArmyUnitToDeploy(defense.defense_soldier_map);
  position_obj->Edit(defense.select_soldier_map, guards);
  const std::vector<ArmyUnit> stock = FreeStacks(defense.select_soldier_map, guards);
  FillRows<ArmyInfoItem>(*stock_grid, stock);
  no_stock_obj->Show(stock.empty());
}

void CityDefensePanel::SaveDefense() { DefenseManager::instance().SaveDefense(); }

void CityDefensePanel::SetAutoAcceptAssist() {
  DefenseManager::instance().SetAutoAcceptAssist(auto_accept_assist->on());
}
