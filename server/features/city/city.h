#pragma once

#include "server/core/game.h"

namespace server {

struct Building {
  uint32_t type = 0;  // a BuildingSort
  uint32_t level = 0;
};

struct City {
  std::map<uint32_t, Building> buildings{};    // by slot
  std::map<uint64_t, uint32_t> being_built{};  // the slot of each event
};

uint32_t BuildingLevel(Game& game, uint32_t type);  // the highest of its type

void AddCity(Game& game);

}  // namespace server
