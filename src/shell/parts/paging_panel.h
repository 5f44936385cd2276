// given: no layout uses this class.
//
// The panel in which the pages of a PagingStorage move: they are dragged, coast and settle.
#pragma once
#include <optional>

#include "shell/parts/paging_storage.h"

class PagingDraggablePanel : public Component {
 public:
  enum DragEffect { None = 0, MomentumAndSpring = 1 };
  DragEffect dragEffect = MomentumAndSpring;
  bool disableDragIfFits = false;
  float momentumAmount = 35, momentumStrength = 4.5f;
  engine::Vec scale{1, 1};  // factor for drags on each axis; 0 locks it

  void MoveRelative(engine::Vec relative);
  void RestrictWithinBounds(bool instant, const Box& bounds);
  void RestrictVisibleWithinBounds();
  void DisableSpring() { spring_.reset(); }
  bool shouldMove() const;

  bool Touchable() const override { return true; }
  bool CatchesDrags() const override { return true; }
  void Press(const Touch& touch) override;
  void Drag(const Touch& touch) override;
  void Release(const Touch& touch) override;
  void Tap() override { mMomentum = {}; }
  void LateUpdate() override;

  Field<PagingStorage> uiPaging;
  BOOST_DESCRIBE_CLASS(PagingDraggablePanel, (), (RestrictVisibleWithinBounds, uiPaging), (), ())

 private:
  Box Clip() const;
  engine::Vec Outside(const Box& content) const;  // how far `content` has to move to be inside
  void StepSpring(double seconds);

  struct Spring {
    engine::Vec target, gone;
  };
  std::optional<Spring> spring_;
  engine::Vec mBasedOnDelta;  // what is still to be moved, less than a unit
  engine::Vec mMomentum;
  bool mPressed = false, mShouldMove = false;
  double last_ = 0;
};
