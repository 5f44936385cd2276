// Where the map looks, and which tile is marked.
#include "config/march_time.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/windows/notices.h"
#include "world/map/map_panel.h"
#include "world/map/map_slot.h"
#include "world/tile_cache.h"
#include "world/windows/world_map_locate.h"

void TiledStorgeCacheData::UseMap(TiledDraggablePanel& panel, Object& indicator) {
  GPS = panel;
  _Indicator = indicator;
  indicator.Hide();
}

void TiledStorgeCacheData::GPSSetLocation(MapTile tile) {
  if (!IsOnMap(tile.PosX, tile.PosY)) return PromptWithTip(MB_TEXT::POS_NOT_IN_MAP);
  if (GPS) GPS->SetLocation(tile.PosX, tile.PosY);
}

void TiledStorgeCacheData::LocateMyPostion() {
  if (!GPS) return;
  mapFocusX = mapFocusY = -1;
  GPS->SetLocation(CommonData::player_online_info.PosX, CommonData::player_online_info.PosY);
}

void TiledStorgeCacheData::GPSFocus(TiledStorgeSlot& con1) {
  mapFocusX = con1.mapX();
  mapFocusY = con1.mapY();
  if (!_Indicator) return;
  _Indicator->MoveTo(con1.object());
  _Indicator->SetPosition(Vec{});
  _Indicator->Show();
}

void TiledStorgeCacheData::GPSDisbandFocus(TiledStorgeSlot& con1) {
  if (_Indicator && _Indicator->parent() == &con1.object())
    _Indicator->Show(con1.mapX() == mapFocusX && con1.mapY() == mapFocusY);
}

void TiledStorgeCacheData::GPSMySlot1(TiledStorgeSlot& my_slot1) { instance().mySlot1 = my_slot1; }

void TiledStorgeCacheData::GPSRemoveProtect() {
  TiledStorgeSlot* const slot = instance().mySlot1.get();
  if (!slot || !slot->IsHome()) return;
  if (TiledCityEntry* const city = instance().GetCity(slot->mapX(), slot->mapY()))
    city->bProtect = 0;
  slot->ResetItem();
}

void TiledStorgeCacheData::SearchPostion() { OpenWindow<WorldMapLocate>(); }

void TiledStorgeCacheData::OpenFavoriteWin() { SceneManager::instance().OpenFavoriteWin(); }
