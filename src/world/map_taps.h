// What a tap on the map opens. The map itself handles cities, sites and empty ground. A special
// tile goes to the feature that its kind belongs to, which registers once, at startup:
//
//   OnTileTap(ExtTileUnit::type_cup_war_city, [](const TiledOtherEntry& tile) {
//     HolyGrailWarManager::instance().GetHolyCityDetailInfo(tile.nPosX, tile.nPosY);
//   });
#pragma once
#include <functional>

#include "protocol/world.h"
#include "world/tile_entries.h"

void OnTileTap(ExtTileUnit::city_type kind, std::function<void(const TiledOtherEntry&)> open);

void OpenTile(int32_t x, int32_t y, const TileEntry& stands);
// The map can still be moved beside a tile's window, so that window must close when the map goes
// elsewhere. `but` is the path of a window to keep.
void CloseTileWindows(std::string_view but = "");
const Object* ShownTileWindow();  // null if none is open; the map is free to its left
