// Covers the areas to the left and right of the screen, so that nothing shows there on its way in.
#pragma once
#include "shell/manager.h"

class KeepOut : public Manager<KeepOut> {
 public:
  void ShowIphone5KeepOut();  // does nothing on narrow screens
  void HideKeepOut();         // given

  Field<Object> left_obj, right_obj;
  BOOST_DESCRIBE_CLASS(KeepOut, (), (HideKeepOut, left_obj, right_obj), (), ())
};
