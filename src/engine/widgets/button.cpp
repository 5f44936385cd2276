#include "engine/widgets/button.h"

#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

namespace engine {

void Button::SetArt(const std::string& art) {
  if (auto* sprite = alive() ? object().Below<Sprite>() : nullptr) sprite->SetArt(art);
}

void Button::SetText(const std::string& text) {
  if (auto* label = alive() ? object().Below<Label>() : nullptr) label->SetText(text);
}

void Button::Press(const Touch&) {
  if (Acts()) object().SetTint({205, 205, 215});
}
void Button::Release(const Touch&) { object().SetTint({}); }

void Button::Tap() {
  if (!enabled_) return;          // it was disabled under the finger
  const auto handler = on_click;  // a copy, which runs even if the method closes the window
  object().CallAbove(click, &object());
  if (handler) handler();
}

}  // namespace engine
