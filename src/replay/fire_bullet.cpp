/*
 * Sends single shots across a side, driven by two tables with a row for each kind of troop and
 * side. Fire and BeFired pick a row and work out where the flight starts; Fly then dresses the
 * picture, starts the flight and adds a trail. Shot and trail are separate objects, each with its
 * own end: the shot goes when it arrives, the trail when it has faded.
 */
#include "replay/fire_bullet.h"

#include <numbers>

#include "engine/layout/layout.h"

struct FireBullet::Shot {
  int32_t soldier_type;
  bool left;  // whether the shot is seen on the left side
  const char* art;
  field::Angles angles;
  Vec offset;  // from the muzzle to the shot's start, or from the target to its end
  Vec way;
  float seconds;
  Vec shift{};  // moves what is drawn, but not the object itself
};

// Follow this with Fire or BeFired: they start the flight or, if the tables have no row, destroy
// the shot at once.
FireBullet& FireBullet::In(Object& root) {
  return *engine::BuildLayout("Battle/Shot", root, "Shot").Child<FireBullet>("Shot");
}

const FireBullet::Shot* FireBullet::Find(std::span<const Shot> shots, int32_t soldier_type,
                                         bool left) {
  for (const Shot& shot : shots)
    if (shot.soldier_type == soldier_type && shot.left == left) return &shot;
  return nullptr;
}

void FireBullet::Fire(const BattleMatrixData& matrix_data, Vec obj_pos) {
  static constexpr Shot kOutgoing[] = {
      {SWORDSMAN, true, "tank_bullet", {0, 0, 88}, {}, {0, 100}, .06f},
      {SWORDSMAN, false, "tank_bullet", {0, 0, 88}, {}, {0, 100}, .06f},
      {ARCHER, true, "howitzer_fire_bullet", {0, 0, 100}, {4, 5}, {-15, 100}, .15f},
      {ARCHER, false, "howitzer_fire_bullet", {0, 0, 71}, {}, {140, 388}, .5f},
      {CAVALRY, true, "aircraft_bullet", {0, 0, 50}, {}, {0, 100}, .15f},
      {CAVALRY, false, "aircraft_bullet", {0, 0, 50}, {}, {0, 100}, .15f},
      {CATAPULT, true, "rocket_fire_bullet", {0, 0, 100}, {}, {-15, 100}, .15f},
      {CATAPULT, false, "rocket_fire_bullet", {0, 0, 65}, {}, {150, 328}, .15f}};
  const Shot* shot = Find(kOutgoing, matrix_data.SoldierID, matrix_data.Attack);
  if (!shot) return object().Destroy();
  // The flight starts at the muzzle and the offset: an ARCHER's shot on the left goes from (4, 5)
  // to (-11, 105), counted from obj_pos.
  Fly(*shot, obj_pos + shot->offset, matrix_data.Attack);
}

void FireBullet::BeFired(const BattleMatrixData& from_matrix_data,
                         const BattleMatrixData& to_matrix_data, Vec obj_pos) {
  static constexpr Shot kIncoming[] = {
      {SWORDSMAN, true, "tank_bullet", {180, 0, 91}, {56, 154}, {0, -100}, .06f},
      {SWORDSMAN, false, "tank_bullet", {0, 0, 268}, {57, 149}, {0, -100}, .06f},
      {CAVALRY, true, "aircraft_bullet", {0, 0, -90}, {55, 250}, {0, -100}, .1f, {-8, -80}},
      {CAVALRY, false, "aircraft_bullet", {0, 0, -90}, {50, 350}, {0, -100}, .1f, {18, -208}},
      {ARCHER, true, "howitzer_bullet", {0, 0, 300}, {43, 174}, {46, -80}, .05f},
      {ARCHER, false, "howitzer_bullet", {0, 180, 342}, {50, 110}, {-100, -30}, .05f, {24, 22}},
      {FLEET_ARTILLERY, true, "howitzer_bullet", {0, 0, 300}, {36, 161}, {50, -80}, .05f},
      {FLEET_ARTILLERY,
       false,
       "howitzer_bullet",
       {0, 180, 342},
       {50, 110},
       {-100, -30},
       .05f,
       {24, 22}},
      {CATAPULT, true, "rocket_bullet", {0, 0, 300}, {40, 164}, {50, -80}, .08f},
      {CATAPULT, false, "rocket_bullet", {0, 180, 342}, {89, 123}, {-100, -30}, .08f},
      {FLEET_MISSILE, true, "fleet_rocket", {0, 0, -116.5f}, {6, 165}, {160, -75}, .12f},
      {FLEET_MISSILE, false, "fleet_rocket", {0, 0, 64.5f}, {100, 109}, {-200, 85}, .15f}};
  // The kind comes from the shooter but the side from the target, in whose space the shot is
  // drawn.
  const Shot* shot = Find(kIncoming, from_matrix_data.SoldierID, to_matrix_data.Attack);
  if (!shot) return object().Destroy();
  // Here the offset is where the flight ends, so the way is taken off to find the start. For an
  // ARCHER's shot on the left, (43, 174) - (46, -80) gives a start at (-3, 254) from the target.
  Fly(*shot, obj_pos + shot->offset - shot->way, to_matrix_data.Attack);
}

void FireBullet::Fly(const Shot& shot, Vec from, bool left) {
  // The places above are this far from where the pictures meet muzzles and targets.
  const Vec shift = (left ? Vec{-47, -160} : Vec{-68, -132}) + shot.shift;
  Object& picture = bullet_sprite->object();
  bullet_sprite->SetArt(shot.art);
  // Divided by kSize because the parent's scale shrinks it again: -47 becomes -94 here and -47 on
  // the field. The size goes on the parent since Rotate sets the picture's own scale.
  picture.SetPosition(shift / kSize);
  field::Rotate(picture, shot.angles);
  object().SetScale({kSize, kSize});
  object().SetPosition(from);
  field::FlyTo(object(), from + shot.way, shot.seconds);

  // On a long flight, the shot fades where it leaves its own half of the field.
  constexpr float kLongFlight = 250, kToTheBlade = 140;
  // For the way (140, 388), about 412 long, this is .34: the picture fades within .17 s of the .5
  // s flight, and the trail stops there, too.
  const float seen = shot.way.Length() > kLongFlight ? kToTheBlade / shot.way.Length() : 1;
  if (seen < 1) engine::BeginFade(picture, 0, shot.seconds * seen, engine::Ease::kIn);
  Object& trail = object().parent()->Add("Trail");
  trail.SetDepth(object().depth() + .001f);
  // The trail hangs beside the shot, not under it, so it outlives it and needs the shift
  // undivided.
  trail.Add<ShotTrail>().Follow(from + shift, shot.way * seen, shot.seconds * seen);
}

void ShotTrail::Follow(Vec from, Vec way, float seconds) {
  constexpr float kTrailFadeSeconds = .3f;
  length_ = way.Length();
  seconds_ = seconds;
  begun_ = engine::Now();
  object().SetPosition(from);
  // Turns the x axis along the way, so that Draw can work on a flat line: a way of (0, 100) gives
  // 90 degrees.
  object().SetTurn(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
  engine::BeginFade(object(), 0, seconds + kTrailFadeSeconds, engine::Ease::kIn,
                    [](Tween& fade) { fade.object().Destroy(); });
}

// Drawn in pieces that grow wider and brighter towards the shot.
void ShotTrail::Draw(engine::Painter& painter) {
  constexpr int kTrailPieces = 6;
  const float flown = std::min(1.f, static_cast<float>(engine::Now() - begun_) / seconds_);
  // The pieces share only the part flown so far, so the streak stretches with the shot: a way of
  // 120, half flown, has pieces of 10.
  const float piece = length_ * flown / kTrailPieces;
  for (int i = 0; i < kTrailPieces; ++i) {
    const auto at = static_cast<float>(i);
    // Opacity runs from 50 to 210. It has to fit in a byte, which an eighth piece would exceed
    // with 274.
    painter.Fill({{(at + .5f) * piece, 0}, {piece, .9f + at * .35f}},
                 {255, 243, 196, static_cast<uint8_t>(50 + i * 32)});
  }
}
