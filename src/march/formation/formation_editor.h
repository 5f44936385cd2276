// The six places of a formation, for editing: a tap on an empty one asks which troops to put there,
// a tap on a full one clears it. Needs about 230 x 160 units, or more.
//
//   <use layout="March/FormationEditor" name="position_obj" .../>
//   position_obj->on_change = [this] { ShowPower(); };
//   position_obj->Edit(select_soldier_map);
#pragma once
#include <functional>

#include "march/formation/troop_cells.h"

class FormationEditor : public Component {
 public:
  // Shows the formation and edits it in place, so it must live as long as the window. `standing`
  // are troops that the server already has in this formation: they are free to be placed again.
  void Edit(Formation& formation, std::vector<ArmyDeploy> standing = {});
  const Formation& formation() const { return *formation_; }
  std::function<void()> on_change;  // called after each of the changes below

  void OpenSelectSoldierWin(int32_t position);
  void FinishSelectSoldier(int32_t position, const ArmyUnit& select_soldier, uint32_t soldier_num);
  void UnSelectSoldier(int32_t position);
  void MaxForce();
  void OpenFormationWin();
  void LoadFormation(Formation saved);  // as far as command and stock allow

  BOOST_DESCRIBE_CLASS(FormationEditor, (), (), (), ())

 private:
  bool FitToTroops(Formation& formation) const;  // false if there are too few troops
  void Show();
  void Changed();

  Formation none_;
  Formation* formation_ = &none_;
  std::vector<ArmyDeploy> standing_;
};

// One place of the formation, for a march and on the wall alike.
class SoldierPositionItem : public Component {
 public:
  void InitialData(FormationEditor& editor, int32_t position);

  Field<TroopCell> cell;
  Field<Button> icon_btn;
  Field<Object> clear_icon, add_icon;
  BOOST_DESCRIBE_CLASS(SoldierPositionItem, (), (cell, icon_btn, clear_icon, add_icon), (), ())
};
