#include "engine/draw/damage.h"

#include <algorithm>

#include "engine/draw/surface.h"

namespace engine {

static constexpr int kTile = 16;  // a tile's side, in pixels
static constexpr int kMaxParts = 60;
static constexpr int kPartCost = 4000;  // pixels drawn in the time that one more part costs

void Damage::Resize(int width, int height) {
  width_ = width;
  height_ = height;
  columns_ = (width + kTile - 1) / kTile;
  rows_ = (height + kTile - 1) / kTile;
  now_.assign(size_t(columns_ * rows_), 0);
  before_.assign(now_.size(), 1);  // no tile has the value 1, so all of them differ
}

void Damage::Add(const SDL_Rect& touches, const SDL_Rect& solid, uint64_t what) {
  const int left = std::max(touches.x, 0) / kTile, top = std::max(touches.y, 0) / kTile;
  const int right = std::min(touches.x + touches.w, width_),
            bottom = std::min(touches.y + touches.h, height_);
  for (int y = top; y * kTile < bottom; y++)
    for (int x = left; x * kTile < right; x++) {
      uint64_t& tile = now_[size_t(y * columns_ + x)];
      const bool hidden = Within({x * kTile, y * kTile, kTile, kTile}, solid);
      tile = Mixed(hidden ? 0 : tile, what);
    }
}

static int Area(const SDL_Rect& part) { return part.w * part.h; }

// Joins parts that are cheaper to draw as one.
static void Merge(std::vector<SDL_Rect>& parts) {
  for (size_t i = 0; i < parts.size(); i++)
    for (size_t j = i + 1; j < parts.size(); j++) {
      SDL_Rect both;
      SDL_UnionRect(&parts[i], &parts[j], &both);
      if (Area(both) > Area(parts[i]) + Area(parts[j]) + kPartCost) continue;
      parts[i] = both;
      parts.erase(parts.begin() + std::ptrdiff_t(j));
      j = i;  // the part has grown: compare it with the others again
    }
}

bool Damage::Differs(int left, int top, int side) const {
  for (int y = top; y < std::min(top + side, rows_); y++)
    for (int x = left; x < std::min(left + side, columns_); x++)
      if (now_[size_t(y * columns_ + x)] != before_[size_t(y * columns_ + x)]) return true;
  return false;
}

// What differs, in blocks of `side` by `side` tiles. Neighbours in a row are joined into one part.
std::vector<SDL_Rect> Damage::Parts(int side) const {
  std::vector<SDL_Rect> parts;
  const int block = side * kTile;
  for (int y = 0; y < rows_; y += side) {
    const size_t row = parts.size();
    for (int x = 0; x < columns_; x += side) {
      if (!Differs(x, y, side)) continue;
      if (parts.size() > row && parts.back().x + parts.back().w == x * kTile)
        parts.back().w += block;
      else
        parts.push_back({x * kTile, y * kTile, block, block});
    }
  }
  return parts;
}

std::vector<SDL_Rect> Damage::Take() {
  std::vector<SDL_Rect> parts = Parts(1);
  for (int side = 2; parts.size() > kMaxParts; side *= 2) parts = Parts(side);
  Merge(parts);
  const SDL_Rect screen{0, 0, width_, height_};
  for (auto& part : parts) SDL_IntersectRect(&part, &screen, &part);
  before_.swap(now_);
  std::fill(now_.begin(), now_.end(), 0);
  return parts;
}

}  // namespace engine
