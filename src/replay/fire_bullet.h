// A shell or rocket. One leaves the muzzle and flies off; another comes down on the target.
//
//   FireBullet::In(*side.root).Fire(troop, muzzle);
#pragma once
#include "battle/battle_logic_manager.h"
#include "replay/field.h"

class FireBullet : public Component {
 public:
  static constexpr float kSize = .5f;
  static FireBullet& In(Object& root);  // a new shot, which is destroyed when its flight ends

  // Positions are in the side's rotated space. Kinds of troops that have no such shots show none.
  void Fire(const BattleMatrixData& matrix_data, Vec obj_pos);
  void BeFired(const BattleMatrixData& from_matrix_data, const BattleMatrixData& to_matrix_data,
               Vec obj_pos);

  Field<Sprite> bullet_sprite;
  BOOST_DESCRIBE_CLASS(FireBullet, (), (bullet_sprite), (), ())

 private:
  struct Shot;
  static const Shot* Find(std::span<const Shot> shots, int32_t soldier_type, bool left);
  void Fly(const Shot& shot, Vec from, bool left);
};

// The streak that a shot leaves in the air: the eye can follow it even if the shot is too fast.
class ShotTrail : public Component {
 public:
  void Follow(Vec from, Vec way, float seconds);
  void Draw(engine::Painter& painter) override;

 private:
  float length_ = 0, seconds_ = 0;
  double begun_ = 0;
};
