// The six places of a formation, to be filled: a tap on an empty one asks which troops, a tap on a
// full one clears it. It wants some 230 x 160, or more.
//
//   <use layout="March/FormationEditor" name="position_obj" .../>
//   position_obj->on_change = [this] { ShowPower(); };
//   position_obj->Edit(select_soldier_map);
#pragma once
#include <functional>

#include "march/formation/troop_cells.h"

class FormationEditor : public Component {
 public:
  // Shows the formation and changes it in place, so it must live as long as the window. `standing`
  // are troops that the server has in this formation already: they are free to be placed again.
  void Edit(Formation& formation, std::vector<ArmyDeploy> standing = {});
  const Formation& formation() const { return *formation_; }
  std::function<void()> on_change;  // after each of the changes below

  void OpenSelectSoldierWin(int32_t position);
  void FinishSelectSoldier(int32_t position, const ArmyUnit& select_soldier, uint32_t soldier_num);
  void UnSelectSoldier(int32_t position);
  void MaxForce();
  void OpenFormationWin();
  void LoadFormation(Formation saved);  // as far as command and troops go

  BOOST_DESCRIBE_CLASS(FormationEditor, (), (), (), ())

 private:
  bool FitToTroops(Formation& formation) const;  // false: there are too few of some
  void Show();
  void Changed();

  Formation none_;
  Formation* formation_ = &none_;
  std::vector<ArmyDeploy> standing_;
};

// One place of it, for a march and on the wall alike.
class SoldierPositionItem : public Component {
 public:
  void InitialData(FormationEditor& editor, int32_t position);

  Field<TroopCell> cell;
  Field<Button> icon_btn;
  Field<Object> clear_icon, add_icon;
  BOOST_DESCRIBE_CLASS(SoldierPositionItem, (), (cell, icon_btn, clear_icon, add_icon), (), ())
};
