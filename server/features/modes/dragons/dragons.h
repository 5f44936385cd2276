#pragma once

#include "protocol/units.h"
#include "server/core/dice.h"
#include "server/world/events.h"
#include "server/world/fight.h"
#include "server/world/map.h"
#include "server/world/marches.h"

// The dragons on the map, wild or summoned by a guild. A dragon fights as an army and keeps its
// losses from fight to fight. The power that it loses earns the attacker medals in its event.
namespace server {

struct Dragon {
  Tile tile{};
  std::string name{};
  std::vector<ArmyDeploy> army{};         // the troops that are left
  std::map<uint64_t, uint32_t> medals{};  // won from the dragon, by ruler
  uint64_t guild = 0;                     // the guild that has summoned it, if any
  bool hatched = false;                   // from an egg: stays until it is slain
};

struct Dragons {
  std::map<MapPlace, Dragon> at{};
};

// Told to listeners when the player has slain a dragon. They may add to the report.
struct DragonFell {
  const Dragon& dragon;
  Battle& battle;
};

Dragon& DragonOn(Game& game, const Tile& tile);  // the tile must have one
Dragon& RaiseDragon(Game& game, Tile tile);      // on `tile`, or the nearest free one
void RemoveDragon(Game& game, MapPlace place);

uint32_t PowerLeft(Game& game, const Dragon& dragon);
uint32_t FullPower(Game& game, const Dragon& dragon);
uint32_t MedalsIn(uint32_t power);

void FightDragon(Game& game, March& march);  // the player's march has arrived
// Another ruler takes a small share of the dragon's remaining army, never the last of it.
void StrikeDragon(Game& game, Dragon& dragon, uint64_t ruler, Dice& dice);
// `count` of the player's guild mates strike the dragon at `place` within the next few minutes.
void SendMatesAgainst(Game& game, MapPlace place, size_t count);
std::vector<uint64_t> SomeMates(Game& game, size_t count);

void PushCall(Game& game);  // the state of the guild's call or dragon, for a player who looks at it

void AddDragons(Game& game);
void AddDragonSummon(Game& game);
void AddDragonTamer(Game& game);

}  // namespace server
