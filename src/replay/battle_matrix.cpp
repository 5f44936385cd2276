#include "replay/battle_matrix.h"

#include "engine/platform/trace.h"
#include "replay/battle_side.h"
#include "shell/format/format.h"

std::string BattleMatrix::GetTroopAnimName(bool attack, int32_t soldier_type, AnimType anim_type,
                                           int32_t level) {
  static constexpr const char* kTroopFolders[] = {"tank/", "howitzer/", "aircraft/", "rocket/"};
  if (soldier_type == CAVALRY && anim_type == DEAD) return "aircraft/dead";
  // Machines have only two sets of pictures: one up to level 110, and one up to 120.
  if (soldier_type == CATAPULT && level >= 100 && level <= 120) level = level <= 110 ? 110 : 120;
  const bool known = soldier_type >= SWORDSMAN && soldier_type <= CATAPULT;
  return std::string(known ? kTroopFolders[soldier_type - SWORDSMAN] : "") +
         (anim_type == DEAD ? "dead/" : "stay/") + "level" + std::to_string(level) +
         (attack ? "/left" : "/right");
}

BattleSide& BattleMatrix::side() const {
  auto* above = object().Above<BattleSide>();
  return above ? *above : engine::Blank<BattleSide>();
}

bool BattleMatrix::IsMachine() const {
  return now_matrix_data.SoldierID == CATAPULT && now_matrix_data.SoldierLevel >= 100;
}

// A level that has no picture of its own borrows one.
void BattleMatrix::ShowTroop(AnimType anim_type) {
  const auto clip = [&](int32_t level) {
    return GetTroopAnimName(now_matrix_data.Attack, now_matrix_data.SoldierID, anim_type, level);
  };
  const std::string own = clip(now_matrix_data.SoldierLevel);
  TroopAnimation->Play(engine::FindClip(own) ? own : clip(IsMachine() ? 120 : 5));
}

void BattleMatrix::InitialInactive(bool attack) {
  now_matrix_data.Attack = attack;
  TroopAnimation->SetArt("");
  troop_num_label->SetText("");
  num_bg->Hide();
}

void BattleMatrix::InitialMatrixData(const BattleMatrixData& data) {
  now_matrix_data = data;
  if (data.Num < 1) return InitialInactive(data.Attack);
  constexpr float kPlateScale = .6f;
  const auto plate = static_cast<float>(15 + 9 * PelmCmn::GetNumLength(data.Num));
  troop_num_label->SetText(std::to_string(data.Num));
  num_bg->SetSize({plate * kPlateScale, num_bg->size().y});
  num_bg->Show();
  ShowTroop(STATIC);
  troop_anim_ = TroopAnim::InitialData(*this);
  if (IsMachine())
    field::Place(defense_fire_anim->object(),
                 data.Attack ? Vec3{5.5f, 71.87f, -5} : Vec3{7, 65, -5});
}

void BattleMatrix::Move() {
  if (troop_anim_ && !IsMachine()) troop_anim_->StartMove();
}

void BattleMatrix::StopMove() {
  if (troop_anim_) troop_anim_->StopMove();
}

void BattleMatrix::Attack(const BattleTickData& battle_data) {
  if (battle_data.AttackData.SoldierID == FLEET_MISSILE) {
    engine::Trace("FLEET_MISSILEFLEET_MISSILE");
    side().ship_missile_obj->Fire();
    Run("HurtDelay", HurtDelay(2));
  } else if (battle_data.AttackData.SoldierID == FLEET_ARTILLERY) {
    engine::Trace("FLEET_ARTILLERYFLEET_ARTILLERY");
    side().ship_artillery_obj->Fire();
    Run("HurtDelay", HurtDelay(1));
  } else if (troop_anim_) {
    troop_anim_->Attack(battle_data);
  } else {
    Run("HurtDelay", HurtDelay(0));
  }
}

Routine BattleMatrix::HurtDelay(double delay) {
  co_await Wait(delay);
  if (const auto callback = std::exchange(AnimEndCallBack, {})) callback();
}
