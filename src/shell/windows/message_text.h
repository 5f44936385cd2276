// The text of a pop-up. It is as high as it needs to be, unless that would push the pop-up's
// buttons off the screen: then it scrolls. Layouts place it with <scroll class="MessageText">.
#pragma once
#include "shell/engine_names.h"

class MessageText : public Component {
 public:
  Vec NaturalSize() const override;
};
