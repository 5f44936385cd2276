// What stands on a tile, as the map and its windows know it.
#pragma once
#include <cstdint>
#include <string>
#include <variant>

struct TiledCityEntry {
  uint64_t nAccountID = 0;
  std::string CharName{}, GuildName{};
  uint32_t level = 0;
  uint32_t nPosX = 0, nPosY = 0;
  uint8_t bProtect = 0;
  uint32_t TotalForce = 0;
  uint8_t Siege = 0;  // another player occupies the city
  uint8_t Friend = 0;
};

struct TiledResEntry {
  uint64_t nID = 0;
  uint32_t nType = 0;  // WORLD_RESOURCE
  uint32_t nLevel = 0;
  uint32_t nPosX = 0, nPosY = 0;
  uint8_t Occupy = 0;  // WorldResSimpleInfo::state_type
};

// A holy city, a crystal mine or a dragon.
struct TiledOtherEntry {
  uint64_t nID = 0;
  uint32_t nType = 0;  // ExtTileUnit::city_type
  uint32_t nPosX = 0, nPosY = 0;
  uint32_t nExtData1 = 0;  // the level of a holy city or a crystal mine
  uint32_t nExtData2 = 0;  // 1: the player's troops hold the mine
  uint32_t nExtData3 = 0;
};

// What stands on a tile: nothing on empty ground.
using TileEntry = std::variant<std::monostate, TiledCityEntry, TiledResEntry, TiledOtherEntry>;
