#pragma once
#include "engine/widgets/widget.h"

namespace engine {

// Shows a part of its one child, which the player drags, flicks or moves with the wheel.
class Scroll : public Widget {
 public:
  bool across = false;  // scrolls sideways instead of up and down
  bool locked = false;  // the player can't move it

  void ToStart();
  float value() const;  // where it is, from 0 (the start) to 1 (the end)
  void SetValue(float value);
  // Brings a row into view.
  void Reveal(const Object& row);
  // Keeps what is seen in its place when rows of this height come above it, or go (negative).
  void Shift(float by);
  bool TurnPages(float pages);  // glides by that many pages; false if it can't be moved

  void Update() override;
  bool Touchable() const override { return true; }
  // If everything fits, drags are left to a list around it.
  bool CatchesDrags() const override { return !locked && Room() > 0; }
  void Press(const Touch& touch) override;
  void Drag(const Touch& touch) override;
  void Release(const Touch& touch) override;
  bool Wheel(Vec steps) override;

  float Room() const;  // how far the content can be moved, in units
  float offset() const { return offset_; }

 private:
  void MoveTo(float offset);
  bool GlideBy(float way);
  float Length() const;
  Object* Strip() const;

  float offset_ = 0, speed_ = 0, target_ = -1;
  std::optional<int> finger_;  // the finger that holds the content; others don't move it
  double last_ = 0;
};

// The thin mark at a scroll panel's edge, which can be dragged; hidden while all fits.
class ScrollBar : public Widget {
 public:
  void Draw(Painter& painter) override;
  bool Touchable() const override;
  Box TouchArea() const override;
  bool CatchesDrags() const override { return true; }
  Pointer HoverPointer() const override { return Pointer::kHand; }
  void Press(const Touch& touch) override;
  void Drag(const Touch& touch) override;

 private:
  // In units along the bar: the thumb's place, from the bar's middle towards its end, its length,
  // and how far it can move.
  struct Thumb {
    float at, length, way;
  };
  Scroll& Panel() const;
  Thumb TheThumb() const;
  float Along(const Touch& touch) const;

  float held_at_ = 0;  // where the thumb is held, from its middle
};

}  // namespace engine
