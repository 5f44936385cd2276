#include "engine/widgets/tile_map.h"

#include <cmath>

namespace engine {

void TileMap::SetTiles(std::vector<std::string> art, int columns, Vec tile) {
  if (!alive()) return;
  art_ = std::move(art);
  columns_ = std::max(columns, 1);
  art_.resize(art_.size() / size_t(columns_) * size_t(columns_));  // whole rows
  tile_ = tile;
  NeedsDrawing();
}

void TileMap::Draw(Painter& painter) {
  if (art_.empty() || tile_.x <= 0 || tile_.y <= 0) return;
  const int rows = int(art_.size()) / columns_;
  const Vec half = object().size() / 2;
  const auto within = [](int value, int count) { return (value % count + count) % count; };
  // The pattern begins in the object's upper left corner.
  const Vec corner = Vec{-half.x, half.y} + offset_;
  const int left = int(std::floor((-half.x - corner.x) / tile_.x));
  const int top = int(std::floor((corner.y - half.y) / tile_.y));
  for (int y = top; corner.y - float(y) * tile_.y > -half.y; y++)
    for (int x = left; corner.x + float(x) * tile_.x < half.x; x++) {
      const size_t which = size_t(within(y, rows) * columns_ + within(x, columns_));
      const Vec at{corner.x + (float(x) + .5f) * tile_.x, corner.y - (float(y) + .5f) * tile_.y};
      painter.Picture(art_[which], {at, tile_});
    }
}

}  // namespace engine
