// The gallery of widgets; `./run --open tests/support/layouts/Gallery.xml` shows it.
#include "engine/layout/layout.h"
#include "engine/layout/layout_check.h"
#include "engine/widgets/widgets.h"
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::HasSubstr;

template <class... Kind>
bool HoldsEvery(const Object& layout) {
  return (layout.Below<Kind>() && ...);
}

TEST_F(WorldTest, TheGalleryHoldsEveryWidgetAtBothWidths) {
  for (const int width : {960, 1138}) {
    OpenScreen({width, 640, false});
    Object& gallery = BuildLayout("tests/support/layouts/Gallery.xml", Canvas());
    EXPECT_TRUE(
        (HoldsEvery<Label, Sprite, ScenePicture, AnimatedSprite, TileMap, Button, CheckBox, Tabs,
                    Slider, ProgressBar, TextField, Scroll, ScrollBar, Tween>(gallery)));
    EXPECT_THAT(
        MissingParts(gallery),  // on purpose: a missing picture, and no window class
        testing::UnorderedElementsAre(HasSubstr("no_such_picture"), HasSubstr("DismissPanel")));
    EXPECT_THAT(CrowdedTexts(gallery), testing::IsEmpty());
    ClearWorld();
    CloseScreen();
  }
}

}  // namespace
}  // namespace engine
