// The newbie icon on the main screen. It names the current quest, and shows an arrow of its own
// when the player has strayed from the guide's path: a tap on the icon leads back.
#pragma once
#include "shell/engine_names.h"

class TaskBtn : public Component {
 public:
  void LateUpdate() override;

  Field<Label> step_label, task_label;
  Field<Object> task_arrow;
  BOOST_DESCRIBE_CLASS(TaskBtn, (), (step_label, task_label, task_arrow), (), ())

 private:
  double last_led_ = 0;  // when the player last had anything else to follow or to wait for
};
