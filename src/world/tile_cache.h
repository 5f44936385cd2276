// What the client knows about the world: a few blocks of tiles, fetched when the map shows them.
// Any block may be dropped at any time. To drop all of them when the world has changed:
//
//   TiledStorgeCacheData::instance().GPSRefreshAllUnit();
#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>

#include "net/bytes.h"
#include "shell/manager.h"
#include "shell/scene/scene_manager.h"
#include "world/tile_entries.h"

class TiledDraggablePanel;
class TiledStorgeSlot;

// One block of the map, kSide tiles wide and high.
struct TiledCacheUnit {
  enum class UnitStatus { None, Ready, Loading, ReadyCity };
  static constexpr int32_t kSide = 20;
  template <class Entry>
  using Cells = std::array<std::optional<Entry>, kSide * kSide>;  // row by row

  int32_t tx = 0, ty = 0;                // in blocks
  UnitStatus st = UnitStatus::Loading;   // Ready: the reply has arrived
  UnitStatus st1 = UnitStatus::Loading;  // ReadyCity: the reply wasn't empty; else ignore the cells
  Cells<TiledCityEntry> CityCards;
  Cells<TiledResEntry> ResCards;
  Cells<TiledOtherEntry> OtherTileCards;
};

class TiledStorgeCacheData : public Manager<TiledStorgeCacheData> {
 public:
  using UnitStatus = TiledCacheUnit::UnitStatus;
  static constexpr int32_t _CAPACITY = TiledCacheUnit::kSide;
  static constexpr size_t CACHE_CAPACITY = 16;

  // ---- what stands on a tile. Null: nothing, or the block isn't loaded. Valid for one frame.
  TiledCityEntry* GetCity(int32_t X, int32_t Y);
  TiledResEntry* GetResCity(int32_t X, int32_t Y);
  TiledOtherEntry* GetOtherTile(int32_t X, int32_t Y);
  TileEntry EntryAt(int32_t X, int32_t Y);

  // ---- fetching. No reply is announced: whoever waits for a block asks again every frame.
  // Returns the block, and requests it if necessary. If there is none, `state` says why: None if
  // offline, Loading if requests are held back.
  const TiledCacheUnit* LoadUnit(int32_t tile_x, int32_t tile_y, UnitStatus& state);
  UnitStatus GetTileStatus(int32_t X, int32_t Y);  // requests the tile's block if necessary
  bool IsLoaded(int32_t X, int32_t Y);             // whether its block has been loaded
  static bool isValidUnit(int32_t tile_x, int32_t tile_y);  // given
  static void RequestTiledCacheData(int32_t tile_x, int32_t tile_y);
  void ProcessMapCacheCity(Body data);
  // Nothing is requested while the map moves, nor for a moment afterwards.
  bool isAutoDelay() const { return mDelayLoading; }
  void SetAutoDelay(bool delay);

  // ---- for features that know of a change
  void GPSRefreshAllUnit();
  void GPSDisbandUnit(int32_t nPosX, int32_t nPosY);  // the tile's block and the four beside it
  void RefreshWorldRes(uint32_t PosX, uint32_t PosY, uint8_t Occupy);
  void RefreshOtherTileOccupy(uint32_t PosX, uint32_t PosY, uint8_t Occupy);
  void RefreshOtherTile(uint32_t PosX, uint32_t PosY);
  void RefreshSiegeCity(uint32_t PosX, uint32_t PosY, uint8_t Occupy);
  bool DeleteWorldResCity(int32_t X, int32_t Y);  // given
  void DisbandForUnpack1();                       // redraws the map

  // ---- tile_cache_focus.cpp: where the map looks
  void UseMap(TiledDraggablePanel& panel, Object& indicator);
  void GPSSetLocation(MapTile tile);
  void LocateMyPostion();
  void GPSFocus(TiledStorgeSlot& con1);
  void GPSDisbandFocus(TiledStorgeSlot& con1);  // the slot may show another tile now
  static void GPSMySlot1(TiledStorgeSlot& my_slot1);
  static void GPSRemoveProtect();  // given
  void SearchPostion();
  void OpenFavoriteWin();
  int32_t mapFocusX = -1, mapFocusY = -1;

  // ---- tile_cache_older.cpp: messages that current servers don't know
  static void RequestCityMoveTo(int32_t nPosX, int32_t nPosY);
  void ProcessCityMovableData(Body data);                              // given
  void ReqResCityInfo(uint32_t PosX, uint32_t PosY, uint64_t CityID);  // given
  void ProcessWorldResCityInfo(Body data);                             // given
  void ProcessWorldResAttacked(Body data);                             // given
  struct ProcessCityMovableDelegate {
    const Component* owner = nullptr;  // removes this entry when it is destroyed
    std::function<void()> moved;
  };
  std::vector<ProcessCityMovableDelegate> processCityMovableDelegate;
  bool isCityMovable = false;  // given

  BOOST_DESCRIBE_CLASS(TiledStorgeCacheData, (),
                       (GPSRefreshAllUnit, DisbandForUnpack1, GPSSetLocation, LocateMyPostion,
                        SearchPostion, OpenFavoriteWin),
                       (), ())

 private:
  TiledCacheUnit* BlockOf(int32_t X, int32_t Y);
  template <class Entry>
  std::optional<Entry>* CellOf(TiledCacheUnit::Cells<Entry> TiledCacheUnit::*table, int32_t X,
                               int32_t Y);
  std::unique_ptr<TiledCacheUnit>& FarthestFrom(int32_t tile_x, int32_t tile_y);
  Routine AutoCooldown();

  std::array<std::unique_ptr<TiledCacheUnit>, CACHE_CAPACITY> mCacheUnits;
  // How many replies each block still expects. One that was dropped and requested again may get
  // two; the later one is right.
  std::map<std::pair<int32_t, int32_t>, int32_t> mLoadingUnits;
  bool mDelayLoading = false;

  Ref<TiledDraggablePanel> GPS;
  Ref<Object> _Indicator;
  Ref<TiledStorgeSlot> mySlot1;  // the slot that last drew the player's city
};
