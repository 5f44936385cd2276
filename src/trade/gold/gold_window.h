// The base of the gold market's windows: they slide in, and keep the depth that their layout gives.
#pragma once
#include "shell/windows/window.h"

class GoldWindow : public Component {
 public:
  void DismissPanel() { object().Destroy(); }
  BOOST_DESCRIBE_CLASS(GoldWindow, (), (DismissPanel), (), ())

 protected:
  Tween& tween_position() { return engine::TweenOf(object(), Tween::Kind::kPosition); }
};
