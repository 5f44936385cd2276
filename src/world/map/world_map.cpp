#include "world/map/world_map.h"

#include "engine/draw/ahead.h"
#include "shell/scene/scene_manager.h"
#include "world/map_taps.h"
#include "world/tile_cache.h"

void WorldMap::Created() {
  TiledPanel->momentumAmount = 17;  // when let go, the map keeps the finger's speed, as lists do
  TiledPanel->draggableStorge->CurCoordXY = CurCoordXY;
  TiledStorgeCacheData::instance().UseMap(*TiledPanel, *Indicator);
}

void WorldMap::Start() { SceneManager::instance().SetWorldMap(object()); }

void WorldMap::Update() {
  const SCENE_TYPE view = SceneManager::now_scene;
  if (std::exchange(in_sight_, view == WORLD_MAP) && !in_sight_) CloseTileWindows();
  if (view == FARM_CITY || view == WORLD_MAP) PreparePictures();
}

// Draws in advance everything that a fling can bring into view.
void WorldMap::PreparePictures() {
  if (std::exchange(prepared_for_, engine::PixelsPerUnit()) == prepared_for_) return;
  for (int32_t ground = 0; ground < 100; ground++)
    engine::DrawAhead(MapGround::ArtOf(ground), MapGround::Covered());
  for (const char* art :
       {"cityCard/0", "IronMine", "OilMine", "SiliconMine", "GoldMine", "crystalmine",
        "city_fire/0", "city_fire/1", "city_fire/2", "city_fire/3"})
    engine::DrawAhead(art, engine::ArtSize(art));
}

// Grass where a piece of ground has not been drawn yet.
void WorldMap::Draw(engine::Painter& painter) {
  painter.Fill({{}, object().size()}, {167, 196, 104});
}
