// The newbie icon of the main screen. It names the present quest, and has an arrow of its own for
// the player who has left the guide's way: a tap on it leads him back.
#pragma once
#include "shell/engine_names.h"

class TaskBtn : public Component {
 public:
  void LateUpdate() override;

  Field<Label> step_label, task_label;
  Field<Object> task_arrow;
  BOOST_DESCRIBE_CLASS(TaskBtn, (), (step_label, task_label, task_arrow), (), ())

 private:
  double last_led_ = 0;  // when he last had something else to follow or to wait for
};
