#include "login/sliding_panel.h"

void SlideIn(Tween& panel) {
  panel.object().Show();
  // Its first field comes into sight last, when the keyboard has gone to a lower one.
  panel.on_end = [](Tween& tween) {
    if (auto* first = tween.object().Below<TextField>()) first->Offer();
  };
  panel.PlayForward();
}

void SlideOut(Tween& panel) {
  panel.on_end = [](Tween& tween) { tween.object().Hide(); };
  panel.PlayBackward();
}
