#include "world/world_feature.h"

#include "engine/scene/register.h"
#include "march/march_manager.h"
#include "net/game_logic.h"
#include "shell/scene/scene_hooks.h"
#include "world/bookmarks/collect_pos_win.h"
#include "world/bookmarks/favorite_manager.h"
#include "world/bookmarks/favorite_win.h"
#include "world/map/world_map.h"
#include "world/map_taps.h"
#include "world/tile_cache.h"
#include "world/windows/detect_result_win.h"
#include "world/windows/move_city_win.h"
#include "world/windows/site_wins.h"
#include "world/windows/world_map_city_movable.h"
#include "world/windows/world_map_locate.h"
#include "world/windows/world_player_info_win.h"

void AddWorldFeature() {
  scene_hooks.LoadWorldMap = [] { engine::AddScene("Tiled"); };
  OnTileTap(ExtTileUnit::type_diamond_ore, [](const TiledOtherEntry& mine) {
    OpenWindow<WorldCrystalMineInfoWin>().InitialData(mine);
  });

  engine::Register<TiledStorgeCacheData>("TiledStorgeCacheData");
  engine::Register<WorldMap>("WorldMap");
  engine::Register<TiledDraggablePanel>("TiledDraggablePanel");
  engine::Register<TiledStorge>("TiledStorge");
  engine::Register<TiledStorgeSlot>("TiledStorgeSlot");
  engine::Register<TiledCoord>("TiledCoord");
  engine::Register<MapGround>("MapGround");
  engine::Register<WorldPlayerInfoWin>("WorldPlayerInfoWin");
  engine::Register<WorldResInfoWin>("WorldResInfoWin");
  engine::Register<WorldCrystalMineInfoWin>("WorldCrystalMineInfoWin");
  engine::Register<DetectResultWin>("DetectResultWin");
  engine::Register<MoveCityWin>("MoveCityWin");
  engine::Register<WorldMapLocate>("WorldMapLocate");
  engine::Register<WorldMapCityMovable>("WorldMapCityMovable");
  engine::Register<FavoriteManager>("FavoriteManager");
  engine::Register<FavoriteWin>("FavoriteWin");
  engine::Register<FavoriteItem>("FavoriteItem");
  engine::Register<CollectPosWin>("CollectPosWin");

  OnReply<&TiledStorgeCacheData::ProcessMapCacheCity>(GAMECMD_BROWSE_WORLD);
  OnReply<&MarchManager::DetectPlayerRst>(GAMECMD_SCOUT_PLAYER);
  OnReply<&MarchManager::DetectWorldResRst>(GAMECMD_SCOUT_WORLDRES);
  OnReply<&MarchManager::DetectCrystalMineRst>(GAMECMD_SCOUT_DIAMOND_ORE);
  OnReply<&FavoriteManager::CollectPosRst>(GAMECMD_POSITION_MARK_ADD_RECORD);
  OnReply<&FavoriteManager::DeletePosDataRst>(GAMECMD_POSITION_MARK_DEL_RECORD);
  OnReply<&FavoriteManager::GetFavoriteDataRst>(GAMECMD_POSITION_MARK_GET_RECORD);
  AwaitAtStart({GAMECMD_POSITION_MARK_GET_RECORD});
}
