// Covers what lies beside the screen, left and right, so that nothing shows there on its way in.
#pragma once
#include "shell/manager.h"

class KeepOut : public Manager<KeepOut> {
 public:
  void ShowIphone5KeepOut();  // wider screens need it, farther out
  void HideKeepOut();         // given

  Field<Object> left_obj, right_obj;
  BOOST_DESCRIBE_CLASS(KeepOut, (), (HideKeepOut, left_obj, right_obj), (), ())
};
