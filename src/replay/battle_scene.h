// The replay of a battle. BattleLogicManager fights it again step by step, and each step waits
// until the one before has been shown: first the attack, then its hits. BattleManager launches it.
#pragma once
#include "battle/battle_logic_manager.h"
#include "replay/battle_manager.h"
#include "replay/battle_side.h"
#include "replay/rehearsal.h"
#include "shell/windows/window.h"

class BattleScene : public Window {
 public:
  static constexpr const char* kPath = "Battle/BattleScene";

  // Opens a new one in front, and closes one that is still running. Null if its layout is missing.
  static BattleScene* LaunchBattleScene();
  void StartBattleWithLog(const CombatData& combat_data);
  void SkipBattle();
  void DismissPanel() override;

  void Start() override;
  void Destroyed() override;
  void Draw(engine::Painter& painter) override;
  bool Touchable() const override { return true; }

  EndBattleDelegate EndBattleCallback;

  Field<BattleSide> left_scene, right_scene;  // the attacker's and the defender's
  Field<Object> blade;                        // the slanted bar between the two halves
  Field<Rehearsal> rehearsal;
  Field<Sprite> left_char_icon, right_char_icon;
  Field<Label> left_char_name_label, left_char_level_label;
  Field<Label> right_char_name_label, right_char_level_label;
  Field<Label> battle_round;
  Field<Object> v_icon, s_icon;
  Field<AnimatedSprite> vs_anim;
  BOOST_DESCRIBE_CLASS(BattleScene, (Window),
                       (SkipBattle, left_scene, right_scene, blade, rehearsal, left_char_icon,
                        right_char_icon, left_char_name_label, left_char_level_label,
                        right_char_name_label, right_char_level_label, battle_round, v_icon, s_icon,
                        vs_anim),
                       (), ())

 private:
  void InitialBattleScene();
  void InitialBattleWithLog();
  void PlayStartAnim();
  void PlayVSAnim();
  void StartBattle();
  Routine StartBattleCountdown();

  void BattleTick();
  void BattleTickCallback(const BattleTickData& battle_data);
  void AttackFinish();
  BattleResultData GetBattleResultData(int32_t posx, int32_t posy) const;
  void ShowRound();
  void RunEndCallback();
  Routine ColseCountdown();

  BattleLogicManager logic_manager;
  BattleTickData battle_tick_data;
  CombatData now_combat_data;
  bool initial_scene = false;
};
