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

  std::string Title() const { return name + " Lv." + std::to_string(level); }
  float Share() const {
    return need == 0 ? 0 : static_cast<float>(held) / static_cast<float>(need);
  }
  uint32_t Missing() const { return need > held ? need - held : 0; }
};
