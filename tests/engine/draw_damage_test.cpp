#include <random>

#include "engine/draw/screen.h"
#include "engine/draw_fixture.h"

namespace engine {
namespace {

struct Thing {
  int kind;
  Placement place;
  Box box, clip;
  bool clipped;
  Color tint;
};

class Chance {
 public:
  int To(int most) { return int(random_() % unsigned(most)); }
  bool One(int in) { return To(in) == 0; }
  Thing Thing_() {
    const float scales[] = {1, 1, 1, 1, -1, .7f, 1.6f};
    const int most = One(3) ? 400 : 90;  // a third may be large enough to hide others
    Thing thing{.kind = To(6),
                .place = {{float(To(480)), float(To(320))}, {scales[To(7)], scales[To(7)]}},
                .box = {{float(To(9)), float(To(9))}, {float(8 + To(most)), float(8 + To(most))}},
                .clip = {{float(To(480)), float(To(320))}, {float(To(300)), float(To(300))}},
                .clipped = One(4),
                .tint = {}};
    if (One(4)) thing.place.turn = float(To(8)) * 45 + float(To(2)) * 13;
    if (One(4)) thing.tint = {uint8_t(To(256)), 200, uint8_t(To(256)), uint8_t(To(256))};
    return thing;
  }

 private:
  std::mt19937 random_{7};
};

// Redrawing only what has changed since the last frame must show the same as redrawing everything.
TEST_F(DrawTest, WhatChangedIsAllThatNeedsDrawing) {
  Write("cuts.txt", "plate 4 4 4 4\nground whole\n");
  Write("plate.svg",
        Svg(12, 12, "<path d=\"M3 0H9L12 3V9L9 12H3L0 9V3z\" fill=\"#48c\" stroke=\"#fc4\"/>"));
  Write("ground.svg", Svg(20, 20,
                          "<path d=\"M0 0H20V20H0z\" fill=\"#264\"/><circle cx=\"9\" cy=\"8\" "
                          "r=\"5\" fill=\"#f80\"/>"));
  Write("ball.svg", Svg(30, 20,
                        "<circle cx=\"15\" cy=\"10\" r=\"9\" fill=\"#c2f\"/><circle cx=\"12\" "
                        "cy=\"7\" r=\"3\" fill=\"#fff\"/>"));
  Open(300, 200);
  Chance chance;
  std::vector<Thing> things;
  for (int frame = 0; frame < 150; frame++) {
    for (int changes = chance.To(4); changes > 0; changes--) {
      const auto at = things.begin() + chance.To(int(things.size()) + 1);
      if (things.size() < 30 && !chance.One(3))
        things.insert(at, chance.Thing_());
      else if (at != things.end() && chance.One(2))
        things.erase(at);
      else if (at != things.end())
        at->place.at.x += 1;
    }
    Painter& painter = BeginPicture();
    for (const Thing& thing : things) {
      painter.Enter(thing.place, thing.clipped ? &thing.clip : nullptr, thing.tint);
      constexpr const char* kArt[] = {"plate", "ground", "ball", "ball"};
      if (thing.kind < 4)
        painter.Picture(kArt[thing.kind], thing.box);
      else if (thing.kind == 4)
        painter.Text("Text [FF0000]" + std::to_string(thing.box.size.x), {.shade = 99},
                     thing.box.at);
      else
        painter.Fill(thing.box, {90, 120, 30, 160});
    }
    ShowPicture();
    if (chance.One(5)) WaitForPictures();
    const Surface changed = Seen();
    PictureResized();
    ShowPicture();
    const Surface whole = Seen();
    int differ = 0;
    for (int y = 0; y < whole->h; y++)
      for (int x = 0; x < whole->w; x++) differ += Pixel(whole, x, y) != Pixel(changed, x, y);
    ASSERT_EQ(differ, 0) << "picture " << frame;
  }
}

}  // namespace
}  // namespace engine
