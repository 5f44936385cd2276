#include "shell/windows/message_text.h"

#include <algorithm>

Vec MessageText::NaturalSize() const {
  constexpr float kMaxHeight = 186;  // cuts through a line, which shows that there is more
  const auto* label = object().Below<Label>();
  return {0, label ? std::min(label->object().NaturalSize().y, kMaxHeight) : 0};
}
