#include "server/world/player.h"

#include "config/find.h"
#include "server/core/tables.h"
#include "server/world/deeds.h"

namespace server {

bool Charge(Game& game, const Goods& cost) {
  Goods& owned = game.Get<Player>().owned;
  for (const auto kind : kGoods) {
    if (owned.*kind < cost.*kind) return false;
  }
  for (const auto kind : kGoods) owned.*kind -= cost.*kind;
  if (cost.diamonds != 0) ReportDeed(game, {Deed::kSpentDiamonds, cost.diamonds});
  PushPlayer(game);
  return true;
}

void Grant(Game& game, const Goods& gain) {
  Goods& owned = game.Get<Player>().owned;
  for (const auto kind : kGoods) owned.*kind += std::min(gain.*kind, UINT32_MAX - owned.*kind);
  PushPlayer(game);
}

void GrantExp(Game& game, uint32_t exp) {
  Player& player = game.Get<Player>();
  player.exp += exp;
  const auto needed = [&] {
    return static_cast<uint32_t>(Find(GameTables().CharLevelExp_Map, player.level + 1).Exp);
  };
  for (uint32_t next = needed(); next != 0 && player.exp >= next; next = needed()) {
    player.exp -= next;
    ReportDeed(game, {.deed = Deed::kReachedLevel, .level = ++player.level});
  }
  PushPlayer(game);
}

void RecoverEnergy(Game& game) {
  constexpr uint32_t kEnergyPointSeconds = 10 * 60;
  Player& player = game.Get<Player>();
  if (player.next_energy == 0) player.next_energy = game.Now() + kEnergyPointSeconds;
  for (; player.energy < kEnergyMax && player.next_energy <= game.Now(); ++player.energy) {
    player.next_energy += kEnergyPointSeconds;
  }
  if (player.energy >= kEnergyMax) player.next_energy = 0;
}

bool ChargeEnergy(Game& game, uint32_t energy) {
  RecoverEnergy(game);
  Player& player = game.Get<Player>();
  if (player.energy < energy) return false;
  player.energy -= energy;
  RecoverEnergy(game);  // sets the clock for the next point
  PushPlayer(game);
  return true;
}

void GrantEnergy(Game& game, uint32_t energy) {
  Player& player = game.Get<Player>();
  player.energy += energy;
  if (player.energy >= kEnergyMax) player.next_energy = 0;
  PushPlayer(game);
}

}  // namespace server
