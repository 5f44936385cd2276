// The gold market's windows slide in, and lie at the depths that their layouts give them.
#pragma once
#include "shell/windows/window.h"

class GoldWindow : public Component {
 public:
  void DismissPanel() { object().Destroy(); }
  BOOST_DESCRIBE_CLASS(GoldWindow, (), (DismissPanel), (), ())

 protected:
  Tween& tween_position() { return engine::TweenOf(object(), Tween::Kind::kPosition); }
};
