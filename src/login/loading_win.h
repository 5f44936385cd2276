#pragma once

#include "shell/engine_names.h"

// How far the tables have come. A start that has nothing to fetch is over before it shows.
class LoadingWin : public Component {
 public:
  void Start() override;
  void Update() override;

  Field<Tween> tween_position;
  Field<ProgressBar> progress_bar;
  BOOST_DESCRIBE_CLASS(LoadingWin, (), (tween_position, progress_bar), (), ())
};
