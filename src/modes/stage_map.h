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
  // How far left the landscape can be dragged; by default, as far as it reaches.
  float xmin = std::numeric_limits<float>::lowest();

  float x() const { return x_; }  // 0: at the left edge; otherwise negative
  void LookAt(const Object& marker);

  void Created() override;
  void Draw(engine::Painter& painter) override;
  void Update() override;
  bool Touchable() const override { return true; }
  bool CatchesDrags() const override { return true; }
  void Press(const Touch& touch) override;
  void Release(const Touch& touch) override { fingers_.erase(touch.finger); }
  void Drag(const Touch& touch) override;
  bool Wheel(Vec steps) override;
  BOOST_DESCRIBE_CLASS(StageMap, (), (), (), ())

 private:
  void MoveTo(float x);

  float x_ = 0;
  float to_go_ = 0;  // units that it still glides to the right after the wheel was turned
  double last_frame_ = 0;
  std::set<int> fingers_;
};

// Fills the map with plain ground until its landscape is drawn. Otherwise the markers would appear
// on top of the city at first.
void FillBareGround(engine::Painter& painter, const Object& map);
