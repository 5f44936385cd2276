/*
 * Sets up a war before its first tick, either from the records a guild sends or with test values.
 * Both ways create warriors through AddWarrior, which keeps them in warriors_ and lists plain
 * pointers by side, and then put them on cells with StartAt. The order of the side lists matters
 * later, because Tick lets the warriors act in it.
 */
#include "battle/guildwar/guild_battle.h"

#include <algorithm>

namespace Brackfold {

namespace {

int32_t Range(WarriorType type) {
  return type == WarriorType::Archers || type == WarriorType::Catapults ? 2 : 1;
}

// Start cells come from unchecked numbers, so sums wrap around instead of overflowing.
int32_t Wrap(int64_t number) { return static_cast<int32_t>(number); }

// Orders by TeamID first and by Sequence second, provided that Sequence stays within 1 to
// MAX_WARRIOR_SPACE. TeamID 2 with Sequence 3 gives MAX_WARRIOR_SPACE + 2.
int32_t SortKey(const BattleWarrior& warrior) {
  return Wrap(Config::MAX_WARRIOR_SPACE * (int64_t{warrior.TeamID} - 1) + warrior.Sequence - 1);
}

}  // namespace

GuildBattle::GuildBattle(int32_t seed, const Config& config) : config_(config), _rand(seed) {}

void GuildBattle::ConvertToWarriorList(std::vector<BattleWarrior> list, TagType side) {
  std::ranges::stable_sort(list, {}, SortKey);
  const int32_t half = config_.GRID_COLUMN_COUNT / 2;
  for (size_t i = 0; i < list.size(); ++i) {
    const BattleWarrior& record = list[i];
    Warrior& warrior = AddWarrior(side, i, record.ArmType, record.Force);
    warrior.ID = record.ID;
    // With 10 columns and a MIN_HALF_SPACE of 1, TeamID 1 stands in column 3 on the left and in
    // column 6 on the right, so 2 * MIN_HALF_SPACE columns stay free between the fronts.
    const int64_t column = side == TagType::Left
                               ? half - config_.MIN_HALF_SPACE - int64_t{record.TeamID}
                               : half + config_.MIN_HALF_SPACE - 1 + int64_t{record.TeamID};
    warrior.StartAt({Wrap(column), Wrap(Config::GRID_ROW_COUNT - int64_t{record.Sequence})});
  }
}

Warrior& GuildBattle::AddWarrior(TagType side, size_t index, WarriorType type, float force) {
  const bool left = side == TagType::Left;
  // Each warrior has its own allocation, so the pointers in the side lists stay valid while
  // warriors_ grows.
  Warrior& warrior = *warriors_.emplace_back(std::make_unique<Warrior>(_posMap));
  warrior.SetHP(force);
  warrior.Force = force;
  warrior.AtkDistance = Range(type);
  warrior.Tag = side;
  warrior.Face = left ? Direction::Right : Direction::Left;
  warrior.ArmType = type;
  warrior.Name = (left ? "Left" : "Right") + std::to_string(index);
  warrior.isAlive = true;
  warrior.OnMove += [this](const MoveEventArgs& args) { WarriorOnMove(args); };
  (left ? _warriorLeft : _warriorRight).push_back(&warrior);
  return warrior;
}

void GuildBattle::generateData() {
  _warriorLeft.clear();
  for (const TagType side : {TagType::Left, TagType::Right}) {
    const bool left = side == TagType::Left;
    Warriors added;
    for (size_t i = 0; i < 5; ++i) {
      const TestData data = getTestData(left ? WarriorType::Archers : WarriorType::Catapults, 200);
      Warrior& warrior = AddWarrior(side, i, data.type, data.force);
      warrior.Atk = data.atk;
      warrior.Def = data.def;
      added.push_back(&warrior);
    }
    CalAliveForce(added, left ? "left force:" : "right force:");
  }
  CalculateWarriorPosition();
}

// Each side fills its columns from the rear to the front, and each column from the bottom up.
void GuildBattle::CalculateWarriorPosition() {
  constexpr int32_t kRows = Config::GRID_ROW_COUNT;
  const int32_t half = config_.GRID_COLUMN_COUNT / 2;
  for (Warriors* side : {&_warriorLeft, &_warriorRight}) {
    const auto count = static_cast<int32_t>(side->size());
    const int32_t columns = (count + kRows - 1) / kRows;
    for (int32_t i = 0; i < count; ++i) {
      // If kRows were 5, 12 warriors would need 3 columns: numbers 0 to 4 stand MIN_HALF_SPACE + 3
      // away, at the rear, and numbers 10 and 11 MIN_HALF_SPACE + 1 away, at the front.
      const int32_t away = config_.MIN_HALF_SPACE + columns - i / kRows;
      (*side)[i]->StartAt({side == &_warriorLeft ? half - away : half - 1 + away, i % kRows});
    }
    // Now the front column and its top row come first, the same order that ConvertToWarriorList
    // produces.
    std::ranges::reverse(*side);
  }
}

TestData GuildBattle::getTestData(std::optional<WarriorType> type, std::optional<int32_t> force) {
  if (!type) {
    type = static_cast<WarriorType>(_rand.Next(0, 5));
    const int32_t five = _tag++ / 5;  // groups of five share this factor of the seed
    if (five <= 9) {
      // This draw replaces the type drawn above, which still advances _rand. The first five calls
      // get the seed 0 and so the same type.
      BattleLogic::Random random(_rand.Next(1, 100) * five);
      type = static_cast<WarriorType>(random.Next(0, 5));
    }
  }
  TestData data{.atkDist = Range(*type), .type = *type};
  if (config_.USE_FORCE) {
    data.hp = force ? *force : _rand.Next(200, 1000);
  } else {
    data.hp = _rand.Next(10, 20);
    data.atk = _rand.Next(20, 25);
    data.def = _rand.Next(15, 20);
  }
  data.force = data.hp;
  return data;
}

}  // namespace Brackfold
