// A troop that stands in the city or on its wall, with its number.
#pragma once
#include "protocol/units.h"
#include "shell/engine_names.h"

class CityTroopItem : public Component {
 public:
  void InitialData(const ArmyUnit& army_unit);         // a stack of the stock
  void InitialDefenseData(const ArmyUnit& army_unit);  // one place on the wall
  void OpenTroopInfo();
  void OpenDefenseTroopInfo();

  void Created() override;
  // No button: those are a finger wide, and the figures in the yard stand closer than that.
  bool Touchable() const override { return true; }
  void Tap() override { figure ? OpenDefenseTroopInfo() : OpenTroopInfo(); }
  BOOST_DESCRIBE_CLASS(CityTroopItem, (), (), (), ())

 private:
  // Only on the wall: the yard is too crowded for numbers, and its figures never change.
  Field<Label> num_label;
  Field<Object> num_bg;
  Field<engine::AnimatedSprite> defense_troop_anim;
  Field<Object> figure;  // all of it; what stands here decides how far it is from its place

  ArmyUnit now_unit;
};
