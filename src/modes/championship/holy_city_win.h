// A holy city: in the grail war's list, and on the map before an attack.
#pragma once
#include "march/formation/troop_cells.h"
#include "protocol/championship.h"
#include "world/map_target_win.h"

class HolyCityItem : public Component {
 public:
  void InitialData(const CupWarCityListUnit& city_data);

  Field<Sprite> city_icon;
  Field<Label> city_name, grail_num_label, force_label;
  Field<ProgressBar> force_slider;
  BOOST_DESCRIBE_CLASS(HolyCityItem, (),
                       (city_icon, city_name, grail_num_label, force_label, force_slider), (), ())
};

class HolyCityWin : public MapTargetWin {
 public:
  static constexpr const char* kPath = "HolyGrailWar/HolyCityWin";
  void InitialData(const STC_GAMECMD_CUP_WAR_GET_CITY_T& info,
                   const std::vector<CombatArmyUnit>& army_array);
  void AskAgain() override;
  void AttackTarget();

  Field<Sprite> city_icon;
  Field<Label> city_label, force_label, pos_label;
  Field<ProgressBar> force_slider;
  Field<List> reward_obj;
  Field<EnemyCells> troops_obj;
  BOOST_DESCRIBE_CLASS(HolyCityWin, (MapTargetWin),
                       (AttackTarget, city_icon, city_label, force_label, pos_label, force_slider,
                        reward_obj, troops_obj),
                       (), ())
};
