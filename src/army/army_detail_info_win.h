// The details of one kind of troops, with the bonuses from research, skills, equipment and guild.
#pragma once
#include "army/troop_card.h"
#include "protocol/units.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

class ArmyDetailInfoWin : public Window {
 public:
  static constexpr const char* kPath = "March/ArmyDetailInfoWin";
  // Set this to have the next InitialData count the troops on the wall instead of the stock.
  static inline bool& show_defense_troop = PerLogin<bool>();
  void InitialData(const ArmyUnit& soldier_unit);  // ignores the unit's number
  void Refresh() override;

  Field<TroopCard> troop_card;
  Field<Label> soldier_desc, atk_label, def_label, crit_label, resist_label, accurate_label,
      avoid_label;
  BOOST_DESCRIBE_CLASS(ArmyDetailInfoWin, (Window),
                       (InitialData, troop_card, soldier_desc, atk_label, def_label, crit_label,
                        resist_label, accurate_label, avoid_label),
                       (), ())

 private:
  ArmyUnit now_unit_;
  bool on_wall_ = false;
};
