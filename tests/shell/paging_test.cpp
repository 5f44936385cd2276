// A long list on a few pages that are reused in turn.
#include <fstream>

#include "engine/layout/layout.h"
#include "engine/platform/resources.h"
#include "engine/scene/register.h"
#include "shell/parts/paging_panel.h"
#include "shell/shell_test.h"
#include "support/data_folder.h"

namespace {

using engine::Vec;
using testing::ElementsAre;

// The least a cell needs to be paged: it remembers the number it was given. Its size of 50 by 90
// puts 4 columns and 3 rows, so 12 cells, on a page 270 high.
class Cell : public PagingStorageSlot {
 public:
  int32_t gid() const override { return gid_; }
  void SetGid(int32_t gid) override { gid_ = gid; }
  void ResetItem() override {}
  Vec NaturalSize() const override { return {50, 90}; }
  BOOST_DESCRIBE_CLASS(Cell, (), (), (), ())

 private:
  int32_t gid_ = -1;
};

class PagingTest : public ShellTest {
 protected:
  PagingTest() {
    engine::Register<Cell>("Cell");
    std::filesystem::create_directories(folder_.File("prefab"));
    std::string pages;
    for (int i = 0; i < 5; i++)
      pages += R"(<list class="PagingSurface" cell="50 90" columns="4" height="270">)"
               R"(<panel class="Cell"/></list>)";
    std::ofstream(folder_.File("prefab/Pages.xml"))
        << R"(<panel class="PagingDraggablePanel" size="200 270" clips="yes">)"
        << R"(<panel name="uiPaging" class="PagingStorage" at="-100 135">)" << pages
        << "</panel></panel>";
    // The layout just written lies in the test's own folder, so resources are read from there
    // while it is built and from the usual folder again afterwards.
    engine::SetResourceFolder(engine::DataFolder());
    panel = engine::BuildLayout("Pages", engine::Canvas()).Get<PagingDraggablePanel>();
    engine::SetResourceFolder("resources");
    storage().onDragingPage = [this](int32_t page) { chosen.push_back(page); };
    storage().SetCapacity(120);
    hands::Frames();
  }
  PagingStorage& storage() { return *panel->uiPaging; }
  // A page keeps its place among the children when it is reused, so the result shows which surface
  // was given a new number.
  std::vector<int> Pages() {  // in the order of their places in the ring
    std::vector<int> pages;
    for (auto& child : storage().object().children())
      pages.push_back(child->Get<PagingSurface>()->gid());
    return pages;
  }

  DataFolderForTest folder_;
  PagingDraggablePanel* panel;
  std::vector<int32_t> chosen;
};

TEST_F(PagingTest, CountsPagesByTheirCells) {
  const std::pair<int, int> items_and_pages[] = {{0, 0}, {23, 2}, {24, 2}, {25, 3}};
  for (auto [items, pages] : items_and_pages) {
    storage().SetCapacity(items);
    EXPECT_EQ(storage().pages(), pages) << items;
  }
}

// Five surfaces serve ten pages, 120 cells at 12 each. The page asked for is in the middle of the
// five where possible, and at either end they stop at the first or last page. A number out of
// range is clamped before it is reported: 12 becomes 9 and -1 becomes 0.
TEST_F(PagingTest, ShowsAPageWithItsNeighbours) {
  storage().ResetAllSurfaces1(0);
  EXPECT_THAT(Pages(), ElementsAre(0, 1, 2, 3, 4));
  storage().ResetAllSurfaces1(3);
  EXPECT_THAT(Pages(), ElementsAre(1, 2, 3, 4, 5));
  storage().ResetAllSurfaces1(12);
  EXPECT_THAT(Pages(), ElementsAre(5, 6, 7, 8, 9));
  storage().ResetAllSurfaces1(-1);
  EXPECT_THAT(chosen, ElementsAre(0, 3, 9, 0));
  // Five surfaces of 12 cells make 60, and index 24 is the first cell of the third surface.
  const auto items = storage().GetAvailableItems();
  EXPECT_EQ(items.size(), 60u);
  EXPECT_EQ(items[24]->Get<Cell>()->gid(), 24) << "the first of page 2";
}

TEST_F(PagingTest, ASwipeTurnsThePageAndASmallOneDoesNot) {
  // Lets go after a shift of x and then shifts back, so that the next swipe starts from the same
  // place. Of the swipes to the left, a fifth of a page stays and three tenths turn it; to the
  // right there is no page before 0.
  const auto let_go_at = [&](float x) {
    storage().Drag(engine::Vec{x, 0});
    storage().DragCalmPagedScroll();
    storage().Drag(engine::Vec{-x, 0});
  };
  storage().ResetAllSurfaces1(0);
  let_go_at(.3f * 210);
  let_go_at(-.2f * 210);
  let_go_at(-.3f * 210);
  EXPECT_THAT(chosen, ElementsAre(0, 0, 0, 1));
}

TEST_F(PagingTest, PagesThatLeaveAreReusedForOthers) {
  storage().ResetAllSurfaces1(0);
  const Box clip{{}, {200, 270}};
  storage().Drag(engine::Vec{2.7f * 210, 0});
  storage().MoveDrag(clip);
  EXPECT_THAT(Pages(), ElementsAre(0, 1, 2, 3, 4)) << "nothing lies before the first page";
  // Undoes the first shift before the opposite one is tried.
  storage().Drag(engine::Vec{-2.7f * 210, 0});
  storage().ResetAllSurfaces1(0);
  storage().Drag(engine::Vec{-2.7f * 210, 0});
  storage().MoveDrag(clip);
  // After 2.7 pages to the left, pages 0 and 1 are wholly out of view and their surfaces take 5
  // and 6. Page 2 still shows in part and keeps its own.
  EXPECT_THAT(Pages(), ElementsAre(5, 6, 2, 3, 4));
}

TEST_F(PagingTest, ADragSettlesOnAPage) {
  storage().ResetAllSurfaces1(0);
  const Vec middle = hands::Middle(panel->object());
  // 70 is a third of a page, enough to turn it; the two seconds let the movement come to rest.
  hands::Drag(middle, {-70, 0});
  hands::Pass(2);
  EXPECT_EQ(chosen.back(), 1);
  const Box page = storage().GetPagedBounds(panel->object());
  // The expected corner is the place that the layout gives the storage, the top left of a panel
  // 200 by 270 centred on zero.
  EXPECT_NEAR(page.left(), -100, 1.5) << "it fills the panel";
  EXPECT_NEAR(page.top(), 135, 1.5);
}

}  // namespace
