#pragma once

#include "shell/windows/window.h"

// The terms of use.
class TermWin : public Window {
 public:
  static constexpr const char* kPath = "Setting/TermWin";
  void Created() override;

  Field<Label> content_label;
  BOOST_DESCRIBE_CLASS(TermWin, (Window), (content_label), (), ())
};
