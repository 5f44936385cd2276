// The words of a pop-up: as high as they are, until they would push its buttons off the screen.
// From there on they scroll. Layouts place it with <scroll class="MessageText">.
#pragma once
#include "shell/engine_names.h"

class MessageText : public Component {
 public:
  Vec Natural() const override;
};
