#include "world/windows/world_map_city_movable.h"

#include "config/text_format.h"
#include "player/player_record.h"
#include "shell/windows/loading_manager.h"
#include "world/tile_cache.h"

void WorldMapCityMovable::Start() {
  Button1->on_click = [this] { clickCityMovableDelegate(); };
}

void WorldMapCityMovable::Destroyed() {
  if (auto* const cache = engine::FindFirst<TiledStorgeCacheData>())
    std::erase_if(cache->processCityMovableDelegate,
                  [this](const auto& waiting) { return waiting.owner == this; });
}

void WorldMapCityMovable::ApplyCityMoveable(int32_t mapX, int32_t mapY) {
  mMapX = mapX;
  mMapY = mapY;
  PosCol->SetText(FormatText(mMapPS, mapX, mapY));
}

void WorldMapCityMovable::clickCityMovableDelegate() {
  LoadingManager::instance().AwaitResult();
  TiledStorgeCacheData::instance().processCityMovableDelegate.push_back(
      {this, [self = Ref(this)] {
         if (self) self->OnProcessCityMoveableDelegate();
       }});
  TiledStorgeCacheData::RequestCityMoveTo(mMapX, mMapY);
}

void WorldMapCityMovable::OnProcessCityMoveableDelegate() {
  LoadingManager::instance().HideLoading();
  CommonData::player_online_info.PosX = mMapX;
  CommonData::player_online_info.PosY = mMapY;
  TiledStorgeCacheData& cache = TiledStorgeCacheData::instance();
  cache.isCityMovable = false;
  cache.GPSDisbandUnit(mMapX, mMapY);
  object().Destroy();
}
