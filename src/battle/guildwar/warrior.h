#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "battle/guildwar/event.h"
#include "battle/guildwar/position.h"

namespace Brackfold {

class Warrior;

struct AttackEventArgs {
  Warrior& Attacked;  // the one that attacks
  Warrior& BeAttacked;
};

struct MoveEventArgs {
  Warrior& warrior;
  Position From;
  Position To;
};

class Warrior {
 public:
  explicit Warrior(GridMap& map) : map_(map) {}
  virtual ~Warrior() = default;

  float HP() const { return _hp; }
  void SetHP(float hp);

  // The cell it holds: where it stands or, while it moves, its destination.
  const Position& AimPos() const { return _pos; }
  void StartAt(const Position& position);
  const std::vector<Position>& AttackGrid() const { return _attackGrid; }  // given
  bool CanAttack(const Position& position) const;

  void TurnFace(const Position& position);
  void Move(const Position& position);
  // Starts an attack and returns its damage. Throws std::out_of_range if either warrior is a
  // leader.
  float Attack(Warrior& enemy);
  void Die();
  void StandBy() { OnStandBy(); }

  // How strong `a` is against `b`.
  static float Counter(const Warrior& a, const Warrior& b);

  float Atk = 0;  // the damage of the warrior's last attack
  float Def = 0;
  int32_t AtkDistance = 0;
  std::string Name;
  uint64_t ID = 0;
  float Force = 0;  // the warrior's HP at the start
  Position Pos;     // where the warrior is shown
  bool isAttack = false;
  bool isMove = false;
  bool isAlive = false;
  Direction Face = Direction::Left;
  WarriorType ArmType = WarriorType::Archers;
  TagType Tag = TagType::Left;
  Warrior* Attacked = nullptr;  // the target of the warrior's last attack

  Event<Direction> OnFaceChanged;
  Event<const AttackEventArgs&> OnAttackBegin;
  Event<> OnDie;
  Event<const MoveEventArgs&> OnMove;
  Event<> OnStandBy;
  Event<float> OnHPChanged;

 protected:
  virtual void _updateAttackGrid();

  Position _pos;
  std::vector<Position> _attackGrid;

 private:
  void _placeHold(const Position& position);
  void _placeDiscard(const Position& position) { map_.erase(position); }

  GridMap& map_;
  float _hp = 0;
};

// Can also attack into the rows next to its own, but moves only along its own.
class Chief : public Warrior {
 public:
  using Warrior::Warrior;

 protected:
  void _updateAttackGrid() override;
};

}  // namespace Brackfold
