#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "battle/guildwar/config.h"
#include "battle/guildwar/warrior.h"
#include "battle/random.h"

namespace Brackfold {

// A warrior as a guild sends it.
struct BattleWarrior {
  uint64_t ID = 0;
  std::string Name{};
  int32_t TeamID = 0;    // column, counted from the middle: 1 is the front
  int32_t Sequence = 0;  // row, 1 is the top one
  float Force = 0;
  WarriorType ArmType = WarriorType::Archers;
};

// The values of a test warrior.
struct TestData {
  float hp = 0;
  float atk = 0;
  int32_t atkDist = 0;
  float def = 0;
  float force = 0;
  WarriorType type = WarriorType::Archers;
};

// Damage that takes effect in a later tick.
struct VitalityTickArgs {
  Warrior* Attack;
  Warrior* BeAttack;
  float Damage;
};
// Where a moving warrior will be shown.
struct PositionTickArgs {
  Warrior* Mover;
  Position Cell;
  bool HasArrive;
};
using TickArgs = std::variant<VitalityTickArgs, PositionTickArgs>;

// One war. For the same warriors, the same seed gives the same outcome:
//
//   GuildBattle battle(seed);
//   battle.ConvertToWarriorList(left, TagType::Left);
//   battle.ConvertToWarriorList(right, TagType::Right);
//   while (!battle.Tick()) {}
class GuildBattle {
 public:
  using Warriors = std::vector<Warrior*>;

  explicit GuildBattle(int32_t seed, const Config& config = {});
  GuildBattle(const GuildBattle&) = delete;
  GuildBattle& operator=(const GuildBattle&) = delete;

  // Puts the warriors of a side on their cells, sorted by column and row.
  void ConvertToWarriorList(std::vector<BattleWarrior> list, TagType side);
  // For tests: a war of five archers against five catapults, and the values of a single warrior.
  // What is not given is drawn at random.
  void generateData();  // given
  TestData getTestData(std::optional<WarriorType> type = {}, std::optional<int32_t> force = {});

  // Returns true when the war is over. An attack begun in one tick does its damage at the start of
  // the next; a move begun in one tick ends at the start of the second one after it.
  bool Tick();

  const Warriors& WarriorLeft() const { return _warriorLeft; }
  const Warriors& WarriorRight() const { return _warriorRight; }
  const Warriors& WarriorAll() const { return _warriorAll; }  // given
  bool InnerWin() const { return _isWin; }                    // the left side won
  bool ExceedMaxTick = false;                                 // the war was ended by the tick limit

  Event<int32_t> OnTick;
  Event<const std::string&> OnMsgGet;  // called with each line that is written to standard output

 private:
  Warrior& AddWarrior(TagType side, size_t index, WarriorType type, float force);
  void CalculateWarriorPosition();

  // Writes and returns the total HP of the warriors that are alive.
  float CalAliveForce(const Warriors& warriors, const char* label = "force left:");
  bool CheckGameOver();
  void CoordinateData();
  void WarriorOnMove(const MoveEventArgs& args);
  void Act(Warrior& warrior);
  bool MoveWarrior(Warrior& warrior, const Warrior& target);
  bool MoveTo(Warrior& warrior, const Position& cell);
  bool CanMoveTo(const Position& cell) const;
  MoveAction GetRandomMoveAction(const Warrior& warrior, const std::array<MoveAction, 2>& wishes);

  const Config config_;
  BattleLogic::Random _rand;
  GridMap _posMap;
  std::vector<std::unique_ptr<Warrior>> warriors_;
  Warriors _warriorLeft;
  Warriors _warriorRight;
  Warriors _warriorAll;                                  // in the order in which they act
  std::map<int32_t, std::vector<TickArgs>> _tickAction;  // what will happen, by tick
  int32_t _flag = 0;                                     // the tick in progress
  int32_t _tag = 0;  // how many types were drawn for test warriors
  bool _isWin = false;
};

}  // namespace Brackfold
