// How the guild's windows write what they all show.
#pragma once
#include <cstdint>
#include <string>

#include "protocol/guild_hall.h"

std::string OutOf(uint32_t have, uint32_t of);  // 38/50

// How far a guild or one of its technologies has come on the way to its next level.
struct Development {
  std::string name{};
  uint32_t level = 0, held = 0;
  uint32_t need = 0;  // 0 at the top level

  static Development OfGuild();
  static Development OfTech(const GuildTechUnit& tech);

  // Windows that speak of the player's guild may outlast his stay in it, and then say so.
  std::string Title() const;   // Attack Lv.2
  std::string Points() const;  // 38/50
  float Share() const {
    return need == 0 ? 0 : static_cast<float>(held) / static_cast<float>(need);
  }
  uint32_t Missing() const { return need > held ? need - held : 0; }
};
