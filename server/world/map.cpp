#include "server/world/map.h"

#include "config/find.h"
#include "config/tables/world_tables.h"
#include "protocol/player.h"
#include "protocol/world.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/world/bonus.h"
#include "server/world/first_people.h"
#include "server/world/status.h"

namespace server {

namespace {

struct MapChanges {
  std::vector<Tile> landmarks{};
  std::map<MapPlace, Garrison> holders{};  // an empty garrison: the first holder has left
};

// Around the place where the player begins nothing is left to chance.
struct NearHome {
  int32_t east, south;
  Stands stands;
  uint32_t level, resource = 0;
  bool held = false;
};
constexpr int32_t kNearHomeTiles = 3;
constexpr NearHome kNearHome[] = {
    {-1, 1, Stands::kSite, 1, WORLD_RESOURCE::IRON_MINE},
    {1, -1, Stands::kSite, 2, WORLD_RESOURCE::OIL_MINE},
    {-3, -2, Stands::kSite, 3, WORLD_RESOURCE::SILICON_MINE},
    {1, 2, Stands::kSite, 1, WORLD_RESOURCE::GOLDCITY},
    {-3, 0, Stands::kSite, 4, WORLD_RESOURCE::IRON_MINE, true},
    {-2, 3, Stands::kSite, 5, WORLD_RESOURCE::GOLDCITY},
    {-1, -2, Stands::kMine, 1},
    {2, 3, Stands::kMine, 2, 0, true},
};
constexpr NearHome kFirstLandmarks[] = {
    {2, -2, Stands::kHolyCity, 1},       {-14, 9, Stands::kHolyCity, 2},
    {22, 19, Stands::kHolyCity, 3},      {-9, -38, Stands::kHolyCity, 4},
    {3, -1, Stands::kWorldDragon, 1},    {-17, -11, Stands::kWorldDragon, 1},
    {29, -24, Stands::kWorldDragon, 1},  {-33, 41, Stands::kWorldDragon, 2},
    {12, 27, Stands::kWorldDragon, 2},   {-26, 16, Stands::kWorldDragon, 2},
    {44, 8, Stands::kWorldDragon, 3},    {6, -47, Stands::kWorldDragon, 3},
    {-52, -30, Stands::kWorldDragon, 4}, {58, 49, Stands::kWorldDragon, 4},
    {-70, 22, Stands::kWorldDragon, 5},  {66, -61, Stands::kWorldDragon, 5},
};

MapPlace PlaceOf(const NearHome& near) {
  const Player first;
  return {first.x + near.east, first.y + near.south};
}

// A tile's own dice. Different values of `roll` give unrelated throws.
Dice DiceForTile(MapPlace place, uint64_t roll) { return {roll << 32 | place.x << 16 | place.y}; }

struct Nature {
  Tile tile{};
  bool held = false;  // by another ruler, from the start
};

bool IsNearHome(MapPlace place) {
  const Player first;
  return std::abs(int64_t{place.x} - first.x) <= kNearHomeTiles &&
         std::abs(int64_t{place.y} - first.y) <= kNearHomeTiles;
}

Nature NatureAt(MapPlace place) {
  const int64_t x = place.x, y = place.y;
  if (!IsOnMap(x, y) || y == 0 || y == kMapTiles - 1) return {{place}};  // not shown by the client
  if (IsNearHome(place)) {
    for (const NearHome& near : kNearHome) {
      if (PlaceOf(near) == place)
        return {{place, near.stands, near.level, near.resource}, near.held};
    }
    return {{place}};
  }
  constexpr uint32_t kSiteLevels[] = {1, 1, 1, 2, 2, 2, 3, 3, 4, 5},
                     kMineLevels[] = {1, 1, 2, 2, 3};
  Dice dice = DiceForTile(place, 1);
  const uint32_t luck = dice.Below(100);
  const bool held = dice.Below(7) == 0;
  if (luck < 2) return {{place, Stands::kMine, dice.OneOf(kMineLevels)}, held};
  if (luck < 15) return {{place, Stands::kSite, dice.OneOf(kSiteLevels), dice.Between(1, 4)}, held};
  return {{place}};
}

const Ruler* FirstRulerAt(MapPlace place) {
  for (const auto& [id, ruler] : FirstRulers()) {
    if (MapPlace{ruler.x, ruler.y} == place) return &ruler;
  }
  return nullptr;
}

// A random ruler with a part of their army, who relieves the troops every few hours. If the place
// has had another holder, or none, since the start, the ruler arrived after that.
Garrison FirstHolder(Game& game, MapPlace place, uint32_t tenths) {
  constexpr uint32_t kReliefSeconds = 3 * 3600;
  Dice dice = DiceForTile(place, 2);
  const auto& rulers = FirstRulers();
  const Ruler* ruler = nullptr;
  while (!ruler || ruler->guild == kIronDawn || ruler == FirstRulerAt(place)) {
    ruler = &std::next(rulers.begin(), dice.Below(rulers.size()))->second;
  }
  Garrison holder{ruler->id, ruler->army,
                  game.Now() - (game.Now() + dice.Below(kReliefSeconds)) % kReliefSeconds};
  const uint32_t changed = Find(game.Get<MapChanges>().holders, place).since;
  holder.since = std::max(holder.since, changed + kSiegeSeconds);
  for (ArmyDeploy& troop : holder.troops) troop.nNum5 = std::max(1u, troop.nNum5 * tenths / 10);
  return holder;
}

// IsAlly() would ask who holds the ruler's city.
bool IsMate(Game& game, uint64_t ruler) {
  const uint64_t own = game.Get<Player>().guild;
  return own != 0 && std::ranges::any_of(Others(game), [=](const Ruler* each) {
           return each->id == ruler && each->guild == own;
         });
}

bool BesiegedAtFirst(Game& game, const Ruler& ruler) {
  const Player first;
  const bool neighbour =
      std::hypot(int64_t{ruler.x} - first.x, int64_t{ruler.y} - first.y) <= 2 * kNearHomeTiles;
  if (ruler.id % 13 != 0 || ruler.shielded || ruler.guild == kIronDawn || neighbour) return false;
  return !IsMate(game, ruler.id);  // the player's guild would not have heard of the siege
}

}  // namespace

std::vector<Tile> FirstLandmarks() {
  std::vector<Tile> landmarks;
  for (const NearHome& near : kFirstLandmarks) {
    MapPlace place = PlaceOf(near);
    while (FirstRulerAt(place) || NatureAt(place).tile.stands != Stands::kNothing) ++place.x;
    landmarks.push_back({place, near.stands, near.level});
  }
  return landmarks;
}

std::vector<Tile> TilesIn(Game& game, MapPlace begin, MapPlace end) {
  std::map<MapPlace, Tile> found;  // the first one put on a tile stays
  const auto put = [&](const Tile& tile) {
    const auto [x, y] = tile.place;
    if (tile.stands != Stands::kNothing && x >= begin.x && x < end.x && y >= begin.y && y < end.y) {
      found.emplace(tile.place, tile);
    }
  };
  const Player& player = game.Get<Player>();
  put({.place = {player.x, player.y}, .stands = Stands::kCity, .ruler = kPlayerId});
  for (const Ruler* other : Others(game)) {
    put({.place = {other->x, other->y}, .stands = Stands::kCity, .ruler = other->id});
  }
  for (const Tile& landmark : game.Get<MapChanges>().landmarks) put(landmark);
  for (uint32_t y = begin.y; y < std::min<uint32_t>(end.y, kMapTiles); ++y) {
    for (uint32_t x = begin.x; x < std::min<uint32_t>(end.x, kMapTiles); ++x) {
      put(NatureAt({x, y}).tile);
    }
  }
  std::vector<Tile> tiles;
  for (const auto& [place, tile] : found) tiles.push_back(tile);
  return tiles;
}

Tile TileAt(Game& game, MapPlace place) {
  const std::vector<Tile> there = TilesIn(game, place, {place.x + 1, place.y + 1});
  return there.empty() ? Tile{place} : there.front();
}

MapPlace FreeTileNear(Game& game, MapPlace place) {
  const int32_t x = std::min<uint32_t>(place.x, kMapTiles - 1);
  const int32_t y = std::min<uint32_t>(place.y, kMapTiles - 1);
  for (int32_t ring = 0;; ++ring) {
    for (int32_t down = -ring; down <= ring; ++down) {
      for (int32_t across = -ring; across <= ring; ++across) {
        const MapPlace next{static_cast<uint32_t>(x + across), static_cast<uint32_t>(y + down)};
        const bool rim = next.y == 0 || next.y == kMapTiles - 1;
        if (std::max(std::abs(across), std::abs(down)) < ring || !IsOnMap(next.x, next.y) || rim) {
          continue;
        }
        if (TileAt(game, next).stands == Stands::kNothing) return next;
      }
    }
  }
}

int32_t MarchSecondsTo(Game& game, MapPlace place) {
  const Player& player = game.Get<Player>();
  return MarchSeconds({player.x, player.y}, place, StatusRate(game, STATUS_DETAIL_TYPE::MARCH_ACC),
                      TechRate(game, TECH_TYPE::MARCH_ACC), GameTables());
}

std::vector<Tile> Landmarks(Game& game, Stands kind) {
  std::vector<Tile> landmarks = game.Get<MapChanges>().landmarks;
  std::erase_if(landmarks, [=](const Tile& tile) { return tile.stands != kind; });
  return landmarks;
}

void PutLandmark(Game& game, const Tile& tile) {
  auto& landmarks = game.Get<MapChanges>().landmarks;
  std::erase_if(landmarks, [&](const Tile& old) { return old.place == tile.place; });
  if (tile.stands != Stands::kNothing) landmarks.push_back(tile);
}

// No push reports new landmarks. The one for a shield's end only makes the client reload its map.
void ReloadMap(Game& game) {
  game.Push(GAMECMD_STATUS_TE,
            STC_GAMECMD_STATUS_TE_T{.nExcelID2 = STATUS_DETAIL_TYPE::PROTECT_SHIELD});
}

Garrison HolderOf(Game& game, MapPlace place) {
  const auto& holders = game.Get<MapChanges>().holders;
  if (const auto changed = holders.find(place); changed != holders.end()) {
    const auto& [ruler, troops, since] = changed->second;
    const bool is_over = SecondsSince(game, since) > kSiegeSeconds;
    if (ruler == kPlayerId || !is_over) return changed->second;
  }
  if (const Ruler* const ruler = FirstRulerAt(place)) {
    return BesiegedAtFirst(game, *ruler) ? FirstHolder(game, place, 6) : Garrison{};
  }
  // Otherwise a newcomer's first march would cost the whole army.
  if (!game.StartsGrown() && IsNearHome(place)) return {};
  const Nature nature = NatureAt(place);
  const Garrison holder = nature.held ? FirstHolder(game, place, nature.tile.level) : Garrison{};
  // From a guild mate's site, the player's troops would turn back without a reason.
  return IsMate(game, holder.ruler) ? Garrison{} : holder;
}

void Hold(Game& game, MapPlace place, Garrison holder) {
  auto& holders = game.Get<MapChanges>().holders;
  const uint64_t before = HolderOf(game, place).ruler;
  holders.erase(place);
  if (holder.ruler == 0) holder.since = game.Now();
  if (holder.ruler != 0 || HolderOf(game, place).ruler != 0) holders[place] = holder;
  if (holder.ruler != before) game.Tell(WarNews{place});
}

uint32_t GatheredAt(Game& game, MapPlace place) {
  const Garrison holder = HolderOf(game, place);
  if (holder.ruler == 0) return 0;
  const uint64_t minutes = SecondsSince(game, holder.since) / 60;
  const Tile tile = TileAt(game, place);
  if (tile.stands == Stands::kMine) {
    const CrystalMineInfo& mine = PelmCmn::GetCrystalMineInfo(tile.level, GameTables());
    return std::min<uint64_t>(minutes * mine.Production, mine.Capcity);
  }
  const WorldResInfo& site = PelmCmn::GetWorldResInfo(tile.resource, tile.level, GameTables());
  return std::min<uint64_t>(minutes * site.Production, UINT32_MAX);
}

Garrison DefendersAt(Game& game, MapPlace place) {
  const Tile tile = TileAt(game, place);
  const Garrison holder = HolderOf(game, place);
  if (holder.ruler != 0 || tile.stands != Stands::kCity) return holder;
  return {tile.ruler, GetRuler(game, tile.ruler).army};
}

void AddMap(Game& game) { game.Keep("map", MapChanges{.landmarks = FirstLandmarks()}); }

}  // namespace server
