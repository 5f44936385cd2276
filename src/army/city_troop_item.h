// Troops that stand inside the city, or on its wall with their number.
#pragma once
#include "protocol/units.h"
#include "shell/engine_names.h"

class CityTroopItem : public Component {
 public:
  void InitialData(const ArmyUnit& army_unit);         // one stack in stock
  void InitialDefenseData(const ArmyUnit& army_unit);  // one place on the wall
  void OpenTroopInfo();
  void OpenDefenseTroopInfo();

  void Created() override;
  // Not a button: buttons are a finger wide, and troops in the city are closer together.
  bool Touchable() const override { return true; }
  void Tap() override { figure ? OpenDefenseTroopInfo() : OpenTroopInfo(); }
  BOOST_DESCRIBE_CLASS(CityTroopItem, (), (), (), ())

 private:
  // Only troops on the wall have these. Inside the city there is no room for numbers, and the
  // layout has a fixed picture for each kind of troops.
  Field<Label> num_label;
  Field<Object> num_bg;
  Field<engine::AnimatedSprite> defense_troop_anim;
  Field<Object> figure;  // the whole figure; its offset depends on the troops

  ArmyUnit now_unit;
};
