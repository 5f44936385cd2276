// A picture larger than the screen, which the player drags and zooms: the city and the farm. The
// component belongs on a surface beneath everything that stands in the picture.
#pragma once
#include <set>

#include "shell/engine_names.h"

class ScrolledView : public Component {
 public:
  void Start() override;
  void Update() override;

  bool Touchable() const override { return true; }
  bool CatchesDrags() const override { return true; }
  void Press(const Touch& touch) override;
  void Release(const Touch& touch) override;

  void ZoomIn();
  void ZoomOut();
  void CorrectPosition();  // keeps the picture's edges off the screen

  Field<Camera> mycamera;
  Field<Object> MainCityObj;  // the object that moves
  Field<Object> MainCityBg;   // the picture inside MainCityObj

 protected:
  // A larger size shows more. The view starts at `normal`; the player zooms between the limits.
  void SetZoom(float normal, float smallest, float largest);
  void ResetCamera();  // to the normal size; the next pinch continues from the size before

  void ShowInMiddle(const Object& thing, float speed);  // as far as the picture's edges allow

 private:
  Vec Inside(Vec at) const;  // the position nearest to `at` where the picture fills the screen
  void Pinch(const Touch& a, const Touch& b);
  void DragScreen(const Touch& touch);
  void SetCameraSize(float size);
  float Filled(float size) const;  // limits `size` so that the picture fills the screen

  float normal_camerasize_ = 1, min_camerasize_ = 1, max_camerasize_ = 1, CameraSize_ = 1;
  Vec screen_;                 // the screen size that the picture was last adjusted to
  std::set<int> fingers_;      // those that hold the picture, not a button in front of it
  std::optional<int> finger_;  // the finger that drags the picture
  Vec PrePosition_;            // its position when it last moved the picture
  float fingers_apart_ = 0;    // the distance that the next zoom step counts from; 0: none yet
};
