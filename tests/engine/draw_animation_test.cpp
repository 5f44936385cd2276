#include "engine/widgets/animation.h"
#include "engine/widgets/tile_map.h"
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;

class AnimationTest : public WorldTest {
 protected:
  AnimatedSprite& sprite = Root().Add().Add<AnimatedSprite>();
};

TEST_F(AnimationTest, ClipsShowTheirPicturesInTurnAndReportTheirEnd) {
  sprite.clip = "vs";
  sprite.rate = 12;
  sprite.on_end = [&](AnimatedSprite& played, const Clip& clip, int picture) {
    log.push_back(clip.name + " " + std::to_string(picture) + (played.playing() ? " on" : " over"));
  };
  sprite.Play();
  Frame(0);
  std::vector<std::string> seen{sprite.art()};
  for (int i = 0; i < 12; i++) {
    Frame(1 / 24.);
    if (sprite.art() != seen.back()) seen.push_back(sprite.art());
    EXPECT_EQ(log.size(), i == 11) << "it ends when the last picture has had its time";
  }
  EXPECT_THAT(seen, ElementsAre("vs/0", "vs/1", "vs/2", "vs/3", "vs/4", "vs/5"));
  EXPECT_THAT(log, ElementsAre("vs 5 over"));

  const Ref<AnimatedSprite> self = sprite;
  sprite.rate = 150;
  sprite.on_end = [&](AnimatedSprite& played, const Clip&, int) { played.object().Destroy(); };
  sprite.Play();
  Frame(.03);
  EXPECT_EQ(sprite.art(), "vs/4");
  Frame(.02);
  Frame(.02);
  EXPECT_FALSE(self);
}

TEST_F(AnimationTest, EveryEventIsReportedInOrder) {
  sprite.on_event = [&](AnimatedSprite&, const Clip& clip, int picture) {
    log.push_back(clip.events.at(picture));
  };
  sprite.on_end = [&](AnimatedSprite&, const Clip&, int) { log.push_back("end"); };
  sprite.Play("howitzer/attack/level2/left");
  Frame(0);
  EXPECT_TRUE(log.empty());
  Frame(.25);
  Frame(.25);  // longer than the rest of the animation
  EXPECT_THAT(log, ElementsAre("AttackFinish", "end"));
  Frame(.25);
  EXPECT_EQ(log.size(), 2u);
}

TEST_F(AnimationTest, LoopsGoOnUntilTheyAreStopped) {
  sprite.on_end = [&](AnimatedSprite&, const Clip&, int) { log.push_back("end"); };
  sprite.Play("dust/left");
  for (int i = 0; i < 17; i++) Frame(1 / 12.);
  EXPECT_EQ(sprite.art(), "dust/left/1");
  sprite.Stop();
  Frame(.2);
  EXPECT_EQ(sprite.art(), "dust/left/1");
  sprite.Play("dust/left");
  sprite.SetArt("artillery/gun/0");
  Frame(.2);
  EXPECT_EQ(sprite.art(), "artillery/gun/0");
  EXPECT_TRUE(log.empty());
}

TEST_F(AnimationTest, WhatDoesNotExistIsIgnored) {
  sprite.Play("tank/stay/level3/left");  // a single picture
  for (const char* name : {"", "howitzer/attack/level9/left", "../art/vs"}) sprite.Play(name);
  Frame(.1);
  EXPECT_EQ(sprite.art(), "tank/stay/level3/left");
  Blank<AnimatedSprite>().Play("vs");
  EXPECT_FALSE(Blank<AnimatedSprite>().playing());
}

TEST_F(AnimationTest, PosesMoveThePictureEvenly) {
  const auto clip = FindClip("tank/dead/level1/left");
  ASSERT_TRUE(clip);
  EXPECT_FLOAT_EQ(clip->At(.025f).at.y, 3);
  EXPECT_FLOAT_EQ(clip->At(.05f).at.y, 6);
  EXPECT_FLOAT_EQ(clip->At(9).at.y, 0);
}

struct Recorder : Painter {
  void Picture(std::string_view art, Box where, Color) override {
    seen.push_back(std::string(art) + " " + std::to_string(int(where.at.x)) + " " +
                   std::to_string(int(where.at.y)));
  }
  void Text(std::string_view, const TextLook&, Vec) override {}
  void Fill(Box, Color) override {}
  void Enter(const Placement&, const Box*, Color) override {}
  std::vector<std::string> seen;
};

TEST_F(AnimationTest, TilesRepeatUntilTheGroundIsCovered) {
  Object& object = Root().Add();
  object.SetSize({30, 20});
  auto& map = object.Add<TileMap>();
  map.SetTiles({"a", "b", "c", "d"}, 2, {20, 20});
  const auto drawn = [&] {
    Recorder recorder;
    map.Draw(recorder);
    return recorder.seen;
  };
  EXPECT_THAT(drawn(), ElementsAre("a -5 0", "b 15 0"));
  map.Slide({10, 10});
  EXPECT_THAT(drawn(), ElementsAre("b -15 10", "a 5 10", "d -15 -10", "c 5 -10"));
  map.Slide({-400, 40 * 7});
  EXPECT_THAT(drawn(), ElementsAre("a -5 0", "b 15 0"));
}

}  // namespace
}  // namespace engine
