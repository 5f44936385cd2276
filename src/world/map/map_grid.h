// The slots that show the map: a few more than fill the screen. Columns and rows that leave the
// screen on one side are reused on the other, with the next tiles.
#pragma once
#include <vector>

#include "config/march_time.h"
#include "shell/engine_names.h"
#include "world/map/map_slot.h"

// Shows the coordinates of the marked tile.
class TiledCoord : public Component {
 public:
  void Set1(int32_t X, int32_t Y);

  Field<Label> text1;
  BOOST_DESCRIBE_CLASS(TiledCoord, (), (text1), (), ())
};

class TiledStorge : public Component {
 public:
  static constexpr int32_t spacing = 60;  // width and height of a tile, in units
  static constexpr int32_t mapWidth = kMapTiles, mapHeight = kMapTiles;
  static constexpr int32_t _rowSize = 15, _numRows = 12;

  void Created() override { onCreateOrReposition(); }
  void onCreateOrReposition();

  void Drag(Vec delta);
  using Component::Drag;
  // Reuses the columns and rows that Drag has moved off the screen. `clip` is the screen's size.
  void MoveDrag(Vec clip);
  void ForgetDrag() { mBasedOnDelta = {}; }
  // Gives each slot its tile, marks (X, Y), and returns the move that brings it to the middle.
  Vec RestrictVisibleLocation(int32_t X, int32_t Y);
  void ReUnpack1();
  void SetFocus1(int32_t x, int32_t y);

  Box bounds() const;                                          // of the ground
  TiledStorgeSlot& SlotAt(int32_t column, int32_t row) const;  // both count from the upper left

  Ref<TiledCoord> CurCoordXY;
  BOOST_DESCRIBE_CLASS(TiledStorge, (), (), (), ())

 private:
  void TakeColumns(int32_t count);  // moves them from the left to the right, or back if negative
  void TakeRows(int32_t count);     // moves them from the top to the bottom, or back

  std::vector<Ref<TiledStorgeSlot>> mCacheSlots;  // row by row, a ring in both directions
  int32_t mapCarX = 0, mapCarY = 0;  // where in the ring the left column and top row are
  Vec mBasedOnDelta;                 // moved since the last whole tile
};
