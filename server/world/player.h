#pragma once

#include "server/core/game.h"

// The player's state and possessions: every feature charges its costs and grants its gains here.
namespace server {

// The account's ruler in this world.
struct Account {
  std::string character{};  // the ruler's name; empty until there is one
  uint32_t head = 1;        // the portrait
};

struct Goods {
  uint32_t iron = 0, oil = 0, silicon = 0, gold = 0, diamonds = 0;
  bool operator==(const Goods&) const = default;
};
// In the order of the loot types, which count from 1.
inline constexpr uint32_t Goods::*kGoods[] = {&Goods::iron, &Goods::oil, &Goods::silicon,
                                              &Goods::gold, &Goods::diamonds};

// The initial values are those of a new player on Ironhold.
struct Player {
  Goods owned{412500, 371000, 84200, 268300, 3460};
  uint32_t diamonds_bought = 0;
  uint32_t level = 9, exp = 4100;         // from level 10 on each login asks for an e-mail address
  uint32_t energy = 12, next_energy = 0;  // next_energy: when the next point comes
  uint32_t vip = 6, vip_points = 2000;
  bool shows_vip = true;
  bool bound = false;  // to an e-mail address
  uint32_t x = 203, y = 187;
  uint32_t guide_step = 9;  // 9: the guide is over
  bool guide_quests_done = true;
  uint32_t queues = 2, queues_bought = 0;
  uint32_t friend_slots_bought = 0;
  uint64_t guild = 0;  // change this and `post` with SetGuild
  uint32_t post = 0;
  std::string signature{};
  uint32_t force = 0, total_force = 0;  // of the strongest formation; of all soldiers and warships

  // What the city produces per minute, and how much of it there is room for.
  Goods made{300, 260, 210, 190};
  Goods room{2400000, 2400000, 2400000, 2400000};
};

constexpr uint64_t kPlayerId = 1000001;
constexpr uint32_t kEnergyMax = 20;  // energy recovers up to this

// Returns false, and takes nothing, if anything is lacking. The client is told the new amounts
// after the reply.
bool Charge(Game& game, const Goods& cost);
void Grant(Game& game, const Goods& gain);
void GrantExp(Game& game, uint32_t exp);
bool ChargeEnergy(Game& game, uint32_t energy);  // false: too little
void GrantEnergy(Game& game, uint32_t energy);   // even beyond kEnergyMax
void RecoverEnergy(Game& game);                  // adds what has recovered by now
// Call after changing anything in Player directly that the top bar shows.
struct PlayerChanged {};
inline void PushPlayer(Game& game) { game.Tell(PlayerChanged{}); }

}  // namespace server
