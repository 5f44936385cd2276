#include "world/windows/world_map_locate.h"

#include <charconv>

#include "world/tile_cache.h"

static bool ReadCoordinate(TextField& field, int32_t& number) {
  const char *const begin = field.text().data(), *const end = begin + field.text().size();
  const auto [stop, error] = std::from_chars(begin, end, number);
  if (error == std::errc() && stop == end) return true;
  field.Write();
  return false;
}

std::optional<MapTile> TypedTile(TextField& column, TextField& row) {
  MapTile tile;
  if (!ReadCoordinate(column, tile.PosX) || !ReadCoordinate(row, tile.PosY)) return {};
  return tile;
}

void WorldMapLocate::Start() {
  Button1->on_click = [this] { VoidGPSDelegate(); };
}

void WorldMapLocate::VoidGPSDelegate() {
  const auto tile = TypedTile(*xPosCol, *yPosCol);
  if (!tile) return;
  TiledStorgeCacheData::instance().GPSSetLocation(*tile);
  DismissPanel();
}
