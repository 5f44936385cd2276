// The rewards in the event tables: "1*500*0,2*50*8000" is 500 diamonds and 50 of item 8000.
#pragma once

#include <algorithm>

#include "config/number_groups.h"

struct RewardEntry {
  uint32_t type = 0;  // an AWARD_TYPE
  uint32_t count = 0, id = 0;
  uint32_t place = 0;  // the entry's place in the text, from 0; entries left out count, too
};

// An entry that is not three numbers is left out.
inline std::vector<RewardEntry> ReadRewards(std::string_view text) {
  std::vector<RewardEntry> entries;
  for (uint32_t place = 0; !text.empty(); ++place) {
    const std::string_view entry = text.substr(0, text.find(','));
    text.remove_prefix(std::min(entry.size() + 1, text.size()));
    if (std::ranges::count(entry, '*') != 2) continue;
    for (const auto& [type, count, id] : ReadGroups<3>(entry)) {
      entries.push_back({type, count, id, place});
    }
  }
  return entries;
}
