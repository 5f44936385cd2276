// What a challenge has brought, shown when its replay ends.
//
//   OpenWindow<ArenaWonWin>().InitialByCombatData(battle);
#pragma once
#include "battle/combat_data.h"
#include "shell/windows/window.h"

class ArenaResultWin : public Window {
 public:
  void InitialByCombatData(const CombatData& combat_data);

  Field<List> reward_grid;
  Field<Object> no_loot;
  BOOST_DESCRIBE_CLASS(ArenaResultWin, (Window), (reward_grid, no_loot), (), ())

 private:
  static void ShowReward(Object& row, const LootUnit& loot_unit);
};

class ArenaWonWin : public ArenaResultWin {
 public:
  static constexpr const char* kPath = PrefabName::ArenaWonWin;
  BOOST_DESCRIBE_CLASS(ArenaWonWin, (ArenaResultWin), (), (), ())
};

class ArenaLoseWin : public ArenaResultWin {
 public:
  static constexpr const char* kPath = PrefabName::ArenaLoseWin;
  BOOST_DESCRIBE_CLASS(ArenaLoseWin, (ArenaResultWin), (), (), ())
};
