// given: no layout uses these classes. The game's own long lists have a Pager.
//
// A long list in pages that the player swipes through. However many pages there are, only a few
// exist: one that leaves on one side comes back on the other with the next page's number.
//
//   <panel class="PagingDraggablePanel" clips="yes">       (paging_panel.h)
//     <panel name="uiPaging" class="PagingStorage" at="the panel's upper left corner">
//       <list class="PagingSurface" cell="70 90" columns="3" height="180">
//         a template whose class is a PagingStorageSlot
//       </list>                                              once for each page that exists
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "shell/engine_names.h"

// A cell of a page. Its class decides what it shows for an item's number.
class PagingStorageSlot : public Component {
 public:
  virtual int32_t gid() const = 0;  // the item's number
  virtual void SetGid(int32_t gid) = 0;
  virtual void ResetItem() = 0;  // reads the cell's item again
};

// One page: a grid of cells, numbered from the page's first item on.
class PagingSurface : public Component {
 public:
  void Created() override;                  // makes as many rows of cells as fit its height
  int32_t gid() const { return mPagedID; }  // the page's number
  void SetGid(int32_t page);
  void ResetSurface();
  int32_t cells() const { return Rows * columns; }
  const std::vector<Ref<PagingStorageSlot>>& mItemSlots() const { return slots_; }

  void LateUpdate() override;
  BOOST_DESCRIBE_CLASS(PagingSurface, (), (), (), ())

 private:
  void Number();

  int32_t Rows = 0, columns = 0;
  std::vector<Ref<PagingStorageSlot>> slots_;
  int32_t mPagedID = -1;
  bool hasChanged = false;
};

class PagingStorage : public Component {
 public:
  enum Arrangement { Horizontal = 0, Vertical = 1 };
  Arrangement arrangement = Horizontal;
  int32_t spacing = 210;  // from one page to the next
  bool hideInactive = false;
  std::function<void(int32_t page)> onDragingPage;  // called when a page is chosen

  void Created() override { Reposition(); }
  void Reposition();
  void SetCapacity(int32_t maxCount);  // in items
  void ResetAllSurfaces() { ResetAllSurfaces1(pagedDragID); }
  void ResetAllSurfaces1(int32_t page);  // shows `page`; reads all items again
  std::vector<Object*> GetAvailableItems();

  int32_t pages() const { return PAGING_NUM; }
  int32_t page() const { return pagedDragID; }
  bool disableDragIfNoPaged() const { return PAGING_NUM < 1; }

  // ---- for the panel that holds the pages
  using Component::Drag;  // or the Drag() below would hide it
  void Drag(engine::Vec delta);
  void MoveDrag(const Box& clipRange);  // moves pages that have left the range to the other end
  void DragCalmPagedScroll();           // after a drag: chooses the page to settle on
  Box GetPagedBounds(const Object& root) const;
  BOOST_DESCRIBE_CLASS(PagingStorage, (), (Reposition, ResetAllSurfaces), (), ())

 private:
  int32_t Used() const;  // the number of surfaces in use
  PagingSurface& At(int32_t place) const { return *mPagedSlots[static_cast<size_t>(place)]; }
  void Choose(int32_t place);

  std::vector<Ref<PagingSurface>> mPagedSlots;  // the pages' surfaces, as a ring
  int32_t pagedCarX = 0;                        // index in the ring: the lowest page
  int32_t pagedOnScroll = 0;                    // index in the ring: the present page
  int32_t pagedDragID = 0;                      // the present page
  int32_t PAGING_NUM = 5;
  engine::Vec mBasedOnDelta;  // how far the pages were dragged, less whole ones
};
