#pragma once

#include "protocol/units.h"
#include "server/core/dice.h"
#include "server/world/events.h"
#include "server/world/fight.h"
#include "server/world/map.h"
#include "server/world/marches.h"

// The dragons on the map, wild or summoned by a guild. A dragon fights as an army and keeps its
// wounds; what it loses in power, the attacker wins in medals of its event.
namespace server {

struct Dragon {
  Tile tile{};
  std::string name{};
  std::vector<ArmyDeploy> army{};         // what is left of it
  std::map<uint64_t, uint32_t> medals{};  // won from it, by ruler
  uint64_t guild = 0;                     // that has summoned it
  bool hatched = false;                   // from an egg: it stays until it falls
};

struct Dragons {
  std::map<MapPlace, Dragon> at{};
};

// Told to those who listen when the player has slain one. They may add to the report.
struct DragonFell {
  const Dragon& dragon;
  Battle& battle;
};

Dragon& DragonOn(Game& game, const Tile& tile);  // a tile on which one stands
Dragon& RaiseDragon(Game& game, Tile tile);      // there, or on the nearest free tile
void RemoveDragon(Game& game, MapPlace place);

uint32_t PowerLeft(Game& game, const Dragon& dragon);
uint32_t FullPower(Game& game, const Dragon& dragon);
uint32_t MedalsIn(uint32_t power);

void FightDragon(Game& game, March& march);  // the player's march has arrived
// Another ruler takes a small share of what it has left, never the last of it.
void StrikeDragon(Game& game, Dragon& dragon, uint64_t ruler, Dice& dice);
// So many of the player's guild mates do that, within the next minutes.
void SendMatesAgainst(Game& game, MapPlace place, size_t count);
std::vector<uint64_t> SomeMates(Game& game, size_t count);

void PushCall(Game& game);  // how the guild's call or its dragon stands, for who is looking at it

void AddDragons(Game& game);
void AddDragonSummon(Game& game);
void AddDragonTamer(Game& game);

}  // namespace server
