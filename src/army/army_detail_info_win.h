// All about one kind of troops, with what research, skills, equipment and guild add to it.
#pragma once
#include "army/troop_card.h"
#include "protocol/units.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

class ArmyDetailInfoWin : public Window {
 public:
  static constexpr const char* kPath = "March/ArmyDetailInfoWin";
  // The next filling counts those on the wall instead of the stock.
  static inline bool& show_defense_troop = OfThisLogin<bool>();
  void InitialData(const ArmyUnit& soldier_unit);  // its number plays no part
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
