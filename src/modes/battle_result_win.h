// The loot of a battle, item by item, shown when the replay ends.
#pragma once
#include "battle/combat_data.h"
#include "shell/windows/window.h"

class BattleResultWin : public Window {
 public:
  void InitialByCombatData(const CombatData& combat_data);

  Field<List> reward_grid;
  Field<Object> no_loot;
  BOOST_DESCRIBE_CLASS(BattleResultWin, (Window), (reward_grid, no_loot), (), ())

 private:
  static void ShowReward(Object& row, const LootUnit& loot_unit);
};
