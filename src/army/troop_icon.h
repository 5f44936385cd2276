// The small picture of one kind of troops, with a star for each step that it has reached.
#pragma once
#include "shell/engine_names.h"

class TroopIcon : public Component {
 public:
  void Show(uint32_t type, uint32_t level);

  Field<Sprite> picture;
  Field<List> stars;
  BOOST_DESCRIBE_CLASS(TroopIcon, (), (picture, stars), (), ())
};
