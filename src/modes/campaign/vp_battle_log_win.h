// The results of a victory in the campaign.
//
//   VPBattleLogWin::OpenWindow().InitialByCombatData(battle, stars);
#pragma once
#include "modes/battle_result_win.h"
#include "replay/loot_and_losses.h"

// The report: the stars, which appear one by one, loot, losses, and a replay of the battle.
class VPBattleLogWin : public Window {
 public:
  static constexpr const char* kPath = "VP/VPBattleLogWin";
  static VPBattleLogWin& OpenWindow();

  void InitialByCombatData(const CombatData& combat_data, uint32_t star);
  void WatchBattle();
  void DismissPanel() override;

  Field<Object> star_obj;
  Field<Sprite> result_icon;
  Field<BattleLoot> loot;
  Field<BattleLosses> losses;
  BOOST_DESCRIBE_CLASS(VPBattleLogWin, (Window), (WatchBattle, star_obj, result_icon, loot, losses),
                       (), ())

 private:
  Routine StarShow(uint32_t star_num);
  static void StarAnimPlay(Object& star);

  CombatData now_combat_data;
};

// A short version: all stars at once, and the loot by name.
class VPBattleResultWin : public BattleResultWin {
 public:
  static constexpr const char* kPath = "VP/VPBattleResultWin";
  void InitialByCombatData(const CombatData& combat_data, uint32_t star);

  Field<Object> star_obj;
  BOOST_DESCRIBE_CLASS(VPBattleResultWin, (BattleResultWin), (star_obj), (), ())
};
