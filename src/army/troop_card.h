// What one kind of troops can do.
#pragma once
#include "config/tables/army_tables.h"
#include "shell/engine_names.h"

class TroopCard : public Component {
 public:
  void InitialData(const SoldierMBInfo& soldier_info);
  void ShowAttackView(int32_t soldier_type);  // which of the enemy's places it strikes

  Field<Sprite> soldier_icon;
  Field<Label> soldier_name, have_soldier_label, soldier_atk, soldier_def, load_label,
      death_rate_label, strong_label, weak_label, soldier_talent_label;
  Field<Object> defender_obj;  // holds "defender1", "defender2" ...
  BOOST_DESCRIBE_CLASS(TroopCard, (),
                       (soldier_icon, soldier_name, have_soldier_label, soldier_atk, soldier_def,
                        load_label, death_rate_label, strong_label, weak_label,
                        soldier_talent_label, defender_obj),
                       (), ())
};
