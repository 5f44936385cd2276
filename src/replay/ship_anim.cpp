/*
 * Plays the strikes of ships as timetables. Each Fire first calls Appear, which frames the strike
 * with darkening and fading, and then books its own steps with After. All delays count from the
 * call to Fire and run side by side, so the steps can be booked in any order.
 */
#include "replay/ship_anim.h"

#include "replay/fire_bullet.h"
#include "shell/scene/sound_manager.h"

void ShipAnim::Appear(double brightens, double closes) {
  object().Show();
  bg_tween->PlayForward();
  ship->SetScale({kSize, kSize});
  ship->SetAlpha(0);
  engine::BeginFade(*ship, 1, .15f);
  // The ship fades for the whole time left before the object is hidden: with 1.6 and 2, that is .4
  // s.
  After(brightens, [this, left = static_cast<float>(closes - brightens)] {
    bg_tween->PlayBackward();
    engine::BeginFade(*ship, 0, left);
  });
  After(closes, [this] { object().Hide(); });
}

void ShipAnim::After(double delay, std::function<void()> action) {
  Run("Delay", Delay(delay, std::move(action)));
}

Routine ShipAnim::Delay(double delay, std::function<void()> action) {
  co_await Wait(delay);
  action();
}

void ShipArtilleryAnim::Fire() {
  Appear(1.6, 2);
  After(.1, [this] {
    gun_anim1->Play();
    gun_anim2->Play();
  });
  After(.7, [this] {
    for (const auto& blast : {fire_anim1, fire_anim2}) {
      field::PlayOnce(*blast);
      SoundManager::PlayArtilleryFire();
    }
    ship_anim->Play();
  });
  After(2, [this] {
    gun_anim1->SetArt("artillery/gun/0");
    gun_anim2->SetArt("artillery/gun/0");
  });
}

void ShipMissileAnim::Fire() {
  Appear(2, 2.5);
  After(.2, [this] { rocket_anim->Play(); });
  // The five sounds fall between .3 and .9 s, before the first volley at 1.2.
  for (int hatch = 0; hatch < 5; ++hatch) After(.3 + hatch * .15, SoundManager::PlayMissileOpen);
  After(1.2, [this] { FireVolley(*fire_anim1, *fire_anim2); });
  After(1.4, [this] { FireVolley(*fire_anim3, *fire_anim4); });
  // These rockets fly for .5 s and arrive at 2.1, before Appear hides everything at 2.5.
  After(1.6, [this] { FireVolley(*fire_anim5, *fire_anim6); });
  After(2.5, [this] { rocket_anim->SetArt("missile/rocket/0"); });
}

void ShipMissileAnim::FireVolley(AnimatedSprite& first, AnimatedSprite& second) {
  for (AnimatedSprite* blast : {&first, &second}) {
    field::PlayOnce(*blast);
    FireRocket(blast->object().position().xy());
  }
  SoundManager::PlayMissileFire();
  flash_sprite->object().SetAlpha(0);
  // Up and down take .2 s together, which is the gap between volleys, so each flash is over when
  // the next begins.
  engine::BeginFade(flash_sprite->object(), 1, .1f, engine::Ease::kLinear,
                    [](Tween& flash) { engine::BeginFade(flash.object(), 0, .1f); });
}

void ShipMissileAnim::FireRocket(Vec from) {
  // As a child of the ship, the rocket takes on its scale and can start at the blast's position
  // unchanged.
  Object& rocket = ship->Add("Rocket");
  rocket.Add<ScenePicture>().SetArt("fleet_rocket");
  rocket.SetScale({FireBullet::kSize, FireBullet::kSize});
  rocket.SetPosition(from);
  field::FlyTo(rocket, from + Vec{0, 500}, .5f);
}
