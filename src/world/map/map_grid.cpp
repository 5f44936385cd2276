#include "world/map/map_grid.h"

#include "config/text_format.h"
#include "engine/layout/layout.h"
#include "world/tile_cache.h"

namespace {

constexpr float kTileSide = TiledStorge::spacing;
constexpr int32_t kLastColumn = TiledStorge::_rowSize - 1, kLastRow = TiledStorge::_numRows - 1;

int32_t TakeWholeTiles(float& moved) {
  const int32_t tiles = std::abs(moved) > kTileSide ? static_cast<int32_t>(moved / kTileSide) : 0;
  moved -= static_cast<float>(tiles) * kTileSide;
  return tiles;
}

// How far from the middle of the view a column or row is reused: two tiles off the screen. On very
// wide screens it is sooner, as one more tile has to pass before the grid's other side is in sight.
float ReuseAt(float view, int32_t slots) {
  const float left_over = static_cast<float>(slots) * kTileSide - view;
  return view / 2 + std::min(2 * kTileSide, left_over - 1.5f * kTileSide - 1);
}

// The tile that the first slot shows when `tile` is in the middle, as far as the world's edge
// allows.
int32_t FirstTileAround(int32_t tile, int32_t slots) {
  return std::clamp(tile - slots / 2, 0, kMapTiles - slots);
}

Vec PlaceOf(const TiledStorgeSlot& slot) { return slot.object().position().xy(); }

void Shift(TiledStorgeSlot& slot, int32_t columns, int32_t rows) {
  slot.SetTile(slot.mapX() + columns, slot.mapY() + rows);
  slot.object().SetPosition(
      PlaceOf(slot) + Vec{static_cast<float>(columns), static_cast<float>(-rows)} * kTileSide);
}

}  // namespace

void TiledCoord::Set1(int32_t X, int32_t Y) {
  text1->SetText(FormatText("( {0},{1} )", X, Y));
  text1->object().Show();
}

void TiledStorge::onCreateOrReposition() {
  for (int32_t row = 0; row < _numRows; row++)
    for (int32_t column = 0; column < _rowSize; column++) {
      Object& made = engine::BuildLayout("WorldMap/Slot", object());
      made.SetPosition(Vec{static_cast<float>(column - _rowSize / 2) + .5f,
                           static_cast<float>(_numRows / 2 - row) - .5f} *
                       kTileSide);
      TiledStorgeSlot& slot = *mCacheSlots.emplace_back(made.Get<TiledStorgeSlot>());
      slot.SetCScene(*this);
      slot.SetTile(column, row);
    }
}

TiledStorgeSlot& TiledStorge::SlotAt(int32_t column, int32_t row) const {
  if (mCacheSlots.empty()) return engine::Blank<TiledStorgeSlot>();
  return *mCacheSlots[(row + mapCarY) % _numRows * _rowSize + (column + mapCarX) % _rowSize];
}

Box TiledStorge::bounds() const {
  return {(PlaceOf(SlotAt(0, 0)) + PlaceOf(SlotAt(kLastColumn, kLastRow))) / 2,
          Vec{_rowSize, _numRows} * kTileSide};
}

void TiledStorge::Drag(Vec delta) {
  if (delta == Vec{}) return;
  mBasedOnDelta += delta;
  for (auto& slot : mCacheSlots) slot->object().SetPosition(PlaceOf(*slot) + delta);
}

void TiledStorge::MoveDrag(Vec clip) {
  const int32_t right = TakeWholeTiles(mBasedOnDelta.x), up = TakeWholeTiles(mBasedOnDelta.y);
  const Vec far{ReuseAt(clip.x, _rowSize), ReuseAt(clip.y, _numRows)};
  const TiledStorgeSlot &first = SlotAt(0, 0), &last = SlotAt(kLastColumn, kLastRow);
  const Vec upper_left = PlaceOf(first), lower_right = PlaceOf(last);
  int32_t columns = 0, rows = 0;
  if (right < 0 && upper_left.x < -far.x) columns = std::min(-right, mapWidth - 1 - last.mapX());
  if (right > 0 && lower_right.x > far.x) columns = -std::min(right, first.mapX());
  if (up < 0 && lower_right.y < -far.y) rows = -std::min(-up, first.mapY());
  if (up > 0 && upper_left.y > far.y) rows = std::min(up, mapHeight - 1 - last.mapY());
  TakeColumns(columns);
  TakeRows(rows);
}

void TiledStorge::TakeColumns(int32_t count) {
  const bool to_right = count > 0;
  for (int32_t taken = 0; taken < std::abs(count); taken++) {
    for (int32_t row = 0; row < _numRows; row++)
      Shift(SlotAt(to_right ? 0 : kLastColumn, row), to_right ? _rowSize : -_rowSize, 0);
    mapCarX = (mapCarX + (to_right ? 1 : kLastColumn)) % _rowSize;
  }
}

void TiledStorge::TakeRows(int32_t count) {
  const bool to_bottom = count > 0;
  for (int32_t taken = 0; taken < std::abs(count); taken++) {
    for (int32_t column = 0; column < _rowSize; column++)
      Shift(SlotAt(column, to_bottom ? 0 : kLastRow), 0, to_bottom ? _numRows : -_numRows);
    mapCarY = (mapCarY + (to_bottom ? 1 : kLastRow)) % _numRows;
  }
}

Vec TiledStorge::RestrictVisibleLocation(int32_t X, int32_t Y) {
  const int32_t left = FirstTileAround(X, _rowSize), top = FirstTileAround(Y, _numRows);
  for (int32_t row = 0; row < _numRows; row++)
    for (int32_t column = 0; column < _rowSize; column++)
      SlotAt(column, row).SetTile(left + column, top + row);
  TiledStorgeSlot& focus = SlotAt(X - left, Y - top);
  SetFocus1(X, Y);
  TiledStorgeCacheData::instance().GPSFocus(focus);
  return PlaceOf(focus) * -1;
}

void TiledStorge::ReUnpack1() {
  for (auto& slot : mCacheSlots) slot->ResetItem();
}

void TiledStorge::SetFocus1(int32_t x, int32_t y) {
  if (CurCoordXY) CurCoordXY->Set1(x, y);
}
