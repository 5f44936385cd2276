#include "modes/stage_map.h"

#include <algorithm>

#include "engine/draw/ahead.h"
#include "engine/draw/painter.h"
#include "engine/widgets/glide.h"

void StageMap::Created() { engine::HoldPicture(); }

void StageMap::MoveTo(float x) {
  if (object().children().empty()) return;
  Object& landscape = *object().children().front();
  const float hidden = std::max(0.f, landscape.size().x - object().size().x);
  x_ = std::min(0.f, std::max({x, xmin, -hidden}));
  const float middle = x_ + hidden / 2;
  if (landscape.position().x != middle) landscape.SetPosition(Vec{middle, 0});
}

void StageMap::LookAt(const Object& marker) {
  MoveTo(x_);
  MoveTo(x_ - object().OnScreen().Into(marker.OnScreen().at).x);
}

void StageMap::Update() {
  const double now = engine::Now(), passed = now - std::exchange(last_frame_, now);
  const float left = engine::SpringStep({to_go_, 0}, {}, 14, passed).x;
  MoveTo(x_ + to_go_ - left);  // also if it stands still: the screen's width may have changed
  to_go_ = std::abs(left) < .3f ? 0 : left;
}

void StageMap::Press(const Touch& touch) {
  fingers_.insert(touch.finger);
  to_go_ = 0;
}

void StageMap::Drag(const Touch& touch) {
  if (fingers_.size() == 1) MoveTo(x_ + touch.moved.x / object().OnScreen().scale.x);
}

void StageMap::Draw(engine::Painter& painter) { FillBareGround(painter, object()); }

void FillBareGround(engine::Painter& painter, const Object& map) {
  painter.Fill({{}, map.size()}, {167, 196, 104});
}

bool StageMap::Wheel(Vec steps) {
  constexpr float kStep = 40;
  to_go_ += (steps.x != 0 ? steps.x : steps.y) * kStep;
  return true;
}
