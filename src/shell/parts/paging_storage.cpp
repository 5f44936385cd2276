#include "shell/parts/paging_storage.h"

#include <algorithm>

using engine::Vec;

// ---- a page

void PagingSurface::Created() {
  auto* templates = object().Get<List>();
  if (!templates) return;
  engine::Arrangement& grid = object().arrangement;
  const float cellWidth = grid.cell.x > 0 ? grid.cell.x : 70;
  const float cellHeight = grid.cell.y > 0 ? grid.cell.y : 90;
  columns = grid.columns;
  Rows = static_cast<int32_t>(object().place.height.value_or(cellHeight) / cellHeight);
  grid.flow = engine::Flow::kFree;
  for (int32_t row = 0; row < Rows; row++)
    for (int32_t column = 0; column < columns; column++) {
      Object& cell = templates->AddRow();
      cell.SetPosition(Vec{(static_cast<float>(column) + .5f) * cellWidth,
                           -(static_cast<float>(row) + .5f) * cellHeight});
      slots_.emplace_back(cell.Get<PagingStorageSlot>());
    }
}

void PagingSurface::SetGid(int32_t page) {
  if (std::exchange(mPagedID, page) != page) hasChanged = true;
}

void PagingSurface::Number() {
  int32_t number = mPagedID * cells();
  for (auto& slot : slots_) {
    if (slot) slot->SetGid(number);
    number++;
  }
}

void PagingSurface::ResetSurface() {
  Number();
  for (auto& slot : slots_)
    if (slot) slot->ResetItem();
}

void PagingSurface::LateUpdate() {
  if (std::exchange(hasChanged, false)) Number();
}

// ---- all pages

void PagingStorage::Reposition() {
  std::vector<Ref<PagingSurface>> found;
  for (auto& child : object().children())
    if (auto* surface = child->Get<PagingSurface>(); surface && (child->shown() || !hideInactive))
      found.emplace_back(surface);
  if (found.empty()) return;
  mPagedSlots = std::move(found);
  for (size_t i = 0; i < mPagedSlots.size(); i++) {
    const float way = static_cast<float>(i) * static_cast<float>(spacing);
    mPagedSlots[i]->object().SetPosition(arrangement == Horizontal ? Vec{way, 0} : Vec{0, -way});
    mPagedSlots[i]->SetGid(static_cast<int32_t>(i));
  }
}

void PagingStorage::SetCapacity(int32_t maxCount) {
  if (mPagedSlots.empty()) return;
  const int32_t cells = std::max(At(0).cells(), 1);
  PAGING_NUM = maxCount / cells + (maxCount % cells > 0);
  for (size_t i = 0; i < mPagedSlots.size(); i++)
    mPagedSlots[i]->object().Show(static_cast<int32_t>(i) < PAGING_NUM);
}

int32_t PagingStorage::Used() const {
  return std::min(PAGING_NUM, static_cast<int32_t>(mPagedSlots.size()));
}

void PagingStorage::Choose(int32_t place) {
  pagedOnScroll = place;
  pagedDragID = At(place).gid();
  if (onDragingPage) onDragingPage(pagedDragID);
}

void PagingStorage::ResetAllSurfaces1(int32_t page) {
  mBasedOnDelta = {};
  const int32_t n = Used(), half = n / 2;
  if (n < 1) return;
  page = std::clamp(page, 0, PAGING_NUM - 1);
  // How many surfaces come before it: half of them, unless the first or the last page is near.
  const int32_t before = page < half                ? page
                         : page < PAGING_NUM - half ? half
                                                    : n + page - PAGING_NUM;
  for (int32_t j = 0; j < n; j++) {
    PagingSurface& surface = At((pagedCarX + j) % n);
    surface.SetGid(page - before + j);
    surface.ResetSurface();
  }
  Choose((pagedCarX + before) % n);
}

std::vector<Object*> PagingStorage::GetAvailableItems() {
  std::vector<Object*> items;
  for (auto& surface : mPagedSlots)
    if (surface->object().shown())
      for (auto& slot : surface->mItemSlots())
        if (slot) items.push_back(&slot->object());
  return items;
}

void PagingStorage::Drag(Vec delta) {
  mBasedOnDelta += delta;
  for (auto& child : object().children()) child->SetPosition(child->position().xy() + delta);
}

void PagingStorage::MoveDrag(const Box& clipRange) {
  const auto step = static_cast<float>(spacing);
  int32_t moved = 0;
  if (std::abs(mBasedOnDelta.x) > step) {
    moved = static_cast<int32_t>(mBasedOnDelta.x / step);
    mBasedOnDelta.x -= static_cast<float>(moved) * step;
  }
  const int32_t n = Used();
  if (n < 1 || moved == 0) return;

  const auto x = [](PagingSurface& surface) { return surface.object().position().x; };
  const auto put = [&](PagingSurface& surface, PagingSurface& beside, int32_t side) {
    surface.object().SetPosition(
        Vec{x(beside) + static_cast<float>(side) * step, surface.object().position().y});
    surface.SetGid(beside.gid() + side);
  };
  const int32_t last = (pagedCarX + n - 1) % n;
  const float half = clipRange.size.x / 2;
  if (moved > 0) {
    if (At(pagedCarX).gid() <= 0 || x(At(last)) - half <= 2 * step) {
      mBasedOnDelta = {};
      return;
    }
    for (int32_t m = std::min(At(pagedCarX).gid(), moved); m > 0; m--) {
      const int32_t end = (pagedCarX + n - 1) % n;
      put(At(end), At(pagedCarX), -1);
      pagedCarX = end;
    }
  } else {
    if (At(last).gid() >= PAGING_NUM - 1 || x(At(pagedCarX)) + half >= -2 * step) {
      mBasedOnDelta = {};
      return;
    }
    for (int32_t m = std::min(PAGING_NUM - At(last).gid() - 1, -moved); m > 0; m--) {
      put(At(pagedCarX), At((pagedCarX + n - 1) % n), 1);
      pagedCarX = (pagedCarX + 1) % n;
    }
  }
}

void PagingStorage::DragCalmPagedScroll() {
  const int32_t n = Used();
  if (n < 1) return;
  const auto step = static_cast<float>(spacing);
  const auto way = [&](int32_t place) { return At(place).object().position().xy(); };
  const float off = way(pagedOnScroll).Length();
  const int32_t page = At(pagedOnScroll).gid();
  if (off > .25f * step && off < .5f * step) {  // a swipe turns the page
    const bool next = way(pagedOnScroll).x < 0;
    if (next && page < PAGING_NUM - 1) return Choose((pagedOnScroll + 1) % n);
    if (!next && page > 0) return Choose((pagedOnScroll - 1 + n) % n);
  }
  for (int32_t j = 0; j < n; j++) {
    const int32_t place = (pagedCarX + j) % n;
    if (way(place).Length() < .5f * step) return Choose(place);
  }
}

Box PagingStorage::GetPagedBounds(const Object& root) const {
  const int32_t n = Used();
  return n < 1 ? Box{} : At(std::min(pagedOnScroll, n - 1)).object().Bounds(root);
}
