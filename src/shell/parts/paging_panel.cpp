#include "shell/parts/paging_panel.h"

#include <cmath>

#include "engine/widgets/glide.h"

using engine::Vec;

static constexpr float kNothing = .005f;

Box PagingDraggablePanel::Clip() const { return {{}, object().size()}; }

Vec PagingDraggablePanel::Outside(const Box& content) const {
  return engine::BringInside(content, Clip());
}

bool PagingDraggablePanel::shouldMove() const {
  if (!disableDragIfFits || !uiPaging) return true;
  const Box all = uiPaging->object().Bounds(object()), clip = Clip();
  return (scale.x != 0 && (all.left() < clip.left() || all.right() > clip.right())) ||
         (scale.y != 0 && (all.bottom() < clip.bottom() || all.top() > clip.top()));
}

void PagingDraggablePanel::Press(const Touch&) {
  if (!uiPaging || uiPaging->disableDragIfNoPaged()) return;
  mShouldMove = shouldMove();
  if (!mShouldMove) return;
  mPressed = true;
  mMomentum = {};
  DisableSpring();
}

void PagingDraggablePanel::Drag(const Touch& touch) {
  if (!mPressed) return;
  Vec offset = touch.moved * scale;
  if (dragEffect == MomentumAndSpring) {  // the further out, the harder to drag
    const Vec out = Outside(uiPaging->object().Bounds(object())), size = Clip().size;
    if (out.Length() > kNothing)
      offset = offset * Vec{1 - std::min(1.f, std::abs(out.x) / (.67f * size.x)),
                            1 - std::min(1.f, std::abs(out.y) / (.67f * size.y))};
  }
  mMomentum += offset * (momentumAmount * .01f * .67f);
  MoveRelative(offset);
  uiPaging->MoveDrag(Clip());
}

void PagingDraggablePanel::Release(const Touch&) {
  if (!std::exchange(mPressed, false) || dragEffect != MomentumAndSpring) return;
  uiPaging->DragCalmPagedScroll();
  RestrictVisibleWithinBounds();
}

void PagingDraggablePanel::MoveRelative(Vec relative) {
  mBasedOnDelta += relative;
  const Vec step{std::floor(mBasedOnDelta.x), std::floor(mBasedOnDelta.y)};
  if (step.Length() > kNothing) uiPaging->Drag(step);
  mBasedOnDelta -= step;
}

void PagingDraggablePanel::RestrictVisibleWithinBounds() {
  RestrictWithinBounds(false, uiPaging->GetPagedBounds(object()));
}

void PagingDraggablePanel::RestrictWithinBounds(bool instant, const Box& bounds) {
  const Vec back = Outside(bounds);
  if (back.Length() <= kNothing) return DisableSpring();
  if (instant || dragEffect != MomentumAndSpring)
    MoveRelative(back);
  else
    spring_ = Spring{back * scale, {}};
  mMomentum = {};
}

void PagingDraggablePanel::StepSpring(double seconds) {
  constexpr float kStrength = 13, kClose = .5f, kLeastStep = .05f;
  const Vec next = engine::SpringStep(spring_->gone, spring_->target, kStrength, seconds);
  const Vec step = next - std::exchange(spring_->gone, next);
  const bool there = (spring_->target - next).Length() <= kClose;
  if (step.Length() > kLeastStep) {
    MoveRelative(step);
    uiPaging->MoveDrag(Clip());
  }
  if (there) DisableSpring();
}

void PagingDraggablePanel::LateUpdate() {
  const double now = engine::Now(), seconds = now - std::exchange(last_, now);
  if (spring_) StepSpring(seconds);
  if (!mPressed && mShouldMove && mMomentum.Length() > kNothing) {
    MoveRelative(engine::Coast(mMomentum, momentumStrength, seconds));
    RestrictWithinBounds(false, uiPaging->object().Bounds(object()));
    uiPaging->MoveDrag(Clip());
  } else {
    engine::Coast(mMomentum, 9, seconds);
  }
}
