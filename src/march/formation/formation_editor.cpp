#include "march/formation/formation_editor.h"

#include "config/combat_rules.h"
#include "config/find.h"
#include "config/tips.h"
#include "march/formation/army_formation_win.h"
#include "march/formation/select_soldier_win.h"
#include "shell/windows/notices.h"

void FormationEditor::Edit(Formation& formation, std::vector<ArmyDeploy> standing) {
  formation_ = &formation;
  standing_ = std::move(standing);
  FitToTroops(formation);  // troops may have fallen since they were chosen
  Show();
}

void FormationEditor::Show() {
  for (int32_t place = 0; place < SoldierManager::MaxTroopNum; ++place) {
    CellAt<SoldierPositionItem>(*this, place).InitialData(*this, place);
  }
}

void FormationEditor::Changed() {
  Show();
  if (on_change) on_change();
}

void FormationEditor::OpenSelectSoldierWin(int32_t position) {
  auto& picker = OpenWindow<SelectSoldierWin>();
  picker.InitialData(position, *formation_, standing_);
  picker.FinishSelectCallBack = [editor = Ref<FormationEditor>(*this)](
                                    int32_t place, const ArmyUnit& soldier, uint32_t num) {
    if (editor) editor->FinishSelectSoldier(place, soldier, num);
  };
}

void FormationEditor::FinishSelectSoldier(int32_t position, const ArmyUnit& select_soldier,
                                          uint32_t soldier_num) {
  (*formation_)[position] = {select_soldier.nExcelID1, select_soldier.nLevel2, soldier_num};
  Changed();
}

void FormationEditor::UnSelectSoldier(int32_t position) {
  formation_->erase(position);
  Changed();
}

void FormationEditor::MaxForce() {
  *formation_ = SoldierManager::instance().MaxForceWith(standing_);
  Changed();
}

void FormationEditor::OpenFormationWin() { OpenWindow<ArmyFormationWin>().InitialData(*this); }

// A place that can't be filled keeps its kind of troops, so that the player sees what is missing.
bool FormationEditor::FitToTroops(Formation& formation) const {
  auto own_soldier_map = SoldierManager::instance().StockWith(standing_);
  bool lacking = false;
  for (auto& [place, unit] : formation) {
    const std::string key = PairKey(unit.nExcelID1, unit.nLevel2);
    lacking |= !own_soldier_map.contains(key) || own_soldier_map[key].nNum3 < unit.nNum3;
    unit.nNum3 = std::min(unit.nNum3, own_soldier_map[key].nNum3);
    own_soldier_map[key].nNum3 -= unit.nNum3;
  }
  return !lacking;
}

void FormationEditor::LoadFormation(Formation saved) {
  for (auto& [place, unit] : saved) unit.nNum3 = std::min(unit.nNum3, PelmCmn::GetTotalCom());
  const bool all_there = FitToTroops(saved);
  *formation_ = std::move(saved);
  if (!all_there) {
    PelmCmn::ShowPromptWindow(false, PelmCmn::FormatTip(MB_TEXT::FORMATION_NOT_ENOUGH_TROOPS));
  }
  Changed();
}

void SoldierPositionItem::InitialData(FormationEditor& editor, int32_t position) {
  const bool filled = editor.formation().contains(position);
  filled ? cell->Show(editor.formation().at(position)) : cell->ShowVacant();
  cell->vacant_obj->Hide();  // the add icon is shown instead
  clear_icon->Show(filled);
  add_icon->Show(!filled);
  icon_btn->on_click = [&editor, position, filled] {
    filled ? editor.UnSelectSoldier(position) : editor.OpenSelectSoldierWin(position);
  };
}
