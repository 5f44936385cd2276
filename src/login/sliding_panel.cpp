#include "login/sliding_panel.h"

void SlideIn(Tween& panel) {
  panel.object().Show();
  // The panel comes from above, so its first field appears last, when a lower one already has the
  // keyboard.
  panel.on_end = [](Tween& tween) {
    if (auto* first = tween.object().Below<TextField>()) first->Offer();
  };
  panel.PlayForward();
}

void SlideOut(Tween& panel) {
  panel.on_end = [](Tween& tween) { tween.object().Hide(); };
  panel.PlayBackward();
}
