// Gets all pictures of a battle ready while its armies drive in, by drawing them unseen behind the
// scene. A shell flies for four frames: it would be gone before its picture is ready.
#pragma once
#include <string>
#include <vector>

#include "battle/battle_logic_manager.h"
#include "shell/engine_names.h"

class Rehearsal : public Component {
 public:
  void Rehearse(const BattleLogicManager& logic, const CombatData& battle,
                const Sprite& missile_flash);
  void Draw(engine::Painter& painter) override;

 private:
  void AddTroop(const BattleMatrixData& troop);
  void Add(float size, std::initializer_list<std::string> clips);

  // Each picture, and how large it will be shown.
  std::vector<std::pair<std::string, Vec>> pictures_;
};
