/*
 * Runs the war one tick at a time. Tick first checks for the end, then carries out what earlier
 * ticks have put into _tickAction, and then lets the living warriors attack, move or wait. Damage
 * and shown positions change only through _tickAction, so an attack does not weaken its target
 * before the next tick. A move, in contrast, claims its destination in _posMap at once, so
 * warriors that act later in the same tick must go around it.
 */
#include <algorithm>
#include <iterator>
#include <numeric>
#include <sstream>
#include <tuple>
#include <typeinfo>

#include "battle/guildwar/guild_battle.h"
#include "battle/log_print.h"

namespace Brackfold {

namespace {

// The nearest enemies of a warrior, nearest first.
class AttackEnemyCollection {
 public:
  AttackEnemyCollection(size_t capacity, const Warrior& owner)
      : capacity_(capacity), owner_(owner) {}

  // Keeps the list sorted by distance, then column, then row, and drops the last entry once there
  // are too many. The cells break ties, so warriors on different cells rank the same whichever
  // side is listed first.
  void Push(Warrior& enemy) {
    const auto order = [this](const Warrior* warrior) {
      const Position& cell = warrior->Pos;
      return std::tuple(Distance(owner_.Pos, cell), cell.x, cell.y);
    };
    list_.insert(std::ranges::upper_bound(list_, order(&enemy), {}, order), &enemy);
    if (list_.size() > capacity_) list_.pop_back();
  }
  auto begin() const { return list_.begin(); }
  auto end() const { return list_.end(); }

 private:
  size_t capacity_;
  const Warrior& owner_;
  std::vector<Warrior*> list_;
};

bool IsChief(const Warrior& warrior) { return typeid(warrior) == typeid(Chief); }

bool AllWarriorDie(const GuildBattle::Warriors& warriors) {
  return std::ranges::none_of(warriors, &Warrior::isAlive);
}

}  // namespace

bool GuildBattle::Tick() {
  if (CheckGameOver()) return true;

  const bool left_first = _flag % 2 == 0;
  _warriorAll = left_first ? _warriorLeft : _warriorRight;
  std::ranges::copy(left_first ? _warriorRight : _warriorLeft, std::back_inserter(_warriorAll));
  // Must run before the warriors act, so that those killed by attacks of the last tick do nothing
  // in this one.
  CoordinateData();
  for (Warrior* warrior : _warriorAll) Act(*warrior);
  OnTick(_flag);
  ++_flag;
  return false;
}

bool GuildBattle::CheckGameOver() {
  ExceedMaxTick = _flag >= Config::MAX_TICK_NUM;
  if (ExceedMaxTick) {
    // Kept in a statement of its own so that the line for the left side is always written first.
    // Equal totals count as a win for the left.
    const float left = CalAliveForce(_warriorLeft);
    _isWin = left >= CalAliveForce(_warriorRight);
    return true;
  }
  if (_warriorLeft.empty() || _warriorRight.empty()) {
    _isWin = !_warriorLeft.empty();
  } else {
    // If both sides died in the same tick, left_lost decides and the left side has not won.
    const bool left_lost = AllWarriorDie(_warriorLeft);
    if (!left_lost && !AllWarriorDie(_warriorRight)) return false;
    _isWin = !left_lost;
  }
  CalAliveForce(_warriorAll);
  return true;
}

float GuildBattle::CalAliveForce(const Warriors& warriors, const char* label) {
  float force = 0;
  for (const Warrior* warrior : warriors) {
    if (warrior->isAlive) force += warrior->HP();
  }
  std::ostringstream text;
  text << label << force;
  OnMsgGet(LogPrint(text.str()));
  return force;
}

// Carries out what earlier ticks have scheduled for this one.
void GuildBattle::CoordinateData() {
  const auto due = _tickAction.extract(_flag);
  if (due.empty()) return;
  for (const TickArgs& args : due.mapped()) {
    if (const auto* hit = std::get_if<VitalityTickArgs>(&args)) {
      Warrior& target = *hit->BeAttack;
      if (target.isAlive) {
        const float factor = Warrior::Counter(target, *hit->Attack);
        // The damage is measured in strength, which is HP times factor, and has to be converted
        // back. With factor 2, 100 HP and 50 damage, (200 - 50) / 2 leaves 75 HP.
        target.SetHP((factor * target.HP() - hit->Damage) / factor);
        if (target.HP() - 0.0001f <= 0) {
          target.SetHP(0);
          target.Die();
        }
      }
      // Also done when an earlier hit has already killed the target, or the attacker would go on
      // counting as attacking.
      hit->Attack->isAttack = false;
    } else {
      const auto& move = std::get<PositionTickArgs>(args);
      if (!move.Mover->isAlive) continue;
      move.Mover->Pos = move.Cell;
      move.Mover->isMove = !move.HasArrive;
    }
  }
}

void GuildBattle::WarriorOnMove(const MoveEventArgs& args) {
  // A move begun in tick 7 still shows the old cell in tick 8 and the new one in tick 9, where
  // isMove ends and the warrior can attack or move again.
  _tickAction[_flag + 2].push_back(PositionTickArgs{&args.warrior, args.To, true});
  _tickAction[_flag + 1].push_back(PositionTickArgs{&args.warrior, args.From, false});
}

void GuildBattle::Act(Warrior& warrior) {
  if (!warrior.isAlive) return;
  const auto is_enemy = [&](const Warrior& other) {
    return other.Tag != warrior.Tag && other.isAlive;
  };

  // Archers and catapults prefer the nearest enemy in reach if it stands in their row.
  const Warrior* preferred = nullptr;
  if (warrior.AtkDistance >= 2 && !warrior.isMove) {
    // Without this, the first enemy in reach in acting order would be attacked. An archer in
    // column 3 picks the enemy in column 4 over one in column 5, and between columns 2 and 4 it
    // picks 2.
    AttackEnemyCollection nearest(1, warrior);
    for (Warrior* other : _warriorAll) {
      if (is_enemy(*other) && warrior.CanAttack(other->Pos)) nearest.Push(*other);
    }
    for (const Warrior* enemy : nearest) {
      if (enemy->Pos.y == warrior.Pos.y) preferred = enemy;
    }
  }

  AttackEnemyCollection enemies(Config::NEAR_ENEMY_COUNT, warrior);
  bool approached = false;  // an enemy is in reach, or will be after its move
  for (Warrior* enemy : _warriorAll) {
    if (!is_enemy(*enemy)) continue;
    if (warrior.CanAttack(enemy->Pos) && !warrior.isMove) {
      if (preferred && enemy != preferred) continue;
      const float damage = warrior.Attack(*enemy);
      // The hit lands even if the attacker dies in the meantime, so two warriors can kill each
      // other in the same tick.
      _tickAction[_flag + 1].push_back(VitalityTickArgs{&warrior, enemy, damage});
      return;
    }
    approached |= warrior.CanAttack(enemy->AimPos());
    enemies.Push(*enemy);
  }
  if (approached) return warrior.StandBy();
  if (warrior.isMove) return;
  for (const Warrior* enemy : enemies) {
    if (MoveWarrior(warrior, *enemy)) return;
  }
  warrior.StandBy();
}

// One step towards the target: along the column first, then along the row, or else a random one.
bool GuildBattle::MoveWarrior(Warrior& warrior, const Warrior& target) {
  const Position me = warrior.Pos;
  const Position goal = target.AimPos();
  std::array wishes{MoveAction::Stand, MoveAction::Stand};

  if (me.y != goal.y && !IsChief(warrior)) {
    wishes[0] = me.y > goal.y ? MoveAction::Down : MoveAction::Up;
    if (CanMoveTo(me.Step(wishes[0]))) {
      // Move turns the warrior towards the next cell, which does nothing for a step within the
      // column, so it is turned to the target here.
      warrior.TurnFace(target.Pos);
      warrior.Move(me.Step(wishes[0]));
      return true;
    }
  }
  if (me.x != goal.x) {
    wishes[1] = me.x > goal.x ? MoveAction::Backward : MoveAction::Forward;
    if (MoveTo(warrior, me.Step(wishes[1]))) return true;
  } else {
    // Leave the target's column: to the left, unless someone stands there.
    const bool held = _posMap.contains(me.Step(MoveAction::Backward));
    // Attacks reach along the row, so a warrior directly above its target has to go around it:
    // from (3,2) with the target on (3,1) it steps to (2,2), and can then go down to (2,1) beside
    // it.
    if (MoveTo(warrior, me.Step(held ? MoveAction::Forward : MoveAction::Backward))) return true;
  }

  const MoveAction action = GetRandomMoveAction(warrior, wishes);
  if (action == MoveAction::Stand) return false;
  // A random step may lead sideways around an obstacle, but not to a column farther from the
  // target.
  if (action == MoveAction::Forward && me.x > goal.x) return false;
  if (action == MoveAction::Backward && me.x < goal.x) return false;
  return MoveTo(warrior, me.Step(action));
}

bool GuildBattle::MoveTo(Warrior& warrior, const Position& cell) {
  if (!CanMoveTo(cell)) return false;
  warrior.Move(cell);
  return true;
}

bool GuildBattle::CanMoveTo(const Position& cell) const {
  return cell.x >= 0 && cell.y >= 0 && cell.x < config_.GRID_COLUMN_COUNT &&
         cell.y < Config::GRID_ROW_COUNT && !_posMap.contains(cell);
}

// Steps that the warrior wanted but could not take are ruled out, and those at right angles to them
// become likelier.
MoveAction GuildBattle::GetRandomMoveAction(const Warrior& warrior,
                                            const std::array<MoveAction, 2>& wishes) {
  std::array<float, 5> weights = IsChief(warrior) ? Config::CHIEF_WARRIOR_PATHFIND_RATIO
                                                  : Config::COMMON_WARRIOR_PATHFIND_RATIO;
  constexpr int kStand = static_cast<int>(MoveAction::Stand);
  for (const MoveAction wish : wishes) {
    const int wished = static_cast<int>(wish);
    for (int i = 0; i < 5; ++i) {
      // Halving puts the values 0 and 1 into one pair and 2 and 3 into the other. With Stand as 4,
      // weights of 1 and the wishes 0 and 2, the weights become 0, 4.5, 0, 3.5 and 9.
      if (i == kStand || i / 2 != wished / 2) {
        weights[i] *= 3;
      } else {
        weights[i] = i == wished ? 0 : weights[i] + 0.5f;
      }
    }
  }
  const float sum = std::accumulate(weights.begin(), weights.end(), 0.0f);
  const auto draw = static_cast<float>(_rand.NextDouble());
  float from = 0;
  for (int i = 0; i < kStand; ++i) {
    const float to = from + weights[i] / sum;
    // The weights divide the range from 0 to 1 into adjoining parts. With the sum 17 of the
    // example above, a draw of 0.3 lies between 0.26 and 0.47 and gives 3; what lies beyond the
    // last part means Stand.
    if (from <= draw && draw < to) return static_cast<MoveAction>(i);
    from = to;
  }
  return MoveAction::Stand;
}

}  // namespace Brackfold
