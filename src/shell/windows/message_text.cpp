#include "shell/windows/message_text.h"

#include <algorithm>

Vec MessageText::Natural() const {
  constexpr float kHighest = 186;  // the last line is cut, which shows that there are more
  const auto* label = object().Below<Label>();
  return {0, label ? std::min(label->object().Natural().y, kHighest) : 0};
}
