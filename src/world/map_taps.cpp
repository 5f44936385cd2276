#include "world/map_taps.h"

#include <map>

#include "world/windows/move_city_win.h"
#include "world/windows/site_wins.h"
#include "world/windows/world_player_info_win.h"

static std::map<uint32_t, std::function<void(const TiledOtherEntry&)>> tile_openers;

void OnTileTap(ExtTileUnit::city_type kind, std::function<void(const TiledOtherEntry&)> open) {
  tile_openers[kind] = std::move(open);
}

static constexpr const char* kTileWindows[] = {WorldPlayerInfoWin::kPath, WorldResInfoWin::kPath,
                                               WorldCrystalMineInfoWin::kPath, MoveCityWin::kPath};

void CloseTileWindows(std::string_view but) {
  for (const char* path : kTileWindows)
    if (path != but) PelmCmn::SendMessage(path, "DismissPanel");
}

const Object* ShownTileWindow() {
  for (const char* path : kTileWindows)
    if (const Object* const window = engine::Find(path)) return window;
  return nullptr;
}

void OpenTile(int32_t x, int32_t y, const TileEntry& stands) {
  if (const auto* const city = std::get_if<TiledCityEntry>(&stands)) {
    CloseTileWindows(WorldPlayerInfoWin::kPath);
    OpenWindow<WorldPlayerInfoWin>().InitialData(*city);
  } else if (const auto* const site = std::get_if<TiledResEntry>(&stands)) {
    CloseTileWindows(WorldResInfoWin::kPath);
    OpenWindow<WorldResInfoWin>().InitialData(*site);
  } else if (const auto* const other = std::get_if<TiledOtherEntry>(&stands)) {
    CloseTileWindows();
    const auto opener = tile_openers.find(other->nType);
    if (opener != tile_openers.end()) opener->second(*other);
  } else {
    CloseTileWindows(MoveCityWin::kPath);
    MoveCityWin::OpenWindow().ShowTarget(x, y);
  }
}
