#include "march/formation/army_formation_win.h"

#include "config/tips.h"
#include "engine/platform/settings.h"
#include "shell/format/icons.h"
#include "shell/windows/notices.h"

namespace {

constexpr int32_t kFormationSlots = 3;

std::string SlotName(int32_t slot) { return "item" + std::to_string(slot); }
std::string SlotKey(int32_t slot) { return "formation_head" + std::to_string(slot); }
Formation SavedIn(int32_t slot) { return TextToFormation(engine::settings::Text(SlotKey(slot))); }

}  // namespace

void ArmyFormationWin::InitialData(FormationEditor& editor) {
  editor_ = editor;
  formation_obj->Clear();
  for (int32_t slot = 1; slot <= kFormationSlots; ++slot) {
    const Formation saved = SavedIn(slot);
    uint64_t troops = 0;
    for (const auto& [place, unit] : saved) troops += unit.nNum3;

    Object& row = formation_obj->AddRow(SlotName(slot));
    row.Child<Label>("Name")->SetText("Formation " + std::to_string(slot));
    row.Child<Label>("Troops")->SetText(saved.empty() ? "Empty"
                                                      : std::to_string(troops) + " troops");
    if (!saved.empty()) {
      const ArmyUnit& first = saved.begin()->second;
      row.Child<Sprite>("Icon")->SetArt(
          PelmCmn::GetIconFromSoldierID(first.nExcelID1, first.nLevel2));
    }
    row.Child<Button>("slot_btn")->on_click = [this, slot] { ShowDetail(slot); };
  }
  ShowDetail(1);
}

void ArmyFormationWin::ShowDetail(int32_t slot) {
  select_item = slot;
  for (const auto& row : formation_obj->object().children()) {
    row->Child<Object>("SelectBg")->Show(row->name() == SlotName(slot));
  }
  position_obj->Show(SavedIn(slot));
}

void ArmyFormationWin::SaveFormation() {
  if (!editor_ || editor_->formation().empty()) {
    return PelmCmn::ShowPromptWindow(false, PelmCmn::FormatTip(MB_TEXT::DEPLOY_TROOPS_FIRST));
  }
  engine::settings::SetText(SlotKey(select_item), FormationToText(editor_->formation()));
  PromptWithTip(MB_TEXT::SAVE_FORMATION_OK);
  DismissPanel();
}

void ArmyFormationWin::LoadFormation() {
  const Formation saved = SavedIn(select_item);
  if (saved.empty()) return WarnWithTip(MB_TEXT::FORMATION_IS_EMPTY);
  if (editor_) editor_->LoadFormation(saved);
  DismissPanel();
}
