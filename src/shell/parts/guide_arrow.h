// Small things that a layout may carry.
#pragma once
#include <cstdint>
#include <string>

#include "shell/engine_names.h"

// Points at something for two seconds after it is first shown.
class SelectHeroTipArrow : public Component {
 public:
  bool RoadNoActive = false;  // hides at the end

  void Start() override;
  void Begin(int64_t endTimeSec);  // again, until then

  Field<Tween> RoadGuideCol;  // the arrow, which goes to and fro
  BOOST_DESCRIBE_CLASS(SelectHeroTipArrow, (), (Begin, RoadGuideCol), (), ())
};

// On a check box with change="OnActivate": shows something while the box is on, and tells of it.
class MyCheckboxControlledObject : public Component {
 public:
  Ref<Object> target;
  bool inverse = false;  // while it is off
  Ref<Object> EventReceiver;
  std::string FunctionName;  // called each time it turns on

  void Start() override;
  void OnActivate(bool isActive);  // given
  BOOST_DESCRIBE_CLASS(MyCheckboxControlledObject, (), (OnActivate), (), ())
};
