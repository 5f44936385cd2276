#include "engine/widgets/glide.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Glide, IsTheSameAtEveryFrameRate) {
  for (const int frames : {1, 10, 50}) {  // in a fifth of a second
    Vec sprung, speed{10, 0}, way;
    for (int i = 0; i < frames; i++) {
      sprung = SpringStep(sprung, {100, 0}, 13, .2 / frames);
      way += Coast(speed, 9, .2 / frames);
    }
    EXPECT_NEAR(sprung.x, 92.70, .01) << frames;
    EXPECT_NEAR(speed.x, 1.64, .01) << frames;
    EXPECT_NEAR(way.x, 55.74, .01) << frames;
  }
}

TEST(Glide, ContentFillsTheViewOrLiesWithinIt) {
  const Box view{{}, {100, 100}};
  const std::pair<Box, Vec> cases[] = {
      {{{20, -20}, {200, 200}}, {0, 0}},
      {{{70, -80}, {200, 200}}, {-20, 30}},
      {{{20, -20}, {40, 40}}, {0, 0}},
      {{{70, -40}, {40, 40}}, {-40, 10}},
  };
  for (auto& [content, move] : cases) EXPECT_EQ(BringInside(content, view), move) << content.at.x;
}

}  // namespace
}  // namespace engine
