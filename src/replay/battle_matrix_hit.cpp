// A cell under fire: the shot, the blast, the number, and what is left.
#include "engine/layout/layout.h"
#include "replay/battle_matrix.h"
#include "replay/battle_side.h"
#include "replay/fire_bullet.h"
#include "shell/scene/sound_manager.h"

namespace {

struct Hit {
  int32_t attacker_type;
  const char* clip;
  void (*sound)();
};

const Hit& HitOf(int32_t attacker_type) {
  static constexpr Hit kHits[] = {
      {SWORDSMAN, "tank/hit", SoundManager::PlayTankHit},
      {ARCHER, "howitzer/hit", SoundManager::PlayHowitzerHit},
      {CAVALRY, "aircraft/hit", SoundManager::PlayAirecraftHit},
      {CATAPULT, "rocket/hit", SoundManager::PlayRocketHit},
      {FLEET_MISSILE, "rocket/hit", SoundManager::PlayMissileHit},
      {FLEET_ARTILLERY, "howitzer/hit", SoundManager::PlayArtilleryHit}};
  static constexpr Hit kNone{0, "", [] {}};
  const auto hit = std::ranges::find(kHits, attacker_type, &Hit::attacker_type);
  return hit == std::end(kHits) ? kNone : *hit;
}

}  // namespace

void BattleMatrix::Defense(const BattleMatrixData& attacker_data,
                           const BattleResultData& defender_data, double delay, double hurt_delay) {
  if (defender_data.SoldierID > 0 || StrikesAll(attacker_data.SoldierID))
    Run("ShowDefenseAnimDelay", ShowDefenseAnimDelay(attacker_data, delay));
  Run("HurtDelay", HurtDelay(hurt_delay));
  Run("HurtFontDelay", HurtFontDelay(attacker_data.SoldierID, defender_data, delay + .2));
}

Routine BattleMatrix::ShowDefenseAnimDelay(BattleMatrixData attacker, double delay) {
  if (delay > 0) co_await Wait(delay);
  FireBullet::In(*side().root).BeFired(attacker, now_matrix_data, object().position().xy());
  if (attacker.SoldierID != CATAPULT) co_return;
  co_await Wait(.15);
  FireBullet::In(*side().root).BeFired(attacker, now_matrix_data, object().position().xy());
}

Routine BattleMatrix::HurtFontDelay(int32_t attacker_type, BattleResultData result, double delay) {
  co_await Wait(delay);
  HitOf(attacker_type).sound();
  if (now_matrix_data.Num < 1) {
    if (StrikesAll(attacker_type)) ShowRocketHole(attacker_type);
    co_return;
  }
  now_matrix_data.Num = result.Num;
  ShowHit(attacker_type);
  ShowHurt(result);
  if (result.Num > 0)
    troop_num_label->SetText(std::to_string(result.Num));
  else
    ShowDeadTroop();
}

void BattleMatrix::ShowHit(int32_t attacker_type) {
  if (now_matrix_data.SoldierID == CAVALRY && now_matrix_data.Num < 1) return;  // aircraft crash
  const bool left = now_matrix_data.Attack, strafed = attacker_type == CAVALRY;
  Vec at = !IsMachine() ? Vec{0, 16} : left ? Vec{20, 35.7f} : Vec{13, 25};
  if (strafed) at += left ? Vec{-15.5f, -24} : Vec{20, 12};
  field::Place(defense_anim->object(), {at.x, at.y, -5});
  field::Rotate(defense_anim->object(),
                strafed && left ? field::Angles{180, 0, 94} : field::Angles{});
  field::PlayOnce(*defense_anim, HitOf(attacker_type).clip);
}

// ---- the number

void BattleMatrix::ShowHurt(const BattleResultData& result) {
  if (result.Num < 1 && result.Hurt < 1) return;
  hurt_label->SetText(result.Miss ? "Miss" : std::to_string(result.Hurt));
  hurt_label->SetLook({.size = result.Crit ? 13 : 10.5f,
                       .color = engine::NamedColor(result.Crit   ? "amber"
                                                   : result.Miss ? "pale"
                                                                 : "cream"),
                       .align = engine::Align::kMiddle});
  for (const auto kind : {Tween::Kind::kPosition, Tween::Kind::kAlpha, Tween::Kind::kScale}) {
    Tween& tween = engine::TweenOf(hurt_label->object(), kind);
    tween.Reset();
    if (kind != Tween::Kind::kScale || result.Crit) tween.PlayForward();
  }
}

void BattleMatrix::HurtTweenPosEnd() { hurt_label->SetText(""); }

void BattleMatrix::ScaleFinish() {
  engine::TweenOf(hurt_label->object(), Tween::Kind::kScale).PlayBackward();
}

void HurtLabel::Draw(engine::Painter& painter) {
  if (text().empty()) return;
  engine::TextLook dark = look;
  dark.color = {11, 21, 38};
  constexpr Vec kOutlineOffsets[] = {{1.2f, -.3f},  {.85f, .55f},    {0, .9f},   {-.85f, .55f},
                                     {-1.2f, -.3f}, {-.85f, -1.15f}, {0, -1.5f}, {.85f, -1.15f}};
  for (const Vec beside : kOutlineOffsets) painter.Text(text(), dark, beside);
  painter.Text(text(), look, {});
}

// ---- what is left

void BattleMatrix::ShowDeadTroop() {
  troop_num_label->SetText("");
  num_bg->Hide();
  ShowTroop(DEAD);
  dust_anim1->object().Hide();
  dust_anim2->object().Hide();
  StopMove();
  side().ShockScreen();
  if (now_matrix_data.SoldierID == CAVALRY) {  // aircraft crash nose first, and leave no wreck
    if (now_matrix_data.Attack) field::Rotate(*troop_obj, {0, 180, 0});
    return;
  }

  // The wreck stays where it is on the ground, and the army leaves it behind.
  constexpr float kOutOfSight = 300;
  const Vec at = object().position().xy();
  troop_obj->MoveTo(*side().root);
  troop_obj->SetPosition(Vec3{at.x, at.y, field::kWreckDepth});
  troop_obj->SetTurn(object().turn());
  troop_obj->SetScale({field::kTroopSize, field::kTroopSize});
  field::FlyTo(*troop_obj, at - Vec{0, kOutOfSight}, kOutOfSight / field::kMarchSpeed);
  Run("DeadFireDelay", DeadFireDelay(.1));
}

Routine BattleMatrix::DeadFireDelay(double delay) {
  co_await Wait(delay);
  defense_fire_anim->Play("dead/fire");
}

void BattleMatrix::ShowRocketHole(int32_t attacker_type) {
  constexpr float kSeconds = 6;
  const Vec at = object().position().xy();
  Object& hole = engine::BuildLayout("Battle/Crater", *side().root, "Crater");
  hole.SetPosition(at);
  hole.SetTurn(object().turn());
  field::PlayOnce(*hole.Child<AnimatedSprite>("HitAnim"), HitOf(attacker_type).clip);
  field::FlyTo(hole, at - Vec{0, field::kMarchSpeed * kSeconds}, kSeconds);
}
