// The page where the player chooses the troops that guard the city wall.
#pragma once
#include "march/formation/command_panel.h"
#include "march/formation/formation_editor.h"

class CityDefensePanel : public Component {
 public:
  void InitialDefenseData();  // starts over from the current guard
  void RefreshData();
  void MaxForce() { position_obj->MaxForce(); }
  void OpenFormationWin() { position_obj->OpenFormationWin(); }
  void SaveDefense();
  void SetAutoAcceptAssist();
  void Created() override;

  Field<FormationEditor> position_obj;
  Field<CommandPanel> command_panel;
  Field<CheckBox> auto_accept_assist;
  Field<List> stock_grid;  // troops that can still be placed
  Field<Object> no_stock_obj;
  BOOST_DESCRIBE_CLASS(CityDefensePanel, (),
                       (MaxForce, OpenFormationWin, SaveDefense, SetAutoAcceptAssist, position_obj,
                        command_panel, auto_accept_assist, stock_grid, no_stock_obj),
                       (), ())
};
