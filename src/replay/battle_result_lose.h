// After a defeat: five ways to grow stronger. It stays open behind what they open.
#pragma once
#include "shell/windows/window.h"

class BattleResultLose : public Window {
 public:
  static constexpr const char* kPath = "Battle/BattleResultLose";
  static BattleResultLose& OpenWindow() { return ::OpenWindow<BattleResultLose>(); }

  void EnhanceTrain();
  void EnhanceTech();
  void EnhanceSkill();
  void EnhanceEquip();
  void EnhanceCom();

  BOOST_DESCRIBE_CLASS(BattleResultLose, (Window),
                       (EnhanceTrain, EnhanceTech, EnhanceSkill, EnhanceEquip, EnhanceCom), (), ())
};
