// How objects are laid out.
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Text : Component {  // as wide as its letters, and wrapped at the edge of its box
  Vec NaturalSize() const override {
    const float width = static_cast<float>(letters) * 10, room = object().size().x;
    const float lines = room > 0 ? std::ceil(width / room) : 1;
    return {width, lines * 12};
  }
  int letters = 5;
};

class ArrangeTest : public WorldTest {
 protected:
  Object& Sized(Object& parent, Vec size) {
    Object& object = parent.Add();
    object.SetSize(size);
    return object;
  }
  static std::vector<Vec> Places(const Object& parent) {
    std::vector<Vec> places;
    for (auto& child : parent.children()) places.push_back(child->position().xy());
    return places;
  }
  Object& panel = Sized(Canvas(), {200, 100});
};

TEST_F(ArrangeTest, EdgesHoldAndStretch) {
  const auto place = [&](const Place& where) {
    Object& object = panel.Add();
    object.place = where;
    return Box{object.position().xy(), object.size()};
  };
  EXPECT_EQ(place({.width = 20, .height = 10, .at = {3, 4}}), (Box{{3, 4}, {20, 10}}));
  EXPECT_EQ(place({.left = 5, .top = 5, .width = 20, .height = 10}), (Box{{-85, 40}, {20, 10}}));
  EXPECT_EQ(place({.right = 5, .bottom = 5, .width = 20, .height = 10}),
            (Box{{85, -40}, {20, 10}}));
  EXPECT_EQ(place({.left = 10, .right = 30, .top = 0, .bottom = 0}), (Box{{-10, 0}, {160, 100}}));
  EXPECT_EQ(place({.left = 10, .right = 30, .top = 0, .bottom = 0, .width = 90, .height = 300}),
            (Box{{-10, 0}, {90, 100}}))
      << "no further than the given size";
}

TEST_F(ArrangeTest, APositionGivenInCodeReplacesTheEdges) {
  Object& corner = Sized(panel, {20, 10});
  corner.place.left = corner.place.top = 0;
  corner.Changed();
  Object& cover = panel.Add();
  cover.place = {.left = 0, .right = 0, .top = 0, .bottom = 0};
  corner.SetPosition({1, 2});
  cover.SetPosition(Vec3{0, -50, -2});
  panel.SetSize({300, 200});
  EXPECT_EQ(corner.position().xy(), (Vec{1, 2}));
  EXPECT_EQ(cover.position(), (Vec3{0, -50, -2}));
  EXPECT_EQ(cover.size(), (Vec{300, 200}));  // still as large as the panel
  cover.SetSize({10, 10});
  panel.SetSize({400, 200});
  EXPECT_EQ(cover.size(), (Vec{10, 10}));
  EXPECT_EQ(cover.position().xy(), (Vec{0, -50}));
}

TEST_F(ArrangeTest, RowsAndColumnsShareWhatIsLeft) {
  panel.arrangement = {.flow = Flow::kRow, .gap = 10, .pad = {10, 0, 10, 0}};
  Sized(panel, {20, 20});
  Object& hidden = Sized(panel, {20, 20});
  hidden.Hide();
  Object& wide = Sized(panel, {0, 20});
  wide.place.grow = 1;
  Object& last = Sized(panel, {20, 20});
  EXPECT_EQ(wide.size(), (Vec{120, 20}));
  EXPECT_EQ(last.position().xy(), (Vec{80, 0}));
  last.Destroy();
  EXPECT_EQ(wide.size(), (Vec{150, 20}));

  panel.arrangement.flow = Flow::kColumn;
  panel.Changed();
  hidden.Show();
  wide.place.grow = 0;
  wide.Changed();
  EXPECT_THAT(Places(panel), ElementsAre(Vec{-80, 40}, Vec{-80, 10}, Vec{-90, -20}));
}

TEST_F(ArrangeTest, GridsFillInChildOrderAndSkipHiddenOnes) {
  panel.arrangement = {.flow = Flow::kGrid, .gap = 10, .cell = {60, 30}};
  for (int i = 0; i < 5; i++) panel.Add("item" + std::to_string(i));
  panel.children()[1]->Hide();
  EXPECT_EQ(panel.children()[0]->position().xy(), (Vec{-70, 35}));
  EXPECT_EQ(panel.children()[3]->position().xy(), (Vec{70, 35}));
  EXPECT_EQ(panel.children()[4]->position().xy(), (Vec{-70, -5}));
  panel.arrangement.columns = 2;
  panel.Arrange();
  EXPECT_EQ(panel.children()[3]->position().xy(), (Vec{-70, -5}));
  panel.arrangement.cell.x = 0;  // the columns share the width
  panel.Arrange();
  EXPECT_EQ(panel.children()[2]->position().xy(), (Vec{52.5f, 35}));
  EXPECT_EQ(panel.children()[2]->size(), (Vec{95, 30}));
}

TEST_F(ArrangeTest, TextsMakeRoomForTheirLines) {
  Object& column = panel.Add();
  column.place = {.left = 0, .right = 0, .top = 0};
  column.arrangement.flow = Flow::kColumn;
  auto& text = column.Add().Add<Text>();
  EXPECT_EQ(column.size(), (Vec{200, 12}));
  text.letters = 30;
  text.object().Changed();
  EXPECT_EQ(column.size(), (Vec{200, 24}));
  panel.SetSize({100, 100});
  EXPECT_EQ(column.size(), (Vec{100, 36}));
}

TEST_F(ArrangeTest, ARowThatWasMeasuredWhileHiddenCountsOnceShown) {
  Object& list = Canvas().Add();
  list.arrangement.flow = Flow::kColumn;
  Object& row = list.Add();
  row.place.height = 20;
  row.Hide();
  EXPECT_EQ(list.NaturalSize().y, 0);
  row.Show();
  EXPECT_EQ(list.size().y, 20);
}

TEST_F(ArrangeTest, WhatIsHiddenIsLaidOutToo) {
  Object& page = panel.Add();
  page.place = {.left = 0, .right = 0, .top = 0, .bottom = 0};
  page.Hide();
  Object& icon = Sized(page, {10, 10});
  icon.place.right = 0;
  icon.Changed();
  EXPECT_EQ(icon.position().x, 95);
}

}  // namespace
}  // namespace engine
