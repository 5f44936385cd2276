// The outcome of a challenge.
//
//   OpenWindow<ArenaWonWin>().InitialByCombatData(battle);
#pragma once
#include "modes/battle_result_win.h"

class ArenaWonWin : public BattleResultWin {
 public:
  static constexpr const char* kPath = "Arena/ArenaWonWin";
  BOOST_DESCRIBE_CLASS(ArenaWonWin, (BattleResultWin), (), (), ())
};

class ArenaLoseWin : public BattleResultWin {
 public:
  static constexpr const char* kPath = "Arena/ArenaLoseWin";
  BOOST_DESCRIBE_CLASS(ArenaLoseWin, (BattleResultWin), (), (), ())
};
