// A landscape wider than the screen, with markers on it, that the player drags sideways.
//
//   <panel name="stage_map" class="StageMap" left="0" right="0" top="0" bottom="0" clips="yes">
//     <sprite art="..." size="1136 360"> the markers </sprite>
//   </panel>
//   stage_map->LookAt(marker);
#pragma once
#include <limits>
#include <set>

#include "shell/engine_names.h"

class StageMap : public Component {
 public:
  // How far the landscape can be pulled to the left, if not up to its end.
  float xmin = std::numeric_limits<float>::lowest();

  float x() const { return x_; }  // 0: its left edge is at the screen's; else below 0
  void LookAt(const Object& marker);

  void Draw(engine::Painter& painter) override;
  void Update() override { MoveTo(x_); }  // the screen may have another width by now
  bool Touchable() const override { return true; }
  bool CatchesDrags() const override { return true; }
  void Press(const Touch& touch) override { fingers_.insert(touch.finger); }
  void Release(const Touch& touch) override { fingers_.erase(touch.finger); }
  void Drag(const Touch& touch) override;
  bool Wheel(Vec steps) override;
  BOOST_DESCRIBE_CLASS(StageMap, (), (), (), ())

 private:
  void MoveTo(float x);

  float x_ = 0;
  std::set<int> fingers_;
};

// Until a map's landscape is drawn: else its markers would stand on the city at first.
void FillBareGround(engine::Painter& painter, const Object& map);
