// Where something stands that follows a label's text, in the space of the label's parent. Nothing
// here needs that: in a row or a column it gets there by itself.
#pragma once
#include "shell/engine_names.h"

namespace PelmCmn {

// given
inline float GetLabelOffsetX(const Label& label) {  // of one that is set to the left
  const Object& place = label.object();
  return place.position().x - place.size().x / 2 + label.Printed().x + 1;
}

// given
inline float GetLabelOffsetY(const Label& label) {  // above it
  return label.object().position().y + label.Printed().y / 2 + 1;
}

}  // namespace PelmCmn
