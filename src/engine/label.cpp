#include "engine/label.h"

namespace engine {

void Label::SetText(std::string text) {
  const Vec before = Natural();
  if (Take(text_, std::move(text)) && Natural() != before) NeedsLayout();
}

void Label::SetLook(const TextLook& new_look) {
  if (Take(look, new_look)) NeedsLayout();
}

void Label::SetColor(Color color) { Take(look.color, color); }

Vec Label::Natural() const {
  const Vec printed = Printed();
  return {printed.x, std::max(printed.y, look.size * 1.2f)};
}

void Label::Draw(Painter& painter) {
  if (text_.empty()) return;
  const Vec size = object().size();
  const float side = look.align == Align::kLeft ? -.5f : look.align == Align::kRight ? .5f : 0;
  TextLook wrapped = look;
  if (wrapped.wrap > 0) wrapped.wrap = size.x;
  // One line stands in the middle, several fill the box from its top.
  const float line = look.size * 1.2f, height = TextSize(text_, wrapped).y;
  painter.Text(text_, wrapped, {size.x * side, height > line * 1.5f ? (height - line) / 2 : 0});
}

std::string Unmarked(std::string_view text) {
  std::string out;
  for (char c : text) {
    out += c;
    if (c == '[') out += "\u2060";  // seen by nobody, and no colour mark holds it
  }
  return out;
}

}  // namespace engine
