// One of a side's six cells. It shows the troop and its number, its attacks, the hits that it takes
// and its end. It decides nothing: the scene tells it what happened.
#pragma once
#include <functional>

#include "battle/battle_logic_manager.h"
#include "replay/field.h"
#include "replay/troop_anim.h"

class BattleSide;

// Rockets and ships strike every cell, empty ones too.
inline bool StrikesAll(int32_t soldier_type) {
  return soldier_type == CATAPULT || soldier_type == FLEET_MISSILE ||
         soldier_type == FLEET_ARTILLERY;
}

// The damage of a hit, with a dark contour that keeps it readable over fire and sand.
class HurtLabel : public Label {
 public:
  void Draw(engine::Painter& painter) override;
};

class BattleMatrix : public Component {
 public:
  enum AnimType { STATIC = 1, ATTACK = 2, DEFENSE = 3, DEAD = 4 };
  static std::string GetTroopAnimName(bool attack, int32_t soldier_type, AnimType anim_type,
                                      int32_t level);

  void InitialInactive(bool attack);
  void InitialMatrixData(const BattleMatrixData& data);
  void Move();  // the troop sways as it drives
  void StopMove();

  // Both end by calling AnimEndCallBack, whatever the troops are. In Defense(), the shot comes
  // after `delay` seconds, the end after `hurt_delay`; `defender_data` is all zero for an empty
  // cell.
  void Attack(const BattleTickData& battle_data);
  void Defense(const BattleMatrixData& attacker_data, const BattleResultData& defender_data,
               double delay, double hurt_delay);
  std::function<void()> AnimEndCallBack;  // called once
  Routine HurtDelay(double delay);        // calls AnimEndCallBack after `delay` seconds

  void HurtTweenPosEnd();
  void ScaleFinish();
  BattleSide& side() const;

  BattleMatrixData now_matrix_data;
  Field<Object> troop_obj;
  Field<AnimatedSprite> TroopAnimation;
  Field<AnimatedSprite> defense_anim, defense_fire_anim;  // the blast of a hit; a wreck's flames
  Field<AnimatedSprite> fire_anim, second_fire_anim;      // the flashes of the guns
  Field<AnimatedSprite> dust_anim1, dust_anim2, tank_smoke_anim, soot_anim;
  Field<Object> num_bg;
  Field<Label> troop_num_label;
  Field<HurtLabel> hurt_label;
  BOOST_DESCRIBE_CLASS(BattleMatrix, (),
                       (HurtTweenPosEnd, ScaleFinish, troop_obj, TroopAnimation, defense_anim,
                        defense_fire_anim, fire_anim, second_fire_anim, dust_anim1, dust_anim2,
                        tank_smoke_anim, soot_anim, num_bg, troop_num_label, hurt_label),
                       (), ())

 private:
  bool IsMachine() const;
  void ShowTroop(AnimType anim_type);

  Routine ShowDefenseAnimDelay(BattleMatrixData attacker, double delay);
  Routine HurtFontDelay(int32_t attacker_type, BattleResultData result, double delay);
  void ShowHit(int32_t attacker_type);
  void ShowHurt(const BattleResultData& result);
  void ShowDeadTroop();
  Routine DeadFireDelay(double delay);
  void ShowRocketHole(int32_t attacker_type);

  Ref<TroopAnim> troop_anim_;
};
