// The enemy marches on their way to the player, and the troops of one of them.
#pragma once
#include "march/formation/troop_cells.h"
#include "march/march_manager.h"
#include "shell/windows/window.h"

class DefenseWarnWin : public Window {
 public:
  static constexpr const char* kPath = "March/DefenseWarnWin";
  void InitialData();
  void Refresh() override { InitialData(); }

  Field<List> situation_grid;
  Field<Object> no_attack_obj;
  BOOST_DESCRIBE_CLASS(DefenseWarnWin, (Window), (InitialData, situation_grid, no_attack_obj), (),
                       ())
};

class DefenseWarnItem : public Component {
 public:
  void InitialDefenseData(const Running<DefendMarchStatus>& march_data);
  void LocateEnemy();
  void CheckEnemyTroop();

  Field<Sprite> warn_icon;
  Field<Label> target_name, time_label, attacker_name;
  BOOST_DESCRIBE_CLASS(DefenseWarnItem, (),
                       (LocateEnemy, CheckEnemyTroop, warn_icon, target_name, time_label,
                        attacker_name),
                       (), ())

 private:
  void Arrived();

  DefendMarchStatus now_march_data;
};

class EnemyTroopWin : public Window {
 public:
  static constexpr const char* kPath = "March/EnemyTroopWin";
  // Where the troops come from; set by whoever asks for them.
  static inline uint32_t& posx = PerLogin<uint32_t>();
  static inline uint32_t& posy = PerLogin<uint32_t>();

  void InitialData(const std::vector<ArmyDeploy>& army_array);
  void LocateEnemy();

  Field<TroopCells> position_obj;
  Field<Label> origin_label;
  BOOST_DESCRIBE_CLASS(EnemyTroopWin, (Window), (LocateEnemy, position_obj, origin_label), (), ())
};
