#include "march/formation/select_soldier_win.h"

#include "army/army_detail_info_win.h"
#include "config/combat_rules.h"
#include "config/find.h"

std::vector<ArmyUnit> FreeStacks(const Formation& formation,
                                 const std::vector<ArmyDeploy>& standing) {
  auto own_soldier_map = SoldierManager::instance().StockWith(standing);
  for (const auto& [place, unit] : formation) {
    uint32_t& free = own_soldier_map[PairKey(unit.nExcelID1, unit.nLevel2)].nNum3;
    free -= std::min(free, unit.nNum3);
  }
  std::vector<ArmyUnit> stacks;
  for (const auto& [key, unit] : own_soldier_map) {
    if (unit.nNum3 != 0) stacks.push_back(unit);
  }
  std::ranges::sort(stacks, SoldierCompare);
  return stacks;
}

void SelectSoldierWin::InitialData(int32_t pos, const Formation& formation,
                                   const std::vector<ArmyDeploy>& standing) {
  position = pos;
  formation_ = formation;
  standing_ = standing;
  com_label->SetText(std::to_string(PelmCmn::GetTotalCom()));
  select_soldier = {};
  ShowStacks(FreeStacks(formation_, standing_));
}

void SelectSoldierWin::Refresh() {
  std::vector<ArmyUnit> stacks = FreeStacks(formation_, standing_);
  if (stacks != stacks_) ShowStacks(std::move(stacks));
}

// The chosen troops stay selected, with the same count or as many as are left.
void SelectSoldierWin::ShowStacks(std::vector<ArmyUnit> stacks) {
  stacks_ = std::move(stacks);
  const ArmyUnit chosen = std::exchange(select_soldier, {});
  const uint32_t count = select_num->count();
  no_troops_obj->Show(stacks_.empty());
  select_num->SetRange(0, 0);
  soldier_panel->Clear();
  for (size_t index = 0; index < stacks_.size(); ++index) {
    const ArmyUnit& unit = stacks_[index];
    const bool same = unit.nExcelID1 == chosen.nExcelID1 && unit.nLevel2 == chosen.nLevel2;
    auto& row = soldier_panel->Row<SelectSoldierItem>("Soldier" + std::to_string(index));
    row.InitialData(unit);
    if (same || index == 0) row.SelectSoldier();
    if (same) select_num->Set(count);
  }
}

void SelectSoldierWin::SelectSoldier(const Object& row, const ArmyUnit& unit) {
  for (const auto& each : soldier_panel->object().children()) {
    if (auto* item = each->Get<SelectSoldierItem>()) item->SetSelect(each.get() == &row);
  }
  select_soldier = unit;
  const uint32_t max_soldier_num = std::min(PelmCmn::GetTotalCom(), unit.nNum3);
  select_num->SetRange(0, max_soldier_num);
  select_num->Set(max_soldier_num);
}

void SelectSoldierWin::FinishSelectSoldier() {
  const uint32_t num = select_num->count();
  if (num != 0 && FinishSelectCallBack) FinishSelectCallBack(position, select_soldier, num);
  DismissPanel();
}

void ArmyInfoItem::InitialData(const ArmyUnit& soldier_unit) {
  now_unit = soldier_unit;
  const SoldierMBInfo& soldier =
      PelmCmn::GetSoldierInfoFromMb(now_unit.nExcelID1, now_unit.nLevel2);
  soldier_icon->Show(soldier.ExcelID, soldier.Level);
  soldier_name->SetText(soldier.Name);
  soldier_num->SetText(std::to_string(now_unit.nNum3));
}

void ArmyInfoItem::ShowDetailInfo() { OpenWindow<ArmyDetailInfoWin>().InitialData(now_unit); }

void SelectSoldierItem::SelectSoldier() {
  if (auto* select_win = object().Above<SelectSoldierWin>()) {
    select_win->SelectSoldier(object(), now_unit);
  }
}
