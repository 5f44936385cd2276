// Where things are on the screen, and what is drawn over what.
#include "engine/draw/painter.h"
#include "engine/scene/inside.h"
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Picture : Component {
  void Draw(Painter& painter) override { painter.Picture(object().name(), {}, {}); }
  Vec NaturalSize() const override { return {20, 10}; }
};
struct Widget : Picture {
  bool ScaleIsSize() const override { return true; }
};

struct Entry {
  std::string name;
  Placement at;
  std::optional<Box> clip;
  Color tint;
};
struct Notebook : Painter {
  void Enter(const Placement& at, const Box* clip, Color tint) override {
    entry = {"", at, clip ? std::optional(*clip) : std::nullopt, tint};
  }
  void Picture(std::string_view name, Box, Color) override {
    entry.name = name;
    entries.push_back(entry);
  }
  void Text(std::string_view, const TextLook&, Vec) override {}
  void Fill(Box, Color) override {}
  Entry entry;
  std::vector<Entry> entries;
};

class SpaceTest : public WorldTest {
 protected:
  Object& Add(Object& parent, const std::string& name, float depth = 0) {
    Object& object = parent.Add(name);
    object.SetDepth(depth);
    object.Add<Picture>();
    return object;
  }
  std::vector<Entry> Drawn() {
    Notebook notebook;
    DrawShown(notebook);
    return notebook.entries;
  }
  std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (auto& entry : Drawn()) names.push_back(entry.name);
    return names;
  }
  const Vec middle = ScreenSize() / 2;
};

TEST_F(SpaceTest, TheRootIsTwoUnitsHighAndTheCanvasAsHighAsTheScreen) {
  Object& far = Root().Add();
  far.SetPosition({0, 1});
  EXPECT_EQ(far.OnScreen().at, (Vec{middle.x, ScreenSize().y}));
  EXPECT_EQ(Canvas().size(), ScreenSize());
  EXPECT_EQ(Canvas().OnScreen().at, middle);
  EXPECT_EQ(Canvas().OnScreen().scale, (Vec{1, 1}));
}

TEST_F(SpaceTest, NearerMeansSmallerDepthAddedUpTheTree) {
  Object& front = Add(Canvas(), "front", -3);
  Object& back = Add(Canvas(), "back", -2);
  Add(front, "front label");
  Add(back, "back label", -0.5f);
  Add(back, "arrow", -5);
  Add(Canvas(), "city");
  Add(Canvas(), "city too");
  Add(Root(), "between", -2.2f);
  EXPECT_THAT(Names(), ElementsAre("city", "city too", "back", "between", "back label", "front",
                                   "front label", "arrow"));
}

TEST_F(SpaceTest, FadingAffectsAllChildrenTintingNone) {
  Object& window = Add(Canvas(), "window");
  window.SetAlpha(0.5f);
  window.SetTint({255, 0, 0, 255});
  Add(window, "label").SetAlpha(0.5f);
  Add(window, "gone").SetAlpha(0);
  const auto drawn = Drawn();
  ASSERT_EQ(drawn.size(), 2);
  EXPECT_EQ(drawn[0].tint, (Color{255, 0, 0, 128}));
  EXPECT_EQ(drawn[1].tint, (Color{255, 255, 255, 64}));
}

TEST_F(SpaceTest, ClippedAreasNarrowEachOther) {
  Object& outer = Add(Canvas(), "outer");
  outer.SetSize({100, 100});
  outer.clips = true;
  Object& inner = Add(outer, "inner");
  inner.SetSize({100, 20});
  inner.SetPosition({50, 0});
  inner.clips = true;
  Add(inner, "row");
  const auto drawn = Drawn();
  EXPECT_EQ(drawn[0].clip, std::nullopt);  // its own picture is not clipped
  EXPECT_EQ(drawn[1].clip, (Box{middle, {100, 100}}));
  EXPECT_EQ(drawn[2].clip, (Box{middle + Vec{25, 0}, {50, 20}}));
}

TEST_F(SpaceTest, AScaleIsAWidgetsSizeButAPicturesFactor) {
  Object& picture = Add(Canvas(), "picture");
  picture.SetScale({2, 2});
  EXPECT_EQ(picture.size(), (Vec{20, 10}));
  EXPECT_EQ(picture.OnScreen().scale, (Vec{2, 2}));

  Object& widget = Canvas().Add("widget");
  widget.Add<Widget>();
  EXPECT_EQ(widget.scale(), (Vec{20, 10}));
  widget.SetScale({-32, 30});
  EXPECT_EQ(widget.size(), (Vec{32, 30}));
  EXPECT_EQ(widget.scale(), (Vec{-32, 30}));
  EXPECT_EQ(widget.OnScreen().scale, (Vec{-1, 1}));
}

TEST_F(SpaceTest, CamerasShiftAndZoomWhatLiesBelow) {
  Object& city = Canvas().Add("city");
  auto& camera = city.Add<Camera>();
  Object& castle = Add(city, "castle");
  castle.SetPosition({100, 50});
  camera.SetAt({100, 0});
  camera.SetSize(2);
  EXPECT_EQ(castle.OnScreen().at, middle + Vec(0, 25));
  EXPECT_EQ(castle.OnScreen().scale, (Vec{0.5f, 0.5f}));
  EXPECT_EQ(Drawn()[0].at.at, castle.OnScreen().at);
  EXPECT_EQ(camera.ToScreen({100, 50}), middle + Vec(0, 25));
  EXPECT_EQ(camera.FromScreen(middle + Vec(0, 25)), (Vec{100, 50}));
}

TEST_F(SpaceTest, BoundsHoldAllThatIsShown) {
  Object& map = Canvas().Add("map");
  map.SetPosition({1000, 0});
  Object& left = Add(map, "left");
  left.SetPosition({-40, 0});
  Object& turned = Add(map, "turned");
  turned.SetPosition({40, 0});
  turned.SetTurn(90);
  Add(map, "hidden").SetPosition({500, 0});
  map.FindChild("hidden")->Hide();
  const Box bounds = map.Bounds(map);
  EXPECT_NEAR(bounds.left(), -50, 1e-3);
  EXPECT_NEAR(bounds.right(), 45, 1e-3);
  EXPECT_NEAR(bounds.top(), 10, 1e-3);
}

}  // namespace
}  // namespace engine
