#include "world/map/map_panel.h"

#include "config/march_time.h"
#include "engine/widgets/glide.h"
#include "player/player_record.h"
#include "world/map_taps.h"
#include "world/tile_cache.h"

// A little more than the screen, in whole units.
static Vec ClipForScreen() {
  const Vec screen = engine::ScreenSize();
  return {482 + 2 * std::trunc((screen.x - 480) / 2), screen.y + 2};
}

void TiledDraggablePanel::Start() {
  last_frame_ = engine::Now();
  clip_ = ClipForScreen();
  if (std::exchange(GlobeMapLocation::byFastLocation, 0) == 1) {
    const MapTile tile{GlobeMapLocation::PosX, GlobeMapLocation::PosY};
    SetLocation(tile.PosX, tile.PosY);
    TiledStorgeCacheData::instance().GPSSetLocation(tile);  // warns if there is no such tile
  } else {
    SetLocation(CommonData::player_online_info.PosX, CommonData::player_online_info.PosY);
  }
  RestrictWithinBounds();
}

void TiledDraggablePanel::FitScreen() {
  if (std::exchange(clip_, ClipForScreen()) == clip_) return;
  Travel({});
  const Object* const marked = object().FindChild("Indicator");
  if (marked && marked->shown() && ShownTileWindow()) MakeRoom(*marked);
}

void TiledDraggablePanel::SetLocation(int32_t X, int32_t Y) {
  CloseTileWindows();
  to_go_ = 0;
  draggableStorge->Drag(draggableStorge->RestrictVisibleLocation(std::clamp(X, 0, kMapTiles - 1),
                                                                 std::clamp(Y, 0, kMapTiles - 1)));
  RestrictWithinBounds();
  // The slots already have their tiles. Recycling them for this move would leave them all on one
  // side of the screen, with none to spare for the next drag.
  draggableStorge->ForgetDrag();
}

// ---- moving

void TiledDraggablePanel::MoveRelative(Vec relative) {
  mBasedOnDelta += relative;
  const Vec step{std::floor(mBasedOnDelta.x), std::floor(mBasedOnDelta.y)};
  draggableStorge->Drag(step);
  mBasedOnDelta -= step;
}

void TiledDraggablePanel::RestrictWithinBounds() {
  MoveRelative(engine::BringInside(draggableStorge->bounds(), {{}, clip_}));
}

void TiledDraggablePanel::Travel(Vec way) {
  MoveRelative(way);
  draggableStorge->MoveDrag(clip_);
  RestrictWithinBounds();
}

void TiledDraggablePanel::MakeRoom(const Object& tile) {
  constexpr float kNameOverhang = 20;  // the name may be wider than the tile
  const float right = tile.Bounds(engine::Canvas()).right() + kNameOverhang;
  const Object* const window = ShownTileWindow();  // null: it will open with the server's answer
  const float edge = window ? window->Bounds(engine::Canvas()).left() : engine::ScreenSize().x / 2;
  to_go_ = std::max(0.f, right - edge);
  if (to_go_ > 0) TiledStorgeCacheData::instance().SetAutoDelay(true);
}

bool TiledDraggablePanel::shouldMove() const {
  const Box content = draggableStorge->bounds(), view{{}, clip_};
  return content.left() < view.left() || content.right() > view.right() ||
         content.bottom() < view.bottom() || content.top() > view.top();
}

// ---- the finger

void TiledDraggablePanel::Press(const Touch& touch) {
  if (!shouldMove()) return;
  finger_ = touch.finger;
  currentMomentum = {};
  mLastPos = touch.at;
}

void TiledDraggablePanel::Drag(const Touch& touch) {
  if (!finger_) Press(touch);  // another finger held the map, and has left it
  if (finger_ != touch.finger) return;
  to_go_ = 0;
  const Vec offset = touch.at - std::exchange(mLastPos, touch.at);
  currentMomentum += offset * (momentumAmount * .02f * .67f);
  Travel(offset);
  TiledStorgeCacheData::instance().SetAutoDelay(true);
}

void TiledDraggablePanel::Release(const Touch& touch) {
  if (finger_ != touch.finger) return;
  finger_.reset();
  RestrictWithinBounds();
}

void TiledDraggablePanel::LateUpdate() {
  FitScreen();
  const double seconds = engine::Now() - std::exchange(last_frame_, engine::Now());
  if (to_go_ > 0) {
    const float from = to_go_, left = engine::SpringStep({from, 0}, {}, 9, seconds).x;
    to_go_ = left < .5f ? 0 : left;
    return Travel({to_go_ - from, 0});
  }
  if (!finger_) {
    const float at_rest = engine::ScreenSize().y / 200;
    if (currentMomentum.Length() > at_rest)
      return Travel(engine::Coast(currentMomentum, momentumStrength, seconds));
    TiledStorgeCacheData& cache = TiledStorgeCacheData::instance();
    if (cache.isAutoDelay()) return cache.SetAutoDelay(false);
  }
  engine::Coast(currentMomentum, 9, seconds);  // under a resting finger, the momentum fades
}

void TiledDragPanelContents::Tap() {
  if (draggablePanel) draggablePanel->currentMomentum = {};
}
