#include "city/view/keep_out.h"

#include "shell/scene/screen_class.h"

static constexpr float kDepth = -10;

static bool ScreenIsWide() { return PelmCmn::GetIphoneType() != IPHONE_TYPE::IPHONE; }

// The layout keeps the masks just outside the edges, however the window is resized.
void KeepOut::ShowIphone5KeepOut() {
  if (ScreenIsWide()) object().SetPosition(Vec3{0, 0, kDepth});
}

void KeepOut::HideKeepOut() {
  constexpr float kAway = 1600;
  if (ScreenIsWide()) object().SetPosition(Vec3{0, kAway, kDepth});
}
