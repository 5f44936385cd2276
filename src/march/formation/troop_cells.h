// The six places of a formation, read-only. Both layouts need about 230 x 160 units, or more.
//
//   <use layout="March/TroopCells" name="position_obj" .../>   facing right, as the player's stand
//   position_obj->InitialData(army);
//
//   <use layout="March/EnemyCells" name="troops_obj" .../>     facing left, with attack and defence
//   troops_obj->InitialData(army, counts_at_first);
#pragma once
#include "army/troop_icon.h"
#include "march/formation/formation.h"
#include "protocol/battle.h"

// One place of a formation. The objects are named "Pos0" to "Pos5".
class TroopCell : public Component {
 public:
  void Show(const ArmyUnit& unit);
  void ShowVacant();

  Field<TroopIcon> SoldierIcon;  // its object also holds the labels
  Field<Label> SoldierName, Num;
  Field<Object> vacant_obj;
  BOOST_DESCRIBE_CLASS(TroopCell, (), (SoldierIcon, SoldierName, Num, vacant_obj), (), ())
};

class TroopCells : public Component {
 public:
  void InitialData(const std::vector<ArmyDeploy>& army_array);
  void Show(const Formation& formation);
  BOOST_DESCRIBE_CLASS(TroopCells, (), (), (), ())
};

// One place of an army that is worn down from fight to fight.
class GuildInstanceArmyItem : public Component {
 public:
  void InitialData(uint32_t full_num, const CombatArmyUnit& unit);
  void ShowVacant();

  Field<TroopIcon> soldier_icon;
  Field<Label> soldier_name_label, atk_label, def_label, soldier_num_label;
  Field<Object> vacant_obj;
  BOOST_DESCRIBE_CLASS(GuildInstanceArmyItem, (),
                       (soldier_icon, soldier_name_label, atk_label, def_label, soldier_num_label,
                        vacant_obj),
                       (), ())
};

class EnemyCells : public Component {
 public:
  // `full_nums`: how many troops each place had at first; where it is too short, as many as now.
  void InitialData(const std::vector<CombatArmyUnit>& army_array,
                   const std::vector<uint32_t>& full_nums = {});
  BOOST_DESCRIBE_CLASS(EnemyCells, (), (), (), ())
};

// The cell of a place, in any component that holds six of them.
template <class Cell>
Cell& CellAt(const Component& cells, int32_t place) {
  Object* const cell = cells.object().FindChild("Pos" + std::to_string(place));
  Cell* const found = cell ? cell->Below<Cell>() : nullptr;
  return found ? *found : engine::Blank<Cell>();
}
