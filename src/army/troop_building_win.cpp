#include "army/troop_building_win.h"

#include "army/soldier_manager.h"
#include "config/tips.h"
#include "player/player_info_manager.h"
#include "shell/icons.h"

void TroopBuildingWin::Start() {
  PlayerInfoManager::instance().RefreshPlayerDataCallBack.Add<&TroopBuildingWin::RefreshTopRes>(
      *this);
}

void TroopBuildingWin::RefreshTopRes() {
  diamond_label->SetText(std::to_string(CommonData::player_online_info.Diamond));
}

void TroopBuildingWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  RefreshData();
}

void TroopBuildingWin::RefreshData() {
  if (tab_obj->selected() == SOLDIER_TAB) ListTroops();
  if (tab_obj->selected() == TRAINING_TAB) ListOrders();
}

void TroopBuildingWin::ShowTrainingPanel() {
  ShowTrainPanel(false);
  tab_obj->SelectSilently(TRAINING_TAB);
  RefreshData();
}

void TroopBuildingWin::RefreshTrainSoldierPanel() {
  RefreshData();
  train_soldier_panel->RefreshUI();
}

void TroopBuildingWin::OpenTrainPanel(uint32_t type, uint32_t level) {
  ShowTrainPanel(true);
  train_soldier_panel->RevealPanel(type, level);
}

void TroopBuildingWin::CloseTrainSoldierWin() {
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
  soldier_icon->SetArt(PelmCmn::GetIconFromSoldierID(type, level));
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
  if (window && can_train) window->OpenTrainPanel(now_type, now_level);
}
