#pragma once

#include "protocol/units.h"
#include "server/core/game.h"
#include "server/world/player.h"

// The player's soldiers, and the training orders of the two barracks. Machines are soldiers, too.
namespace server {

struct TrainingOrder {
  uint32_t type = 0, level = 0, num = 0;
  uint32_t from_level = 0;  // of an upgrade; 0: new soldiers
  uint32_t seconds = 0;
  uint32_t barracks = 0;  // the slot of the barracks
};

struct Army {
  std::vector<ArmyUnit> troops{};
  std::vector<HurtArmyUnit> hurt{};

  std::map<uint64_t, TrainingOrder> running{};  // by event
  std::map<uint32_t, TrainingOrder> waiting{};  // by number; each barracks takes its lowest next
  uint32_t last_waiting = 0;
};

// Null if there are no such troops.
template <class Unit>
Unit* FindStack(std::vector<Unit>& stacks, uint32_t type, uint32_t level) {
  for (Unit& each : stacks) {
    if (each.nExcelID1 == type && each.nLevel2 == level) return &each;
  }
  return nullptr;
}

Goods PriceOfOne(uint32_t type, uint32_t level);  // what training one such soldier costs
void AddTroops(Game& game, uint32_t type, uint32_t level, uint32_t num);
bool TakeTroops(Game& game, uint32_t type, uint32_t level, uint32_t num);  // false: too few
void AddWounded(Game& game, uint32_t type, uint32_t level, uint32_t num);
// Sends the client the whole stock again, after a change that no reply reports.
struct StockChanged {};
inline void PushArmy(Game& game) { game.Tell(StockChanged{}); }

}  // namespace server
