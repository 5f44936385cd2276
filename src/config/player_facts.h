#pragma once

#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

// What the rules of the tables need to know about the player. The managers that know the answers
// set these functions; until then nothing is researched, worn or owned.
struct PlayerFacts {
  using Count = std::function<uint32_t(uint32_t id)>;

  std::function<int32_t()> selected_server = [] { return 0; };
  std::function<uint32_t()> level = [] { return 1u; };
  Count research_level = [](uint32_t) { return 0u; };
  Count skill_level = [](uint32_t) { return 0u; };
  Count guild_tech_level = [](uint32_t) { return 0u; };
  std::function<uint32_t()> diamonds = [] { return 0u; };
  Count resource = [](uint32_t) { return 0u; };  // by RESOURCE_TYPE
  Count item = [](uint32_t) { return 0u; };
  // The id and the level of each piece that the player wears.
  std::function<std::vector<std::pair<uint32_t, uint32_t>>()> worn_equipment = [] {
    return std::vector<std::pair<uint32_t, uint32_t>>();
  };
};

inline PlayerFacts player_facts;
