#include "login/sliding_panel.h"

void SlideIn(Tween& panel) {
  panel.object().Show();
  panel.on_end = {};
  panel.PlayForward();
}

void SlideOut(Tween& panel) {
  panel.on_end = [](Tween& tween) { tween.object().Hide(); };
  panel.PlayBackward();
}
