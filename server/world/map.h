#pragma once

#include "config/march_time.h"
#include "protocol/units.h"
#include "server/world/people.h"

// What is on each tile of the map. Sites and mines are derived from their coordinates, and cities
// from the rulers; only holy cities, dragons and the holders of places are saved. One of every kind
// lies within a minute's march of where the player begins.
//
//   if (TileAt(game, place).stands != Stands::kSite) return Refuse();
//   const Garrison enemy = DefendersAt(game, place);   // what scouts report, and a fight meets
//   ... Hold(game, place, {kPlayerId, survivors, game.Now()});
namespace server {

// The values are those of ExtTileUnit::city_type.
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
MapPlace FreeTileNear(Game& game, MapPlace place);   // `place` itself, or the nearest
int32_t MarchSecondsTo(Game& game, MapPlace place);  // for the player, with all bonuses

// ---- holy cities and dragons. Their features keep their armies.
std::vector<Tile> Landmarks(Game& game, Stands kind);
std::vector<Tile> FirstLandmarks();              // those that every world begins with
void PutLandmark(Game& game, const Tile& tile);  // on a free tile; kNothing removes the one there
// Makes the client load the map again, as it isn't told of new landmarks.
void ReloadMap(Game& game);

// ---- troops away from home
struct Garrison {
  uint64_t ruler = 0;  // 0: nobody
  std::vector<ArmyDeploy> troops{};
  uint32_t since = 0;
};

// How long a siege lasts, and how long the other rulers stay at a site or a mine. A ruler who held
// one from the start returns this long after it last changed hands, unless the player holds it.
constexpr uint32_t kSiegeSeconds = 4 * 60 * 60;

// Whoever gathers at a site or a mine, or besieges a city. Some of the other rulers do so from the
// start. A site or a mine without a holder is unguarded.
Garrison HolderOf(Game& game, MapPlace place);
void Hold(Game& game, MapPlace place, Garrison holder);  // {}: frees the place
// How much the holder of a site or a mine has gathered so far, without any bonus.
uint32_t GatheredAt(Game& game, MapPlace place);

// The holder, or, in a city that nobody besieges, its ruler and their army.
Garrison DefendersAt(Game& game, MapPlace place);

// Told to listeners when the player has moved the city: marches on it have lost their target.
struct CityMoved {
  MapPlace from{}, to{};
};

// Told to listeners when the holder of a place has changed, and when a march on a place of the
// player or a guild mate has begun or ended.
struct WarNews {
  MapPlace place{};
};

void AddMap(Game& game);

}  // namespace server
