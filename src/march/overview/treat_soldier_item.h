// A stack of wounded soldiers, and how many of them to heal. Each change calls
// RefreshTreaGoldAndDiamond on the panel that contains the row.
#pragma once
#include "army/troop_icon.h"
#include "protocol/units.h"
#include "shell/parts/count_chooser.h"

class TreatSoldierItem : public Component {
 public:
  void InitialTreatData(const HurtArmyUnit& treat_data);
  const HurtArmyUnit& unit() const { return now_unit; }
  uint32_t count() const { return treat_num->count(); }

  Field<TroopIcon> soldier_icon;
  Field<Label> soldier_name, hurt_num;
  Field<CountChooser> treat_num;
  BOOST_DESCRIBE_CLASS(TreatSoldierItem, (), (soldier_icon, soldier_name, hurt_num, treat_num), (),
                       ())

 private:
  HurtArmyUnit now_unit;
};
