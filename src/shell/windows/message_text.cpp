#include "shell/windows/message_text.h"

#include <algorithm>

Vec MessageText::Natural() const {
  constexpr float kHighest = 186;  // cuts through a line, which shows that there is more
  const auto* label = object().Below<Label>();
  return {0, label ? std::min(label->object().Natural().y, kHighest) : 0};
}
