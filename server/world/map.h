#pragma once

#include "config/march_time.h"
#include "protocol/units.h"
#include "server/world/people.h"

// What stands where. Sites and mines follow from their coordinates and cities from the people; only
// holy cities, dragons and who holds a place are saved. One of every kind lies within a minute's
// march of where the player begins.
//
//   if (TileAt(game, place).stands != Stands::kSite) return Refuse();
//   const Garrison enemy = DefendersAt(game, place);   // what scouts report, and a fight meets
//   ... Hold(game, place, {kPlayerId, survivors, game.Now()});
namespace server {

// By the numbers of ExtTileUnit::city_type.
enum class Stands { kNothing, kCity, kSite, kHolyCity, kMine, kWorldDragon, kSummonedDragon };

struct Tile {
  MapPlace place{};
  Stands stands = Stands::kNothing;
  uint32_t level = 0;     // of anything but a city
  uint32_t resource = 0;  // of a site: WORLD_RESOURCE
  uint64_t ruler = 0;     // of a city
};

Tile TileAt(Game& game, MapPlace place);                              // off the map: nothing
std::vector<Tile> TilesIn(Game& game, MapPlace begin, MapPlace end);  // without the empty ones
MapPlace FreeTileNear(Game& game, MapPlace place);                    // itself, or the nearest
int32_t MarchSecondsTo(Game& game, MapPlace place);  // the player's, with his bonuses

// ---- holy cities and dragons. Their armies lie with their features.
std::vector<Tile> Landmarks(Game& game, Stands kind);
std::vector<Tile> FirstLandmarks();              // with which every world begins
void PutLandmark(Game& game, const Tile& tile);  // on a free tile; with kNothing it is taken away

// ---- troops away from home
struct Garrison {
  uint64_t ruler = 0;  // 0: nobody
  std::vector<ArmyDeploy> troops{};
  uint32_t since = 0;
};

// A siege lasts so long. At a site or a mine the other rulers stay no longer, either, and those who
// have held it from the start are back so long after it was taken from them.
constexpr uint32_t kSiegeSeconds = 4 * 60 * 60;

// Who gathers at a site or a mine, or besieges a city. Some other rulers do from the start; what
// nobody holds, nobody guards.
Garrison HolderOf(Game& game, MapPlace place);
void Hold(Game& game, MapPlace place, Garrison holder);  // {}: it is free again
// What he has of the site's resource or the mine's crystals by now, without any bonus.
uint32_t GatheredAt(Game& game, MapPlace place);

// The holder; in a city without one its ruler with his army.
Garrison DefendersAt(Game& game, MapPlace place);

// Told to those who listen when the player has moved his city: marches on it have lost their aim.
struct CityMoved {
  MapPlace from{}, to{};
};

// Told to those who listen when a place has another holder, and when somebody marches on one of the
// player's or of his guild mates', or no longer does.
struct WarNews {
  MapPlace place{};
};

void AddMap(Game& game);

}  // namespace server
