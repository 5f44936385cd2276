// Shown after a defeat: five ways to grow stronger. It stays open behind the windows they open.
#pragma once
#include "battle/combat_data.h"
#include "shell/windows/window.h"

class BattleResultLose : public Window {
 public:
  static constexpr const char* kPath = "Battle/BattleResultLose";
  static BattleResultLose& OpenWindow() { return ::OpenWindow<BattleResultLose>(); }

  void ShowLosses(const CombatData& battle);  // the losses of the player, who attacked

  void EnhanceTrain();
  void EnhanceTech();
  void EnhanceSkill();
  void EnhanceEquip();
  void EnhanceCom();

  Field<Label> losses_label;
  BOOST_DESCRIBE_CLASS(BattleResultLose, (Window),
                       (EnhanceTrain, EnhanceTech, EnhanceSkill, EnhanceEquip, EnhanceCom,
                        losses_label),
                       (), ())
};
