// given: no layout uses these classes.
#pragma once
#include <cstdint>
#include <string>

#include "shell/engine_names.h"

// Points at something for two seconds after it is first shown.
class SelectHeroTipArrow : public Component {
 public:
  bool RoadNoActive = false;  // hides the arrow at the end

  void Start() override;
  void Begin(int64_t endTimeSec);  // points again, until this Unix time

  Field<Tween> RoadGuideCol;  // swings the arrow to and fro
  BOOST_DESCRIBE_CLASS(SelectHeroTipArrow, (), (Begin, RoadGuideCol), (), ())
};

// For a check box with change="OnActivate": shows `target` while the box is on, and tells the
// receiver of it.
class MyCheckboxControlledObject : public Component {
 public:
  Ref<Object> target;
  bool inverse = false;  // shows `target` while the box is off
  Ref<Object> EventReceiver;
  std::string FunctionName;  // the receiver's method, called when `target` is shown

  void Start() override;
  void OnActivate(bool isActive);
  BOOST_DESCRIBE_CLASS(MyCheckboxControlledObject, (), (OnActivate), (), ())
};
