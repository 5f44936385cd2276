#include "city/view/main_city.h"

#include "city/view/keep_out.h"
#include "shell/scene/screen_class.h"

void MainCity::Created() {
  SetZoom(2, 1.5f, 2);
  if (PelmCmn::GetDeviceType() == DEVICE_TYPE::IPHONE) KeepOut::instance().ShowIphone5KeepOut();
  city_prompt_arrow->Hide();
  HideUIArrow();
}

void MainCity::Start() {
  ScrolledView::Start();
  last_frame_ = engine::Now();
  truck3->object().Hide();
  PlayTruck1Anim();
  PlayTruck2Anim();
  Run("PlayPortTruckAnim", PlayPortTruckAnim());
}

void MainCity::Update() {
  const double now = engine::Now();
  const auto seconds = static_cast<float>(now - last_frame_);
  last_frame_ = now;
  MoveClouds(seconds);
  MovePlane(seconds);
  if (!pointed_at_.empty()) PointAtControl();
  ScrolledView::Update();
}
