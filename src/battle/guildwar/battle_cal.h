#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/guildwar/guild_battle.h"

namespace ServerBattle {

// An entry is empty if the text of its warrior has too few fields; the war then fails.
using Team = std::vector<std::optional<Brackfold::BattleWarrior>>;

// One war between two teams, fought to its end.
class GB {
 public:
  GB(int32_t seed, const Brackfold::Config& config, const Team& left, const Team& right);
  std::string Start();

 private:
  static std::string BattleResult(const Brackfold::GuildBattle::Warriors& warriors,
                                  Brackfold::TagType side);

  Brackfold::GuildBattle _battle;
};

// A guild war with text as input and output. A team is "ID*row*column*force*soldier sort" for each
// warrior, with commas between them.
class BattleCal {
 public:
  // Throws std::invalid_argument for a field that is not a number.
  void Init(int32_t sed, float attackEnhanceRatio, std::string_view str1, std::string_view str2,
            int32_t smallField);
  // "1" if the left team won, "2" if the right one did, then "ID*HP*team" for each warrior of both.
  // "0" and a text if the war was not decided.
  std::string GetResult() const;

 private:
  static void AddTeam(std::string_view text, Team& team);
  static std::optional<Brackfold::BattleWarrior> ConvertToBW(std::string_view text);

  int32_t seed = 0;
  Brackfold::Config config;
  Team leftList;
  Team rightList;
};

}  // namespace ServerBattle
