/*
 * Runs a guild war with text going in and text coming out. Init() parses both teams and picks the
 * field, and GetResult() builds a GB from them, which fights until Tick() returns true and formats
 * the survivors' state. Errors come out in two ways: a malformed number throws out of Init(),
 * while a warrior with too few fields is kept as an empty entry and makes GetResult() report a
 * failure.
 */
#include "battle/guildwar/battle_cal.h"

#include <charconv>
#include <iostream>
#include <stdexcept>

#include "battle/whole_number.h"

namespace ServerBattle {

using Brackfold::BattleWarrior;
using Brackfold::GuildBattle;
using Brackfold::TagType;
using Brackfold::Warrior;
using Brackfold::WarriorType;

namespace {

// Empty pieces are kept: "1**3" gives "1", "" and "3", and an empty text gives one empty piece.
// The pieces point into the text, which must outlive them.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (size_t end; (end = text.find(separator)) != std::string_view::npos;) {
    pieces.push_back(text.substr(0, end));
    text.remove_prefix(end + 1);
  }
  pieces.push_back(text);
  return pieces;
}

template <class Number>
Number Parse(std::string_view text) {
  Number number{};
  const char* end = text.data() + text.size();
  // from_chars accepts no leading plus, so one is skipped here. The whole text must be used up:
  // "+12" gives 12, but "12a", " 12" and an empty text throw.
  const auto [stop, error] = std::from_chars(text.data() + text.starts_with('+'), end, number);
  if (error != std::errc() || stop != end) {
    throw std::invalid_argument("no number: " + std::string(text));
  }
  return number;
}

WarriorType ConvertSoldierSort2WarriorType(int32_t sort) {
  switch (sort) {
    case 1:
      return WarriorType::Cavalrys;
    case 2:
      return WarriorType::Lancers;
    case 3:
      return WarriorType::Swordsmen;
    case 4:
      return WarriorType::Archers;
    case 5:
      return WarriorType::Catapults;
    default:
      // Any sort outside 1 to 5, such as 0 or 6, becomes a leader.
      return WarriorType::LeaderSwordsmen;
  }
}

}  // namespace

GB::GB(int32_t seed, const Brackfold::Config& config, const Team& left, const Team& right)
    : _battle(seed, config) {
  for (const TagType side : {TagType::Left, TagType::Right}) {
    std::vector<BattleWarrior> warriors;
    for (const auto& warrior : side == TagType::Left ? left : right) {
      if (!warrior) throw std::invalid_argument("a warrior has fewer than five fields");
      warriors.push_back(*warrior);
    }
    _battle.ConvertToWarriorList(std::move(warriors), side);
  }
}

std::string GB::Start() {
  while (!_battle.Tick()) {
  }
  std::string verdict = _battle.InnerWin() ? "1" : "2";
  // Reaching the tick limit overrides the winner: the text then starts with "0,maxTick-10000", and
  // the warriors still follow.
  if (_battle.ExceedMaxTick) {
    verdict = "0,maxTick-" + std::to_string(Brackfold::Config::MAX_TICK_NUM);
  }
  return verdict + ',' + BattleResult(_battle.WarriorLeft(), TagType::Left) + ',' +
         BattleResult(_battle.WarriorRight(), TagType::Right);
}

std::string GB::BattleResult(const GuildBattle::Warriors& warriors, TagType side) {
  std::string text;
  for (const Warrior* warrior : warriors) {
    if (!text.empty()) text += ',';
    text += std::to_string(warrior->ID) + '*' + std::to_string(WholeNumber(warrior->HP()));
    text += side == TagType::Left ? "*1" : "*2";
  }
  return text;
}

void BattleCal::Init(int32_t sed, float attackEnhanceRatio, std::string_view str1,
                     std::string_view str2, int32_t smallField) {
  seed = sed;
  leftList.clear();
  rightList.clear();
  AddTeam(str1, leftList);
  AddTeam(str2, rightList);
  config = smallField == 1 ? Brackfold::Config::SmallField() : Brackfold::Config();
  // Must follow the choice of field, which replaces the whole config.
  config.ATK_ENHANCE_RATIO = attackEnhanceRatio;
}

void BattleCal::AddTeam(std::string_view text, Team& team) {
  // Without this, Split() would return one empty piece, and the empty entry made from it would
  // fail the war.
  if (text.empty()) return;
  for (const std::string_view warrior : Split(text, ',')) team.push_back(ConvertToBW(warrior));
}

std::optional<BattleWarrior> BattleCal::ConvertToBW(std::string_view text) {
  const auto fields = Split(text, '*');
  if (fields.size() < 5) {
    // This wording is fixed, though five fields are enough.
    std::cout << "team str contains 6 properties" << std::endl;
    return {};
  }
  // For "7*2*1*350*4" this gives ID 7, name "7", Sequence 2, TeamID 1, force 350 and Archers.
  // Fields after the fifth are ignored.
  return BattleWarrior{.ID = Parse<uint64_t>(fields[0]),
                       .Name = std::string(fields[0]),
                       .TeamID = Parse<int32_t>(fields[2]),
                       .Sequence = Parse<int32_t>(fields[1]),
                       .Force = Parse<float>(fields[3]),
                       .ArmType = ConvertSoldierSort2WarriorType(Parse<int32_t>(fields[4]))};
}

// Each call fights a new war from the stored seed and teams. The try covers the constructor of GB
// too, so an empty entry ends as "0,a warrior has fewer than five fields--".
std::string BattleCal::GetResult() const try {
  return GB(seed, config, leftList, rightList).Start();
} catch (const std::exception& error) {
  return std::string("0,") + error.what() + "--";
}

}  // namespace ServerBattle
