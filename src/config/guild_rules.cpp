#include "config/guild_rules.h"

#include <charconv>

uint32_t MedalsOf(const GuildDonationInfo& step) {
  const std::string& text = step.RewardItem;
  const size_t star = text.find('*');
  if (star == std::string::npos) return 0;
  uint32_t medals = 0;
  const char* const end = text.data() + text.size();
  return std::from_chars(text.data() + star + 1, end, medals).ptr == end ? medals : 0;
}
