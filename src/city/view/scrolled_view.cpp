#include "city/view/scrolled_view.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/painter.h"

void ScrolledView::Start() { CorrectPosition(); }

void ScrolledView::SetZoom(float normal, float smallest, float largest) {
  normal_camerasize_ = normal;
  min_camerasize_ = smallest;
  max_camerasize_ = largest;
  SetCameraSize(normal);
}

void ScrolledView::SetCameraSize(float size) {
  CameraSize_ = Filled(size);
  mycamera->SetSize(CameraSize_);
}

float ScrolledView::Filled(float size) const {
  const Vec picture = MainCityBg->scale(), screen = engine::ScreenSize();
  return std::min({size, picture.x / screen.x, picture.y / screen.y});
}

void ScrolledView::ResetCamera() { mycamera->SetSize(Filled(normal_camerasize_)); }

constexpr float kZoomStep = .15f;

void ScrolledView::ZoomIn() { SetCameraSize(std::max(CameraSize_ - kZoomStep, min_camerasize_)); }
void ScrolledView::ZoomOut() { SetCameraSize(std::min(CameraSize_ + kZoomStep, max_camerasize_)); }

Vec ScrolledView::Inside(Vec at) const {
  const Vec half = MainCityBg->scale() / 2;
  const Vec seen = engine::ScreenSize() / 2 * mycamera->size();  // right even in a hidden view
  const Vec LowerLeft = mycamera->at() + seen - half;
  const Vec TopRight = mycamera->at() - seen + half;
  return {std::max(LowerLeft.x, std::min(at.x, TopRight.x)),
          std::max(LowerLeft.y, std::min(at.y, TopRight.y))};
}

void ScrolledView::CorrectPosition() {
  mycamera->SetSize(Filled(mycamera->size()));
  MainCityObj->SetPosition(Inside(MainCityObj->position().xy()));
}

void ScrolledView::ShowInMiddle(const Object& thing, float speed) {
  const Vec at = MainCityObj->position().xy();
  const Vec target = Inside(at - mycamera->FromScreen(thing.OnScreen().at));
  engine::BeginMove(*MainCityObj, target, (target - at).Length() / speed, engine::Ease::kLinear);
}

void ScrolledView::Press(const Touch& touch) {
  fingers_.insert(touch.finger);
  finger_ = touch.finger;
  PrePosition_ = touch.at;
  fingers_apart_ = 0;
}

void ScrolledView::Release(const Touch& touch) {
  fingers_.erase(touch.finger);
  fingers_apart_ = 0;  // of three fingers, two others may go on
}

void ScrolledView::Update() {
  if (std::exchange(screen_, engine::ScreenSize()) != engine::ScreenSize()) CorrectPosition();
  auto touches = engine::Touches();
  std::erase_if(touches, [&](const Touch& touch) { return !fingers_.contains(touch.finger); });
  if (touches.size() >= 2) return Pinch(touches[0], touches[1]);
  if (!touches.empty()) DragScreen(touches[0]);
}

// Zooms a step whenever the fingers have moved apart or together by more than kStretch since the
// last step. Within a single frame they move too little.
void ScrolledView::Pinch(const Touch& a, const Touch& b) {
  // If the distance jumps by kJump or more, one finger was replaced by another.
  constexpr float kStretch = 20, kJump = 100;
  finger_.reset();
  const float apart = (a.at - b.at).Length();
  const float change = fingers_apart_ == 0 ? 0 : std::trunc(apart - fingers_apart_);
  if (fingers_apart_ != 0 && std::abs(change) <= kStretch) return;
  fingers_apart_ = apart;
  if (change == 0 || std::abs(change) >= kJump) return;
  change > 0 ? ZoomIn() : ZoomOut();
  CorrectPosition();
}

// After a jump, waits for the finger to come back or for another touch.
void ScrolledView::DragScreen(const Touch& touch) {
  const Vec to = touch.at;
  if (std::exchange(finger_, touch.finger) != touch.finger) PrePosition_ = to;
  const float way = (to - PrePosition_).Length();
  if (way == 0 || way >= engine::ScreenSize().x / 4) return;
  const Vec moved = mycamera->FromScreen(to) - mycamera->FromScreen(PrePosition_);
  PrePosition_ = to;
  engine::TweenOf(*MainCityObj, Tween::Kind::kPosition).Switch(false);
  MainCityObj->SetPosition(Inside(MainCityObj->position().xy() + moved));
}
