#include "battle/guildwar/guild_battle.h"

#include <algorithm>

namespace Brackfold {

namespace {

bool IsRanged(WarriorType type) {
  return type == WarriorType::Archers || type == WarriorType::Catapults;
}

// Start cells come from unchecked numbers, so sums wrap around.
int32_t Wrap(int64_t number) { return static_cast<int32_t>(number); }

int32_t SortKey(const BattleWarrior& warrior) {
  return Wrap(Config::MAX_WARRIOR_SPACE * (int64_t{warrior.TeamID} - 1) + warrior.Sequence - 1);
}

}  // namespace

GuildBattle::GuildBattle(int32_t seed, const Config& config) : config_(config), _rand(seed) {}

void GuildBattle::ConvertToWarriorList(std::vector<BattleWarrior> list, TagType side) {
  std::ranges::stable_sort(list, {}, SortKey);
  const bool left = side == TagType::Left;
  const int32_t half = config_.GRID_COLUMN_COUNT / 2;
  Warriors& warriors = left ? _warriorLeft : _warriorRight;
  for (const BattleWarrior& record : list) {
    Warrior* warrior = warriors_.emplace_back(std::make_unique<Warrior>(_posMap)).get();
    warrior->SetHP(record.Force);
    warrior->AtkDistance = IsRanged(record.ArmType) ? 2 : 1;
    warrior->Tag = side;
    warrior->Face = left ? Direction::Right : Direction::Left;
    warrior->ArmType = record.ArmType;
    warrior->Name = (left ? "Left" : "Right") + std::to_string(warriors.size());
    warrior->isAlive = true;
    warrior->ID = record.ID;
    warrior->Force = record.Force;
    const int64_t column = left ? half - config_.MIN_HALF_SPACE - int64_t{record.TeamID}
                                : half + config_.MIN_HALF_SPACE - 1 + int64_t{record.TeamID};
    warrior->StartAt({Wrap(column), Wrap(Config::GRID_ROW_COUNT - int64_t{record.Sequence})});
    warrior->OnMove += [this](const MoveEventArgs& args) { WarriorOnMove(args); };
    warriors.push_back(warrior);
  }
}

void GuildBattle::generateData() {
  _warriorLeft.clear();
  for (const TagType side : {TagType::Left, TagType::Right}) {
    const bool left = side == TagType::Left;
    std::vector<BattleWarrior> column;
    for (int32_t row = 1; row <= Config::GRID_ROW_COUNT; ++row) {
      column.push_back(getTestData(left ? WarriorType::Archers : WarriorType::Catapults, 200));
      column.back().TeamID = 1;
      column.back().Sequence = row;
    }
    ConvertToWarriorList(column, side);
    CalAliveForce(left ? _warriorLeft : _warriorRight, left ? "left force:" : "right force:");
  }
}

BattleWarrior GuildBattle::getTestData(std::optional<WarriorType> type,
                                       std::optional<int32_t> force) {
  if (!type) {
    type = static_cast<WarriorType>(_rand.Next(0, 5));
    const int32_t five = _tag++ / 5;  // five in a row share a seed's factor
    if (five <= 9) {
      BattleLogic::Random random(_rand.Next(1, 100) * five);
      type = static_cast<WarriorType>(random.Next(0, 5));
    }
  }
  if (!force) force = _rand.Next(200, 1000);
  return {.Force = static_cast<float>(*force), .ArmType = *type};
}

}  // namespace Brackfold
