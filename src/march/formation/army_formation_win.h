// Three formations that the player has saved on this device, for marches and the wall alike.
#pragma once
#include "march/formation/formation_editor.h"
#include "shell/windows/window.h"

class ArmyFormationWin : public Window {
 public:
  static constexpr const char* kPath = "March/ArmyFormationWin";
  void InitialData(FormationEditor& editor);  // `editor`: where to save from and load into
  void ShowDetail(int32_t slot);              // 1 to 3
  void SaveFormation();
  void LoadFormation();

  Field<List> formation_obj;
  Field<TroopCells> position_obj;  // what the chosen slot holds
  BOOST_DESCRIBE_CLASS(ArmyFormationWin, (Window),
                       (SaveFormation, LoadFormation, formation_obj, position_obj), (), ())

 private:
  Ref<FormationEditor> editor_;
  int32_t select_item = 1;
};
