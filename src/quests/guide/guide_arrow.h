// The arrow that leads a new player on. Whoever taps the arrow itself means what it points at.
#pragma once
#include "shell/engine_names.h"

class GuideArrow : public Component {
 public:
  bool Touchable() const override { return true; }
  Box TouchArea() const override { return {{0, 23}, {36, 42}}; }  // the picture as it swings
  // In the city, drags and the wheel move it. Over a window they must not.
  bool CatchesDrags() const override { return !object().Above<Camera>(); }
  bool Quick() const override { return false; }
  engine::Pointer HoverPointer() const override { return engine::Pointer::kHand; }
  void Tap() override;
  BOOST_DESCRIBE_CLASS(GuideArrow, (), (), (), ())
};
