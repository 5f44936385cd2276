#include "login/sliding_panel.h"

#include "engine/draw/ahead.h"

void SlideIn(Tween& panel) {
  engine::HoldPicture();
  panel.object().Show();
  panel.on_end = {};
  panel.PlayForward();
}

void SlideOut(Tween& panel, std::function<void()> then) {
  panel.on_end = [then = std::move(then)](Tween& tween) {
    tween.object().Hide();
    if (then) then();
  };
  panel.PlayBackward();
}
