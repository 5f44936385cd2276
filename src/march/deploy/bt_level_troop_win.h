// The enemy of one level of an expedition or of the campaign.
//
//   .show_enemy = [stage, level] { OpenVPTroopsDetailWin(stage, level); }
#pragma once
#include "config/tables/expedition_tables.h"
#include "march/formation/troop_cells.h"
#include "shell/windows/window.h"

class BTLevelTroopWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTLevelTroopWin";
  // Shows the troops that are left, out of those that the level began with.
  void InitialBTArmy(uint32_t stage, uint32_t level, const std::vector<CombatArmyUnit>& army_array);
  void InitialVPArmy(const VictorPathInfo& vp_info, const std::vector<CombatArmyUnit>& army_array);

  Field<EnemyCells> troops_obj;
  BOOST_DESCRIBE_CLASS(BTLevelTroopWin, (Window), (troops_obj), (), ())
};

// Opens the window for a level of the campaign, whose army comes from the table.
void OpenVPTroopsDetailWin(uint32_t stage, uint32_t level);
