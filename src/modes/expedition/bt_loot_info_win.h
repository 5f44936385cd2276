// What the treasure of a stage may hold, and a list of what it held.
#pragma once
#include "protocol/battle.h"
#include "shell/windows/window.h"

class BTLootInfoWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTLootInfoWin";
  void InitialData(uint32_t stage);

  Field<List> equip_grid;
  Field<Label> drop_desc1, drop_desc2;
  Field<Object> no_loot_obj;
  BOOST_DESCRIBE_CLASS(BTLootInfoWin, (Window), (equip_grid, drop_desc1, drop_desc2, no_loot_obj),
                       (), ())
};

// Nothing opens this window: the battle window shows the loot on its levels.
class BTResultWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTResultWin";
  void InitialData() { reward_grid->Clear(); }
  static void ShowReward(Object& reward_item, const LootUnit& loot_unit);

  Field<List> reward_grid;
  BOOST_DESCRIBE_CLASS(BTResultWin, (Window), (InitialData, reward_grid), (), ())
};
