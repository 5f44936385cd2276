// One of the guild's trials before the attack: the troops that still hold it, and the reward.
#pragma once
#include "march/formation/troop_cells.h"
#include "shell/windows/window.h"

class GuildInstanceStageWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildInstanceStageWin";
  void InitialArmy(uint32_t stage, const std::vector<CombatArmyUnit>& army_array);
  void RefreshTryNum();
  void Refresh() override { RefreshTryNum(); }
  void AttackTarget();
  void ResetTryNum();

  Field<Label> reward_label, try_num_label, price_label;
  Field<Sprite> stage_icon, attack_icon;
  Field<Button> attack_btn;
  Field<EnemyCells> troops_obj;
  BOOST_DESCRIBE_CLASS(GuildInstanceStageWin, (Window),
                       (AttackTarget, ResetTryNum, reward_label, try_num_label, price_label,
                        stage_icon, attack_icon, attack_btn, troops_obj),
                       (), ())

 private:
  static void SureResetTryNum();

  uint32_t now_stage = 0;
};
