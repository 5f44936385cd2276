// A picture larger than the screen that the player drags, pinches and turns the wheel over: the
// city and the farm. Lies on the surface under all that stands in the picture.
#pragma once
#include "shell/engine_names.h"

class ScrolledView : public Component {
 public:
  void Start() override;
  void Update() override;

  bool Touchable() const override { return true; }
  bool CatchesDrags() const override { return true; }
  void Press(const Touch& touch) override;
  void Release(const Touch&) override { touches_held_--; }

  void ZoomIn();
  void ZoomOut();
  void CorrectPosition();  // no edge of the picture comes into the screen

  Field<Camera> mycamera;
  Field<Object> MainCityObj;  // what moves
  Field<Object> MainCityBg;   // the picture in it

 protected:
  // Larger shows more. The player moves between the limits; it begins with the normal size.
  void SetZoom(float normal, float smallest, float largest);
  void ResetCamera();  // to the normal size. The next pinch goes on from the size that it had made

  void ShowInMiddle(const Object& thing, float speed);  // as far as the picture reaches

 private:
  Vec Inside(Vec at) const;  // the nearest place where the picture fills the screen
  void Pinch(const Touch& a, const Touch& b);
  void DragScreen(Vec to);
  void SetCameraSize(float size);
  float Filled(float size) const;  // no larger than the picture fills a wide screen

  float normal_camerasize_ = 1, min_camerasize_ = 1, max_camerasize_ = 1, CameraSize_ = 1;
  Vec screen_;  // for which the picture was last put right
  int touches_held_ = 0;
  Vec PrePosition_;          // the finger's, when it last moved the picture
  float fingers_apart_ = 0;  // when they last zoomed; 0: no two fingers
};
