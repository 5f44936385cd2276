#pragma once

#include "server/world/people.h"

// Trade ships. Six loads fill a ship; it sails, and comes back with diamonds for its owner. The
// owner may load it once a minute, anybody else once a voyage. When the player has loaded their own
// ship or a friend's, friends load the player's.
namespace server {

struct ShipLoad {
  uint64_t by = 0;
  uint32_t time = 0;
};

struct TradeShip {
  std::vector<uint64_t> loads{};  // who has loaded the ship
  uint32_t next_load = 0;         // when the player may load again
  uint32_t back = 0;              // when the voyage ends; 0 before it has begun
  std::vector<ShipLoad> log{};    // of the others' loads, the newest first
  // When the player last loaded each of the others' ships.
  std::map<uint64_t, uint32_t> loaded_for{};
  bool visiting = false;  // the player views another ship, which news of their own would replace
};

bool MayLoadShipOf(Game& game, uint64_t ruler);

void AddShipping(Game& game);

}  // namespace server
