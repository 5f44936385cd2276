// The page on which the player sets the guard of his wall.
#pragma once
#include "march/formation/command_panel.h"
#include "march/formation/formation_editor.h"

class CityDefensePanel : public Component {
 public:
  void InitialDefenseData();  // begins anew with the guard that stands
  void RefreshData();
  void MaxForce() { position_obj->MaxForce(); }
  void OpenFormationWin() { position_obj->OpenFormationWin(); }
  void SaveDefense();
  void SetAutoAcceptAssist();
  void Created() override;

  Field<FormationEditor> position_obj;
  Field<CommandPanel> command_panel;
  Field<CheckBox> auto_accept_assist;
  Field<List> stock_grid;  // who could still be placed
  Field<Object> no_stock_obj;
  BOOST_DESCRIBE_CLASS(CityDefensePanel, (),
                       (MaxForce, OpenFormationWin, SaveDefense, SetAutoAcceptAssist, position_obj,
                        command_panel, auto_accept_assist, stock_grid, no_stock_obj),
                       (), ())
};
