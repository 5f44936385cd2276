// Masks just outside the left and right edges of the screen, which cover whatever lies beyond.
#pragma once
#include "shell/manager.h"

class KeepOut : public Manager<KeepOut> {
 public:
  void ShowIphone5KeepOut();  // does nothing on narrow screens
  void HideKeepOut();         // given

  Field<Object> left_obj, right_obj;
  BOOST_DESCRIBE_CLASS(KeepOut, (), (HideKeepOut, left_obj, right_obj), (), ())
};
