#pragma once

#include "shell/engine_names.h"

// Shows how much of the new tables has been downloaded. Without new ones, the start is over before
// this comes into sight.
class LoadingWin : public Component {
 public:
  void Start() override;
  void Update() override;

  Field<Tween> tween_position;
  Field<ProgressBar> progress_bar;
  BOOST_DESCRIBE_CLASS(LoadingWin, (), (tween_position, progress_bar), (), ())
};
