// Lays out objects. Each is as large as its contents need or as its `place` says, and its parent
// places it freely, in a row, in a column or in a grid. Hidden objects take up no room, but their
// insides are laid out too.
#include <limits>

#include "engine/scene/inside.h"
#include "engine/scene/world.h"

namespace engine {

void LayOut() {
  static bool busy = false;
  if (busy || Root().arranged_ || IsBuilding()) return;
  busy = true;
  // Texts that wrap only find their height in the second round.
  for (int round = 0; round < 3 && !Root().arranged_; round++) Root().ArrangeChildren();
  busy = false;
}

void Object::Changed() {
  if (!alive()) return;
  NeedsDrawing();
  arranged_ = measured_ = false;
  // Look further up even if both were false before: the parent may have been measured without it.
  for (auto* o = parent_; o && (o->arranged_ || o->measured_); o = o->parent_)
    o->arranged_ = o->measured_ = false;
}

void Object::Arrange() {
  Changed();
  LayOut();
}

Vec Object::NaturalSize() const {
  if (measured_) return natural_;
  measured_ = true;
  Vec own;
  for (auto& part : parts_) {
    const Vec n = part->NaturalSize();
    own = {std::max(own.x, n.x), std::max(own.y, n.y)};
  }
  const Vec all = ContentSize();
  const auto& pad = arrangement.pad;
  natural_ = {place.width.value_or(std::max(own.x, all.x + pad[0] + pad[2])),
              place.height.value_or(std::max(own.y, all.y + pad[1] + pad[3]))};
  return natural_;
}

Vec Object::ContentSize() const {
  if (arrangement.flow == Flow::kFree) return {};
  Vec sum, most;
  int count = 0;
  for (auto& child : children_) {
    if (!child->shown_) continue;
    const Vec n = child->NaturalSize();
    sum += n;
    most = {std::max(most.x, n.x), std::max(most.y, n.y)};
    count++;
  }
  if (count == 0) return {};
  const float gap = arrangement.gap, gaps = gap * static_cast<float>(count - 1);
  if (arrangement.flow == Flow::kRow) return {sum.x + gaps, most.y};
  if (arrangement.flow == Flow::kColumn) return {most.x, sum.y + gaps};
  const Grid grid = GridFor(place.width.value_or(size_.x), count, most);
  const Vec across{static_cast<float>(grid.columns), static_cast<float>(grid.rows)};
  return grid.cell * across + (across - Vec{1, 1}) * gap;
}

Object::Grid Object::GridFor(float width, int count, Vec largest) const {
  const auto& [flow, gap, pad, cell, columns] = arrangement;
  Grid grid{cell == Vec{} ? largest : cell, columns, 0};
  const float room = width - pad[0] - pad[2];
  if (columns > 0 && grid.cell.x <= 0) {
    grid.cell.x = (room + gap) / static_cast<float>(columns) - gap;
  } else if (columns <= 0) {
    const float step = grid.cell.x + gap;
    const float fits = step > 0 ? (room + gap) / step + 0.001f : 1;
    grid.columns = width > 0 ? std::clamp(static_cast<int>(fits), 1, count) : count;
  }
  grid.rows = (count + grid.columns - 1) / grid.columns;
  return grid;
}

void Object::ArrangeChildren() {
  if (arranged_) return;
  arranged_ = true;
  const auto& pad = arrangement.pad;
  const Vec half = size_ / 2;
  const Box inner =
      Box::Between({pad[0] - half.x, pad[3] - half.y}, {half.x - pad[2], half.y - pad[1]});
  switch (arrangement.flow) {
    case Flow::kFree:
      return ArrangeFreely(inner);
    case Flow::kRow:
    case Flow::kColumn:
      return ArrangeLine(inner);
    case Flow::kGrid:
      return ArrangeGrid(inner);
  }
}

void Object::Put(Vec at, Vec size) {
  position_.x = at.x;
  position_.y = at.y;
  if (size != size_) {
    const bool other_width = size.x != size_.x;
    size_ = size;
    arranged_ = false;
    // In another width a text may wrap differently. If that changes the object's height, the parent
    // must measure again.
    if (other_width && !place.height) {
      const float before = NaturalSize().y;
      measured_ = false;
      if (NaturalSize().y != before) parent_->Changed();
    }
  }
  ArrangeChildren();
}

bool Object::Yields() const {
  if (place.width) return false;
  if (arrangement.flow == Flow::kRow || arrangement.flow == Flow::kColumn)
    return std::ranges::any_of(children_,
                               [](auto& child) { return child->shown_ && child->Yields(); });
  return std::ranges::any_of(parts_, [](auto& part) { return part->Yields(); });
}

// In a row that is too full, the longest texts give way first: a name rather than a number. Returns
// the greatest width that any of them may have.
float Object::WidestYielding(float room) const {
  constexpr float kLeast = 24;
  std::vector<float> widths;
  for (auto& child : children_) {
    if (!child->shown_ || child->place.grow > 0) continue;
    if (child->Yields())
      widths.push_back(child->NaturalSize().x);
    else
      room -= child->NaturalSize().x;
  }
  std::ranges::sort(widths);
  for (size_t i = 0; i < widths.size(); room -= widths[i++]) {
    const float share = room / static_cast<float>(widths.size() - i);
    if (widths[i] > share) return std::max(share, kLeast);
  }
  return std::numeric_limits<float>::max();
}

// How wide a text may be that is placed freely on a plate. Beside the plate, or on a small sign,
// there is no limit.
static float RoomOn(const Box& plate, const Place& p) {
  constexpr float kEdge = 3, kLeast = 36;
  const float room = p.left || p.right
                         ? plate.size.x - p.left.value_or(0) - p.right.value_or(0) - kEdge
                         : plate.size.x - 2 * (std::abs(p.at.x - plate.at.x) + kEdge);
  const bool on_it = room >= kLeast && std::abs(p.at.y) < plate.size.y / 2 &&
                     p.left.value_or(0) >= 0 && p.right.value_or(0) >= 0;
  return on_it ? room : std::numeric_limits<float>::max();
}

void Object::ArrangeFreely(const Box& inner) {
  struct Span {
    float middle, size;
  };
  const auto span = [](float low, float high, std::optional<float> from_low,
                       std::optional<float> from_high, std::optional<float> at_most, float at,
                       float natural) -> Span {
    if (from_low && from_high) {
      const float room = std::max(0.f, high - low - *from_low - *from_high);
      return {low + *from_low + room / 2, std::min(room, at_most.value_or(room))};
    }
    if (from_low) return {low + *from_low + natural / 2, natural};
    if (from_high) return {high - *from_high - natural / 2, natural};
    return {at, natural};
  };
  const bool frames = std::ranges::any_of(parts_, [](auto& part) { return part->Frames(); });
  for (auto& child : children_) {
    const Place& p = child->place;
    Vec n = child->NaturalSize();
    if (frames && n.x > RoomOn(inner, p) && child->Yields()) n.x = RoomOn(inner, p);
    const Span x = span(inner.left(), inner.right(), p.left, p.right, p.width, p.at.x, n.x);
    const Span y = span(inner.bottom(), inner.top(), p.bottom, p.top, p.height, p.at.y, n.y);
    child->Put({x.middle, y.middle}, {x.size, y.size});
  }
}

void Object::ArrangeLine(const Box& inner) {
  const bool row = arrangement.flow == Flow::kRow;
  float fixed = 0, grow = 0;
  int count = 0;
  for (auto& child : children_) {
    if (!child->shown_) continue;
    const Vec n = child->NaturalSize();
    if (child->place.grow <= 0) fixed += row ? n.x : n.y;
    grow += std::max(0.f, child->place.grow);
    count++;
  }
  const float gaps = arrangement.gap * static_cast<float>(std::max(0, count - 1));
  const float rest = std::max(0.f, (row ? inner.size.x : inner.size.y) - fixed - gaps);
  const bool too_full = row && inner.size.x > 0 && fixed + gaps > inner.size.x + .5f;
  const float widest = too_full ? WidestYielding(inner.size.x - gaps) : 0;
  float next = row ? inner.left() : inner.top();
  for (auto& child : children_) {
    const Place& p = child->place;
    const Vec n = child->NaturalSize();
    if (!child->shown_) {
      child->Put(child->position_.xy(), n);
      continue;
    }
    float along = p.grow > 0 ? rest * p.grow / grow : row ? n.x : n.y;
    if (too_full && child->Yields()) along = std::min(along, widest);
    if (row) {
      // Rows, columns and grids in a row fill its height; everything else keeps its own.
      const bool fills = !p.height && child->arrangement.flow != Flow::kFree;
      child->Put(Vec{next + along / 2, inner.at.y} + p.at, {along, fills ? inner.size.y : n.y});
      next += along + arrangement.gap;
    } else {
      const float width = p.width ? n.x : inner.size.x;
      child->Put(Vec{inner.left() + width / 2, next - along / 2} + p.at, {width, along});
      next -= along + arrangement.gap;
    }
  }
}

void Object::ArrangeGrid(const Box& inner) {
  Vec largest;
  int count = 0;
  for (auto& child : children_) {
    if (!child->shown_) continue;
    const Vec n = child->NaturalSize();
    largest = {std::max(largest.x, n.x), std::max(largest.y, n.y)};
    count++;
  }
  const auto [cell, columns, rows] = GridFor(size_.x, std::max(1, count), largest);
  int i = 0;
  for (auto& child : children_) {
    const Place& p = child->place;
    if (!child->shown_) {
      child->Put(child->position_.xy(), child->NaturalSize());
      continue;
    }
    const Vec step = cell + Vec{arrangement.gap, arrangement.gap};
    const Vec index{static_cast<float>(i % columns), static_cast<float>(i / columns)};
    const Vec middle{inner.left() + cell.x / 2 + index.x * step.x,
                     inner.top() - cell.y / 2 - index.y * step.y};
    child->Put(middle, {p.width.value_or(cell.x), p.height.value_or(cell.y)});
    i++;
  }
}

}  // namespace engine
