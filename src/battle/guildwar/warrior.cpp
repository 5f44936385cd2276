/*
 * Holds the state of one warrior and the rules for its reach, its moves and its damage. Pos is
 * where it is shown and _pos the cell it holds; the shared map and the attack grid follow _pos, so
 * both change as soon as a move begins. Handlers learn of moves and attacks through events, and
 * GuildBattle applies the damage that Attack returns.
 */
#include "battle/guildwar/warrior.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "battle/whole_number.h"

namespace Brackfold {

namespace {

// The divisor for the smaller of two strengths: the more alike they are, the longer they fight.
int32_t _calculateAttackRatio(float s1, float s2) {
  const int32_t times = std::max(RoundUp(s1 / s2), RoundUp(s2 / s1));
  if (times < 1 || times > 4) return 2;
  return times <= 2 ? 4 : 3;
}

}  // namespace

void Warrior::SetHP(float hp) {
  // Handlers run before the change, so HP() still gives them the old value. Filling HP up from 0
  // is not reported.
  if (_hp != 0 && _hp != hp) OnHPChanged(hp);
  _hp = hp;
}

void Warrior::StartAt(const Position& position) {
  // Tag and AtkDistance must be set before, because the map entry and the attack grid are made
  // from them.
  Pos = position;
  _placeHold(position);
}

void Warrior::_placeHold(const Position& position) {
  _pos = position;
  map_[position] = Tag;
  _updateAttackGrid();
}

void Warrior::_updateAttackGrid() {
  _attackGrid.clear();
  // On (4,2) with AtkDistance 2 this gives (5,2), (3,2), (6,2) and (2,2).
  for (int32_t i = 1; i <= AtkDistance; ++i) {
    _attackGrid.push_back(_pos.Step(i, 0));
    _attackGrid.push_back(_pos.Step(-i, 0));
  }
}

void Chief::_updateAttackGrid() {
  _attackGrid.clear();
  for (int32_t i = 1; i <= AtkDistance; ++i) {
    _attackGrid.push_back(_pos.Step(i, 0));
    _attackGrid.push_back(_pos.Step(-i, 0));
    _attackGrid.push_back(_pos.Step(i, 1));
    _attackGrid.push_back(_pos.Step(-i, -1));
  }
}

bool Warrior::CanAttack(const Position& position) const {
  return std::ranges::find(_attackGrid, position) != _attackGrid.end();
}

void Warrior::TurnFace(const Position& position) {
  if (Pos.x == position.x) return;
  const Direction face = Pos.x < position.x ? Direction::Right : Direction::Left;
  if (face == Face) return;
  Face = face;
  OnFaceChanged(face);
}

void Warrior::Move(const Position& position) {
  isAttack = false;
  isMove = true;
  TurnFace(position);
  OnMove({*this, Pos, position});
  // Has to come before _placeHold, which overwrites _pos; otherwise the old cell would stay taken.
  _placeDiscard(_pos);
  _placeHold(position);
}

float Warrior::Attack(Warrior& enemy) {
  TurnFace(enemy.Pos);
  isAttack = true;
  isMove = false;
  float damage = Atk;
  if (&enemy != Attacked) {  // further attacks on the same target do the same damage
    const float own = Counter(*this, enemy) * _hp;
    const float other = Counter(enemy, *this) * enemy._hp;
    const auto ratio = static_cast<float>(_calculateAttackRatio(own, other));
    damage = Config::WARRIOR_ATTACK_MAP.at(static_cast<size_t>(ArmType)) *
             std::min(own / ratio, other / ratio);

    const float gap = std::abs(other - own);
    const bool even = gap <= Force / 5 && gap <= enemy.Force / 5;
    // A weakened enemy is finished off: other is its whole strength, which CoordinateData turns
    // into 0 HP. With factors of 1, 100 HP against 20 left of 100 does 20 damage.
    if ((even || other <= own / 5) && enemy._hp <= enemy.Force * 0.25f) damage = other;
  }
  OnAttackBegin({*this, enemy});
  Attacked = &enemy;
  Atk = damage;
  return damage;
}

void Warrior::Die() {
  isAttack = isMove = isAlive = false;
  // For a warrior that dies on the move, this frees its destination.
  _placeDiscard(_pos);
  OnDie();
}

float Warrior::Counter(const Warrior& a, const Warrior& b) {
  if (a.ArmType == WarriorType::LeaderSwordsmen) throw std::out_of_range("a leader cannot fight");
  const auto& factors = Config::WARRIOR_COUNTER_MAP.at(static_cast<size_t>(a.ArmType));
  const auto other = static_cast<size_t>(b.ArmType);
  return other < factors.size() ? factors[other] : 1;
}

}  // namespace Brackfold
