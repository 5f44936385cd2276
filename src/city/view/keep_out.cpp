#include "city/view/keep_out.h"

#include "engine/draw/painter.h"
#include "shell/scene/screen_class.h"

static constexpr float kDepth = -10;

static float Outwards() {
  const Vec pixels = engine::ScreenPixels();
  switch (PelmCmn::GetIphoneType()) {
    case IPHONE_TYPE::IPHONE:
      return 0;
    case IPHONE_TYPE::IPHONE5:
      return 44;
    case IPHONE_TYPE::ANDROIDPHONE:
    case IPHONE_TYPE::IPHONEX:
      return static_cast<float>(DeviceUtils::SideOffset(pixels.x / pixels.y));
  }
  return 0;
}

void KeepOut::ShowIphone5KeepOut() {
  const float outwards = Outwards();
  if (outwards == 0) return;
  left_obj->SetPosition(left_obj->position().xy() - Vec{outwards, 0});
  right_obj->SetPosition(right_obj->position().xy() + Vec{outwards, 0});
  object().SetPosition(Vec3{0, 0, kDepth});
}

void KeepOut::HideKeepOut() {
  constexpr float kAway = 1600;
  if (Outwards() != 0) object().SetPosition(Vec3{0, kAway, kDepth});
}
