#pragma once
#include "engine/widgets/widget.h"

namespace engine {

// Shows a part of its one child, which the player drags, flicks or moves with the wheel.
class Scroll : public Widget {
 public:
  bool across = false;  // sideways instead of up and down
  bool locked = false;  // the player can't move it

  void ToStart();
  float value() const;  // 0 the start, 1 the end
  void SetValue(float value);
  // Brings a row into view.
  void Reveal(const Object& row);
  bool TurnPages(float pages);  // as the player does; false if it can't be moved

  void Update() override;
  bool Touchable() const override { return true; }
  // If everything fits, drags are left to a list around it.
  bool CatchesDrags() const override { return !locked && Room() > 0; }
  void Press(const Touch& touch) override;
  void Drag(const Touch& touch) override;
  void Release(const Touch& touch) override;
  bool Wheel(Vec steps) override;

  float Room() const;  // how far it can be moved
  float offset() const { return offset_; }

 private:
  void MoveTo(float offset);
  bool GlideBy(float way);
  float Length() const;
  Object* Strip() const;

  float offset_ = 0, speed_ = 0, target_ = -1;
  std::optional<int> finger_;  // the one that holds it; others don't move it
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
  struct Thumb {  // along the bar, from its middle towards its end
    float at, length, way;
  };
  Scroll& Panel() const;
  Thumb TheThumb() const;
  float Along(const Touch& touch) const;

  float held_at_ = 0;  // from the thumb's middle
};

}  // namespace engine
