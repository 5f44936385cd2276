#include "engine/widgets/glide.h"

namespace engine {

static int Milliseconds(double seconds) {
  return static_cast<int>(std::lround(std::clamp(seconds, 0., 1.) * 1000));
}

Vec SpringStep(Vec from, Vec to, float strength, double seconds) {
  float part = 0;
  for (int ms = Milliseconds(seconds); ms > 0; ms--) part += (1 - part) * strength * .001f;
  return from + (to - from) * std::min(part, 1.f);
}

Vec Coast(Vec& speed, float strength, double seconds) {
  Vec way;
  for (int ms = Milliseconds(seconds); ms > 0; ms--) {
    way += speed * .06f;
    speed = speed * std::max(0.f, 1 - strength * .001f);
  }
  return way;
}

static float BringInside(float low, float high, float view_low, float view_high) {
  if (high - low <= view_high - view_low)
    return low < view_low ? view_low - low : high > view_high ? view_high - high : 0;
  return low > view_low ? view_low - low : high < view_high ? view_high - high : 0;
}

Vec BringInside(const Box& content, const Box& view) {
  return {BringInside(content.left(), content.right(), view.left(), view.right()),
          BringInside(content.bottom(), content.top(), view.bottom(), view.top())};
}

}  // namespace engine
