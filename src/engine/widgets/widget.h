// What all widgets share.
#pragma once
#include <utility>

#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"

namespace engine {

// The colours that layouts name: cream pale brass dark amber green red cyan off white.
Color NamedColor(std::string_view name);  // also RRGGBB; unknown: white, reported
std::optional<Color> FindColor(std::string_view name);

class Widget : public Component {
 protected:
  Box FingerWide() const;  // its box; a small one is touched around its edges too

  // Takes a new value; false if it is none, or if this widget stands for an absent one.
  template <class M, class V>
  bool Take(M& member, V&& value) {
    if (!alive() || member == value) return false;
    member = std::forward<V>(value);
    NeedsDrawing();
    return true;
  }
};

}  // namespace engine
