#include "shell/scene/scene_manager.h"

#include <algorithm>

#include "engine/draw/ahead.h"
#include "shell/scene/scene_hooks.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/shortcuts.h"
#include "shell/windows/window.h"

// How far a view is moved to put it away. If it were hidden, it would stand still and couldn't be
// found by name.
static constexpr float kAway = 160'000;

static constexpr const char* kMap = "_TiledStorgeCacheData";

SceneManager& SceneManager::instance() {
  auto* present = engine::FindFirst<SceneManager>();
  return present ? *present : engine::Blank<SceneManager>();
}

void SceneManager::Start() {
  now_scene = MAIN_CITY;
  ShowFarm(false);
  LoadingManager::instance().LoginAddInitialData();
  SoundManager::StopLoginMusic();
  SoundManager::PlayMainSceneSound();
  SetObjVisibleByTag("Global", false);
}

// ---- views

void SceneManager::SwitchScene() {
  switch (now_scene) {
    case MAIN_CITY:
      OpenFarmMap();
      return scene_hooks.FarmShown();
    case FARM_CITY:
      return OpenWorldMap();
    case WORLD_MAP:
      return BackToMainCity();
    case NO_SCENE:
      return;
  }
}

void SceneManager::OpenFarmMap() {
  switch_scene_btn->SetArt("farm_btn");
  switch_scene_label->SetText("World");
  ShowFarm(true);
  now_scene = FARM_CITY;
}

void SceneManager::OpenWorldMap() {
  switch_scene_btn->SetArt("world_btn");
  switch_scene_label->SetText("City");
  now_scene = WORLD_MAP;
  engine::HoldPicture();
  if (world_map_obj) world_map_obj->SetPosition(Vec{});
  SetObjVisibleByTag("UnGlobal", false);
  SetObjVisibleByTag("Global", true);
}

void SceneManager::QuitWorldMap() {
  SetObjVisibleByTag("UnGlobal", true);
  SetObjVisibleByTag("Global", false);
  if (world_map_obj) world_map_obj->SetPosition(Vec{kAway, 0});
}

void SceneManager::BackToMainCity() {
  switch_scene_btn->SetArt("maincity_btn");
  switch_scene_label->SetText("Farm");
  ShowFarm(false);
  QuitWorldMap();
  now_scene = MAIN_CITY;
  scene_hooks.CityShown();
}

void SceneManager::ShowFarm(bool shown) {
  engine::HoldPicture();
  if (Object* farm = engine::Find("farm_scene")) farm->SetPosition(Vec{0, shown ? 0 : kAway});
}

void SceneManager::SetObjVisibleByTag(const std::string& tag, bool shown) {
  const auto [known, first] = TagObj_Map.try_emplace(tag);
  if (first)
    for (Object* object : engine::FindTagged(tag)) known->second.emplace_back(object);
  for (auto& object : known->second)
    if (object) object->Show(shown);
  scene_hooks.TaggedShown();
}

// ---- the world map

void SceneManager::LoadWorldMap() {
  if (!std::exchange(map_asked, true)) scene_hooks.LoadWorldMap();
}

void SceneManager::LoadWorldMapAt(MapTile tile) {
  GlobeMapLocation::byFastLocation = 1;
  GlobeMapLocation::PosX = tile.PosX;
  GlobeMapLocation::PosY = tile.PosY;
  LoadWorldMap();
}

void SceneManager::SetWorldMap(Object& root) {
  world_map_obj = root;
  root.SetPosition(Vec{now_scene == WORLD_MAP ? 0 : kAway, 0});
  if (std::exchange(map_awaited, false)) LoadingManager::instance().HideLoading();
}

static bool HasDraft(const Object& object) {
  const auto* field = object.Get<TextField>();
  return (field && field->HasDraft()) ||
         std::ranges::any_of(object.children(), [](auto& child) { return HasDraft(*child); });
}

// Closes all windows but those with an unfinished letter, which would be lost.
static void DismissWindows() {
  for (const auto& window : PelmCmn::OpenWindows())
    if (window && !HasDraft(window->object())) window->DismissPanel();
}

void SceneManager::OpenGlobalMapLocation(uint32_t x, uint32_t y) {
  const MapTile tile{static_cast<int32_t>(x), static_cast<int32_t>(y)};
  DismissWindows();
  OpenWorldMap();
  // Don't look for kMap instead: the tile cache of that name may exist long before the map does.
  if (world_map_obj) return PelmCmn::SendMessage(kMap, "GPSSetLocation", tile);
  map_awaited = true;
  LoadingManager::instance().ShowLoading();
  LoadWorldMapAt(tile);
}

void SceneManager::LocateMe() {
  // A map that is just being loaded finds the city by itself.
  if (!world_map_obj) return LoadWorldMap();
  PelmCmn::SendMessage(kMap, "GPSRefreshAllUnit");
  PelmCmn::SendMessage(kMap, "LocateMyPostion");
}

void SceneManager::InitialWorldMap() { LoadWorldMapAt({100, 100}); }

void SceneManager::SearchInMap() { PelmCmn::SendMessage(kMap, "SearchPostion"); }

void SceneManager::OpenFavoriteWin() {
  if (Object* window = PelmCmn::OpenWindow(kBookmarksPath)) window->Call("InitialData");
}
