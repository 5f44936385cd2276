// What a tap on the map opens. Cities, sites and empty ground are the map's own business; a special
// tile goes to the feature that its kind belongs to, which says so once, at the start:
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
// The map stays in reach beside a tile's window, so that has to go when the map turns elsewhere.
void CloseTileWindows(std::string_view but = "");
const Object* ShownTileWindow();  // null: none; the map is free to the left of it
