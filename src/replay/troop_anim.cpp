/*
 * Moves the troops and makes them fire. InitialData adds the class that suits the cell's kind of
 * troop and lets it place its effects. While a troop drives it sways between two points; an attack
 * interrupts this with Recoil, which leads back into swaying. Each Attack shows its flashes in its
 * own rhythm and ends in AttackCallbackDelay, which starts the cell's HurtDelay.
 */
#include "replay/troop_anim.h"

#include "engine/platform/chance.h"
#include "replay/battle_side.h"
#include "replay/fire_bullet.h"
#include "replay/troop_places.h"
#include "shell/scene/sound_manager.h"

static void PlaceOnWheels(BattleMatrix& cell, const TroopPlaces& places, AnimatedSprite& smoke,
                          field::Angles flash_on_the_right) {
  const bool left = cell.now_matrix_data.Attack;
  field::Place(cell.dust_anim1->object(), places.dust1);
  field::Place(cell.dust_anim2->object(), places.dust2);
  for (const auto& dust : {cell.dust_anim1, cell.dust_anim2})
    dust->Play(left ? "dust/left" : "dust/right");
  field::Place(smoke.object(), places.smoke);
  field::Place(cell.fire_anim->object(), places.flash);
  // The effects are drawn for the left side, so only the right one needs them mirrored.
  if (left) return;
  field::Rotate(smoke.object(), {0, 180, 0});
  field::Rotate(cell.fire_anim->object(), flash_on_the_right);
}

// ---- what all share

TroopAnim* TroopAnim::InitialData(BattleMatrix& matrix) {
  Object& object = matrix.object();
  const int32_t type = matrix.now_matrix_data.SoldierID;
  TroopAnim* made = nullptr;
  if (type == SWORDSMAN) made = &object.Add<TankAnim>();
  if (type == ARCHER) made = &object.Add<HowitzerAnim>();
  if (type == CAVALRY) made = &object.Add<AircraftAnim>();
  if (type == CATAPULT) made = &object.Add<RocketAnim>();
  if (!made) return nullptr;
  made->original_pos = object.position().xy();
  made->PlaceEffects();
  return made;
}

BattleMatrix& TroopAnim::cell() const { return *object().Get<BattleMatrix>(); }
bool TroopAnim::left() const { return cell().now_matrix_data.Attack; }
int32_t TroopAnim::level() const { return cell().now_matrix_data.SoldierLevel; }

void TroopAnim::StartMove() { Run("StartMoveDelay", StartMoveDelay()); }

Routine TroopAnim::StartMoveDelay() {
  // A random delay in steps of .2 s keeps the troops from swaying in unison.
  const int steps = engine::Between(1, 9);
  co_await Wait(steps * .2);
  MoveAmim();
}

void TroopAnim::MoveAmim() {
  if (!move) return;
  // The target is reckoned from original_pos, not from where the troop is, so repeated starts
  // don't make it drift.
  engine::BeginMove(object(), original_pos - Vec{0, 5}, 1.5f, engine::Ease::kLinear).repeat =
      engine::Repeat::kPingPong;
}

void TroopAnim::StopMove() {
  Stop("StartMoveDelay");
  engine::TweenOf(object(), Tween::Kind::kPosition).Switch(false);
  // Without this, the end of a later recoil would set the troop swaying again.
  move = false;
}

void TroopAnim::Recoil(float by, float seconds) {
  // A start that is still waiting would otherwise break into the recoil; the sway begins after the
  // return instead.
  Stop("StartMoveDelay");
  const auto move_back = [this](Tween&) {
    engine::BeginMove(object(), original_pos, 1, engine::Ease::kLinear,
                      [this](Tween&) { MoveAmim(); });
  };
  // Starts from the present position, so quick shots add up. A howitzer kicked back by 6 has
  // returned about 2 when it fires again after .4 s, and goes to nearly 10. With by = 0, the troop
  // just holds still for that time.
  engine::BeginMove(object(), object().position().xy() - Vec{0, by}, seconds, engine::Ease::kLinear,
                    move_back);
}

void TroopAnim::FireGun(const char* flash, std::optional<Vec> muzzle) {
  field::PlayOnce(*cell().fire_anim, flash);
  field::PlayOnce(*cell().tank_smoke_anim, "tank/smoke");
  Shoot(muzzle ? object().position().xy() + *muzzle : Vec{});
}

void TroopAnim::Shoot(Vec from) {
  FireBullet::In(*cell().side().root).Fire(cell().now_matrix_data, from);
}

void TroopAnim::AttackCallbackDelay() { cell().Run("HurtDelay", cell().HurtDelay(.5)); }

// ---- tanks: one shot

void TankAnim::PlaceEffects() {
  PlaceOnWheels(cell(), TankPlaces(left(), level()), *cell().tank_smoke_anim, {180, 0, 128});
}

void TankAnim::Attack(const BattleTickData&) {
  Recoil(10, .05f);
  FireGun("tank_fire", TankPlaces(left(), level()).muzzle);
  SoundManager::PlayTankFire();
  AttackCallbackDelay();
}

// ---- howitzers: one shot for each target

std::string HowitzerAnim::GetHowitzerAnimName(bool attack, int32_t level) {
  return "howitzer/attack/level" + std::to_string(level) + (attack ? "/left" : "/right");
}

void HowitzerAnim::PlaceEffects() {
  PlaceOnWheels(cell(), HowitzerPlaces(left(), level()), *cell().tank_smoke_anim, {180, 0, 128});
}

void HowitzerAnim::Attack(const BattleTickData& tick) {
  // Only the number of targets is handed on, so the routine doesn't depend on the tick after this
  // call returns.
  Run("AttackCoroutine", AttackCoroutine(tick.DefenseData.size()));
}

Routine HowitzerAnim::AttackCoroutine(size_t attack_step) {
  while (attack_step > 0) {
    Recoil(6, .05f);
    cell().TroopAnimation->Play(GetHowitzerAnimName(left(), level()));
    FireGun("howitzer_fire", HowitzerPlaces(left(), level()).muzzle);
    SoundManager::PlayHowitzerFire();
    // Waits only between shots: three targets are fired at after 0, .4 and .8 s, and the callback
    // follows the last one directly. Without targets there is no shot, but the callback still
    // comes.
    if (--attack_step > 0) co_await Wait(.4);
  }
  AttackCallbackDelay();
}

// ---- aircraft: a burst from each wing

void AircraftAnim::PlaceEffects() {
  constexpr float kAircraftDepth = -.07f;  // in front of the troops next to it
  // Added to the depth that the cell already has, so this must run once only. At .0005 for each
  // unit of height, .07 outweighs neighbours up to 140 units lower.
  object().SetDepth(object().depth() + kAircraftDepth);
  const AircraftPlaces& places = AircraftGuns(left(), level());
  // The defender's aircraft are drawn this far from where their guns are placed.
  const Vec shift = left() ? Vec{} : level() >= 1 && level() <= 3 ? Vec{-2, 28} : Vec{-40, -4};
  for (const auto& [flash, at] : {std::pair{cell().fire_anim, places.left_gun},
                                  std::pair{cell().second_fire_anim, places.right_gun}}) {
    // Place halves x and y, the shift included: 28 here moves the flash by 14.
    field::Place(flash->object(), {at.x + shift.x, at.y + shift.y, at.z});
    flash->rate = 150;
    field::Rotate(flash->object(), places.angles);
  }
}

void AircraftAnim::Attack(const BattleTickData&) {
  Recoil(0, 1);
  Run("FireBullet", FireBullets());
  AttackCallbackDelay();
}

Routine AircraftAnim::FireBullets() {
  const std::array flashes{cell().fire_anim, cell().second_fire_anim};
  for (const auto& flash : flashes) {
    flash->Play("aircraft_fire");
    SoundManager::PlayAirecraftFire();
    co_await Wait(.2);
    // Clears the flash after .2 s, however long its clip is, just before the other wing fires.
    flash->SetArt("");
  }
}

// ---- rocket launchers: six rockets

void RocketAnim::PlaceEffects() {
  PlaceOnWheels(cell(), RocketPlaces(left(), level()), *cell().soot_anim, {180, 180, -27});
  cell().fire_anim->rate = 22;
}

void RocketAnim::Attack(const BattleTickData&) {
  // Holds the launcher still for a second, longer than the .5 s in which its rockets leave, so the
  // base that FireBullets reads once stays right.
  Recoil(0, 1);
  Run("StartFire", StartFire());
  // Flashes, rockets and sounds have different rhythms, so each has its own routine: flashes at 0
  // and .4 s, rockets every .1 s, sounds every .12 s.
  Run("FireBullet", FireBullets());
  Run("FireSound", FireSound());
  AttackCallbackDelay();
}

Routine RocketAnim::StartFire() {
  field::PlayOnce(*cell().soot_anim, "rocket/soot");
  field::PlayOnce(*cell().fire_anim, "rocket_fire");
  co_await Wait(.4);
  field::PlayOnce(*cell().fire_anim, "rocket_fire");
}

Routine RocketAnim::FireBullets() {
  static constexpr float kLeftTubes[] = {30, 20, 10}, kRightTubes[] = {-35, -30, -25};
  // value() throws if there is no muzzle, so RocketPlaces has to give one for each level that can
  // fire.
  const Vec base = object().position().xy() + RocketPlaces(left(), level()).muzzle.value();
  for (int shot = 0; shot < 6; ++shot) {
    // Goes through the three tubes twice: on the left at 30, 20, 10 and again at 30, 20, 10.
    Shoot(base + Vec{(left() ? kLeftTubes : kRightTubes)[shot % 3], 0});
    co_await Wait(.1);
  }
}

Routine RocketAnim::FireSound() {
  for (int i = 0; i < 5; ++i) {
    SoundManager::PlayRocketFire();
    co_await Wait(.12);
  }
}
