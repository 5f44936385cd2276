// Texts that the guild's windows have in common.
#pragma once
#include <cstdint>
#include <string>

#include "protocol/guild_hall.h"

std::string OutOf(uint32_t have, uint32_t of);  // 38/50

// The progress of a guild, or of one of its technologies, toward the next level.
struct Development {
  std::string name{};
  uint32_t level = 0, held = 0;
  uint32_t need = 0;  // 0 at the top level

  static Development OfGuild();
  static Development OfTech(const GuildTechUnit& tech);

  // A window about the guild may outlast the player's membership; its title then says so.
  std::string Title() const;   // Attack Lv.2
  std::string Points() const;  // 38/50
  float Share() const {
    return need == 0 ? 0 : static_cast<float>(held) / static_cast<float>(need);
  }
  uint32_t Missing() const { return need > held ? need - held : 0; }
};
