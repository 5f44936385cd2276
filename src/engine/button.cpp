#include "engine/button.h"

#include "engine/label.h"
#include "engine/sprite.h"

namespace engine {

void Button::SetArt(const std::string& art) {
  if (auto* sprite = alive() ? object().Below<Sprite>() : nullptr) sprite->SetArt(art);
}

void Button::SetText(const std::string& text) {
  if (auto* label = alive() ? object().Below<Label>() : nullptr) label->SetText(text);
}

Box Button::TouchArea() const {
  constexpr float kFinger = 24;  // smaller buttons are touched around their edges too
  const Vec size = object().size();
  return {{}, {std::max(size.x, kFinger), std::max(size.y, kFinger)}};
}

void Button::Press(const Touch&) { object().SetTint({205, 205, 215}); }
void Button::Release(const Touch&) { object().SetTint({}); }

void Button::Tap() {
  const Ref<Button> self = this;
  object().CallAbove(click, &object());
  if (!self || !on_click) return;
  auto handler = on_click;
  handler();
}

}  // namespace engine
