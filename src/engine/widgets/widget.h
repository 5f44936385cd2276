// What all widgets share.
#pragma once
#include <utility>

#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"

namespace engine {

// The colours that layouts name: cream pale brass dark amber green red cyan off white.
Color NamedColor(std::string_view name);  // or RRGGBB; an unknown one is logged, and gives white
std::optional<Color> FindColor(std::string_view name);

class Widget : public Component {
 protected:
  Box FingerSizedBox() const;  // the widget's box, enlarged if it is too small for a finger

  // Gives a member a new value, and has the widget drawn anew. Returns false, and does nothing, if
  // the member has that value already, or if this widget stands in for an absent one.
  template <class M, class V>
  bool Take(M& member, V&& value) {
    if (!alive() || member == value) return false;
    member = std::forward<V>(value);
    NeedsDrawing();
    return true;
  }
};

}  // namespace engine
