#include "engine/scene/world.h"

namespace engine {

Placement Camera::View() const { return {at_ / -size_, {1 / size_, 1 / size_}}; }

void Camera::SetAt(Vec at) {
  if (!alive() || at == at_) return;
  at_ = at;
  NeedsDrawing();
}

void Camera::SetSize(float size) {
  if (!alive() || size == size_ || !(size > 0)) return;
  size_ = size;
  NeedsDrawing();
}

Vec Camera::ToScreen(Vec point) const { return object().OnScreen().Of(View().Of(point)); }
Vec Camera::FromScreen(Vec point) const { return View().Into(object().OnScreen().Into(point)); }

}  // namespace engine
