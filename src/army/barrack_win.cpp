#include "army/barrack_win.h"

#include <utility>

#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "config/tables/server_tables.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/parts/rows.h"

uint32_t BarrackWin::Level() {
  const auto* barracks = BuildingManager::instance().FindBuilding(BuildingSort::BARRACK, AutoID);
  return barracks ? barracks->state.Level : 0;
}

void BarrackWin::Created() {
  NewbieQuestManager::HidePromptArrow(BuildingSort::BARRACK);
  NewbieQuestManager::GuideTrainSoldierTab();
}

void BarrackWin::InitialData(const BuildingStateInfo& unit) {
  AutoID = unit.AutoID;
  TroopBuildingWin::InitialData(unit);
}

void BarrackWin::RefreshData() {
  TroopBuildingWin::RefreshData();
  if (tab_obj->selected() != SOLDIER_TAB) NewbieQuestManager::GuideTrainSoldierTab();
}

void BarrackWin::Update() {
  if (std::exchange(ShowSoldierPanel, false)) tab_obj->Select(SOLDIER_TAB);
}

void BarrackWin::ListTroops() {
  const uint32_t cap = PelmCmn::GetServerControl(GAME_FEATURE::ARMY).Value;
  const int64_t highest = cap != 0 ? cap : 4;
  soldier_grid->Clear();
  int number = -1;
  for (const SoldierMBInfo& soldier : CommonMB::tables.SoldierMB_List) {
    ++number;
    if (soldier.Level > highest) continue;
    const bool locked = soldier.BarrackLevel > int64_t{Level()};
    soldier_grid->Row<SoldierClass>(FormatText("item{0:D2}", number))
        .InitialData(
            soldier.ExcelID, soldier.Level,
            locked ? PelmCmn::FormatTip(MB_TEXT::UNLOCK_SOLDIER_NEED_LEVEL, soldier.BarrackLevel)
                   : "");
  }
  if (!train_soldier_panel->object().shown()) NewbieQuestManager::GuideSelectSoldier();
}

void BarrackWin::ListOrders() {
  const auto& soldiers = SoldierManager::instance();
  training_grid->Clear();
  for (const auto& order : soldiers.TrainList) {
    if (order.nAutoID8 == AutoID) NextRow<TrainingItem>(*training_grid).InitialTrainData(order);
  }
  for (const ArmyWaitUnit& order : soldiers.WaitTrainList) {
    if (order.nAutoID6 == AutoID) NextRow<TrainingItem>(*training_grid).InitialWaitTrainData(order);
  }
}

bool BarrackWin::ShowRunningOrder(TrainingItem& row) {
  const auto order = SoldierManager::instance().GetTrainUnitByBarrack(AutoID);
  if (order.nAutoID8 != 0) row.InitialTrainData(order);
  return order.nAutoID8 != 0;
}

void BarrackWin::OpenTrainPanel(uint32_t type, uint32_t level) {
  TroopBuildingWin::OpenTrainPanel(type, level);
  if (!NewbieQuestManager::IsTrainSoldier()) return;
  train_soldier_panel->troop_order->num_chooser->slider->Set(.1f);
  NewbieQuestManager::GuideTrainSoldierBtn();
}

void BarrackWin::DismissPanel() {
  BuildingWindow::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}

void BuildBarrackWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  SetTitle("Second barracks");
  building_info_panel->button_1->SetText("Build");
}

void BuildBarrackWin::InstantUpgradeBuilding() {
  BuildingWindow::InstantUpgradeBuilding();
  DismissPanel();
}
