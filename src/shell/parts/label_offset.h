// Where to put something that follows a label's text, in the space of the label's parent. The
// game's own layouts don't need this: they use rows and columns.
#pragma once
#include "shell/engine_names.h"

namespace PelmCmn {

// given
inline float GetLabelOffsetX(const Label& label) {  // the x to the right of a left-aligned text
  const Object& place = label.object();
  return place.position().x - place.size().x / 2 + label.PrintedSize().x + 1;
}

// given
inline float GetLabelOffsetY(const Label& label) {  // the y above the text
  return label.object().position().y + label.PrintedSize().y / 2 + 1;
}

}  // namespace PelmCmn
