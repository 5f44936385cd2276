#pragma once

#include "protocol/quests.h"
#include "server/core/game.h"

// Character and building quests are chains: of each kind the table's first row that is not claimed
// yet is on offer. Daily quests are drawn, and count only once they are accepted.
namespace server {

struct Quests {
  std::map<uint32_t, uint32_t> char_claimed{}, building_claimed{};  // how many of each chain
  std::map<uint32_t, uint32_t> counted{};  // by the type of a character quest

  uint32_t day = 0;
  int32_t used = 0, resets = 0;  // on that day
  std::vector<DailyQuest> daily{};
};

void AddQuests(Game& game);

}  // namespace server
