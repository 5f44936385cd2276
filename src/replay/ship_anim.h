// The strike of a ship: the field darkens, and the ship appears, fires and disappears again. It
// reports nothing; the hits begin while the ship is still in sight.
#pragma once
#include <functional>

#include "replay/field.h"

class ShipAnim : public Component {
 public:
  static constexpr float kSize = 1.25f;

  Field<Tween> bg_tween;  // darkens the field when it plays forward
  Field<Object> ship;
  BOOST_DESCRIBE_CLASS(ShipAnim, (), (bg_tween, ship), (), ())

 protected:
  // The field begins to brighten after `brightens` seconds, and the ship is gone after `closes`.
  void Appear(double brightens, double closes);
  void After(double delay, std::function<void()> action);

 private:
  Routine Delay(double delay, std::function<void()> action);
};

class ShipArtilleryAnim : public ShipAnim {
 public:
  void Fire();

  Field<AnimatedSprite> ship_anim, gun_anim1, gun_anim2, fire_anim1, fire_anim2;
  BOOST_DESCRIBE_CLASS(ShipArtilleryAnim, (ShipAnim),
                       (ship_anim, gun_anim1, gun_anim2, fire_anim1, fire_anim2), (), ())
};

class ShipMissileAnim : public ShipAnim {
 public:
  void Fire();

  Field<Sprite> flash_sprite;
  Field<AnimatedSprite> rocket_anim;  // the ship with its hatches
  Field<AnimatedSprite> fire_anim1, fire_anim2, fire_anim3, fire_anim4, fire_anim5, fire_anim6;
  BOOST_DESCRIBE_CLASS(ShipMissileAnim, (ShipAnim),
                       (flash_sprite, rocket_anim, fire_anim1, fire_anim2, fire_anim3, fire_anim4,
                        fire_anim5, fire_anim6),
                       (), ())

 private:
  void FireVolley(AnimatedSprite& first, AnimatedSprite& second);
  void FireRocket(Vec from);
};
