#pragma once

#include "server/core/game.h"

// The orders of the machine plant.
namespace server {

struct MechOrder {
  uint32_t type = 0, level = 0, num = 0;
  uint32_t from_level = 0;  // of an upgrade; 0: new machines
};

struct MechPlant {
  std::map<uint64_t, MechOrder> orders{};  // by event
};

void AddMech(Game& game);

}  // namespace server
