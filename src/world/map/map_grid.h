// The slots that show the map: a few more than fill the screen. The columns and rows that leave it
// on one side come back on the other, with the next tiles.
#pragma once
#include <vector>

#include "config/march_time.h"
#include "shell/engine_names.h"
#include "world/map/map_slot.h"

// Says which tile is marked.
class TiledCoord : public Component {
 public:
  void Set1(int32_t X, int32_t Y);

  Field<Label> text1;
  BOOST_DESCRIBE_CLASS(TiledCoord, (), (text1), (), ())
};

class TiledStorge : public Component {
 public:
  static constexpr int32_t spacing = 60;  // units that a tile is wide and high
  static constexpr int32_t mapWidth = kMapTiles, mapHeight = kMapTiles;
  static constexpr int32_t _rowSize = 15, _numRows = 12;

  void Created() override { onCreateOrReposition(); }
  void onCreateOrReposition();

  void Drag(Vec delta);
  using Component::Drag;
  void MoveDrag(Vec clip);  // after it, with the size of what is seen
  void ForgetWay() { mBasedOnDelta = {}; }
  // Gives each slot its tile, marks (X, Y) and tells the move that brings it to the middle.
  Vec RestrictVisibleLocation(int32_t X, int32_t Y);
  void ReUnpack1();
  void SetFocus1(int32_t x, int32_t y);

  Box bounds() const;                                          // of the ground
  TiledStorgeSlot& SlotAt(int32_t column, int32_t row) const;  // from the upper left

  Ref<TiledCoord> CurCoordXY;
  BOOST_DESCRIBE_CLASS(TiledStorge, (), (), (), ())

 private:
  void TakeColumns(int32_t count);  // from the left to the right; below 0 the other way
  void TakeRows(int32_t count);     // from the top to the bottom

  std::vector<Ref<TiledStorgeSlot>> mCacheSlots;  // row by row, a ring in both directions
  int32_t mapCarX = 0, mapCarY = 0;               // where its left column and its top row are
  Vec mBasedOnDelta;                              // moved since the last whole tile
};
