#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

// A value from 0 to 1 that the player sets by dragging. NaN counts as 0.
class Slider : public Widget {
 public:
  std::string change;  // called on every real change, even by code; gets the value

  float value() const { return value_; }
  void Set(float value);
  void SetSilently(float value);

  void Draw(Painter& painter) override;
  Vec NaturalSize() const override { return {90, 24}; }
  bool Touchable() const override { return true; }
  bool CatchesDrags() const override { return true; }
  Pointer HoverPointer() const override { return Pointer::kHand; }
  void Press(const Touch& touch) override { Drag(touch); }
  void Drag(const Touch& touch) override;

 protected:
  void DrawBar(Painter& painter, float height) const;

 private:
  float value_ = 0;
};

// A slider without a handle, which only shows progress.
class ProgressBar : public Slider {
 public:
  void Draw(Painter& painter) override { DrawBar(painter, object().size().y); }
  Vec NaturalSize() const override { return {90, 9}; }
  bool Touchable() const override { return false; }
  bool CatchesDrags() const override { return false; }
};

}  // namespace engine
