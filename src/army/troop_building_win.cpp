#include "army/troop_building_win.h"

#include "army/soldier_manager.h"
#include "config/tips.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/format.h"

void TroopBuildingWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  RefreshData();
}

void TroopBuildingWin::RefreshData() {
  if (tab_obj->selected() == SOLDIER_TAB) {
    ListTroops();
    const bool busy = ShowRunningOrder(*running_item);
    running_item->object().Show(busy);
    idle_obj->Show(!busy);
    if (train_soldier_panel->object().shown()) train_soldier_panel->Refresh();
  } else if (tab_obj->selected() == TRAINING_TAB) {
    ListOrders();
    no_orders_obj->Show(training_grid->object().children().empty());
  }
  force_label->SetText(PelmCmn::GetNumStr(SoldierManager::instance().max_force));
}

void TroopBuildingWin::ShowTrainingPanel() {
  ShowTrainPanel(false);
  tab_obj->SelectSilently(TRAINING_TAB);
  RefreshData();
}

void TroopBuildingWin::OpenTrainPanel(uint32_t type, uint32_t level) {
  ShowTrainPanel(true);
  train_soldier_panel->RevealPanel(type, level);
}

void TroopBuildingWin::CloseTrainSoldierWin() {
  NewbieQuestManager::HideUIPromptArrow();  // first, so that the list can point at a row again
  ShowTrainPanel(false);
  RefreshData();
}

void TroopBuildingWin::ShowTrainPanel(bool shown) {
  tab_obj->object().Show(!shown);
  soldier_panel->Show(!shown);
  Object& panel = train_soldier_panel->object();
  panel.Show(shown);
  if (auto* const opening = panel.Get<Tween>()) {
    opening->Reset();
    if (shown) opening->PlayForward();
  }
}

void SoldierClass::InitialData(uint32_t type, uint32_t level, const std::string& unlock) {
  now_type = type;
  now_level = level;
  can_train = unlock.empty();
  const SoldierMBInfo& soldier = PelmCmn::GetSoldierInfoFromMb(type, level);
  soldier_icon->Show(type, level);
  soldier_name->SetText(soldier.Name);
  const uint32_t owned = SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
  soldier_num->SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, owned));
  soldier_atk->SetText(std::to_string(soldier.ATK));
  soldier_def->SetText(std::to_string(soldier.DEF));
  load_label->SetText(std::to_string(soldier.Traffic));
  soldier_desc->SetText(can_train ? PelmCmn::GetSoldierDescFromMb(type, level).Desc : "");
  unlock_label->SetText(unlock);
  locked_obj->Show(!can_train);
  open_obj->Show(can_train);
}

void SoldierClass::OpenTrainSoldierWin() {
  auto* const window = object().Above<TroopBuildingWin>();
  const bool known =
      PelmCmn::GetSoldierInfoFromMb(now_type, now_level).ExcelID > 0 && now_level > 0;
  if (window && can_train && known) window->OpenTrainPanel(now_type, now_level);
}
