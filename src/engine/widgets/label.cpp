#include "engine/widgets/label.h"

namespace engine {

void Label::SetText(std::string text) {
  const Vec before = NaturalSize();
  if (Take(text_, std::move(text)) && NaturalSize() != before) object().Changed();
}

void Label::SetLook(const TextLook& new_look) {
  if (Take(look, new_look)) object().Changed();
}

void Label::SetColor(Color color) { Take(look.color, color); }

// Lines break at the label's own width, which only the layout knows.
TextLook Label::Wrapped() const {
  TextLook wrapped = look;
  if (look.wrap <= 0) return wrapped;
  wrapped.wrap = object().size().x;
  const float height = TextSize(text_, wrapped).y;
  if (look.align != Align::kMiddle || height < look.size * 2) return wrapped;
  // Centred lines are made about equally long, so that no last word stands alone.
  float too_narrow = wrapped.wrap / 2;
  for (int halving = 0; halving < 5; halving++) {
    TextLook narrower = wrapped;
    narrower.wrap = (too_narrow + wrapped.wrap) / 2;
    if (TextSize(text_, narrower).y > height)
      too_narrow = narrower.wrap;
    else
      wrapped = narrower;
  }
  return wrapped;
}

Vec Label::PrintedSize() const { return TextSize(text_, Wrapped()); }

TextLook Label::Fitted() const {
  return look.wrap > 0 ? Wrapped() : FitInto(text_, look, object().size().x - 2 * margin);
}

Vec Label::NaturalSize() const {
  const Vec printed = TextSize(text_, Wrapped());
  return {printed.x + 2 * margin, std::max(printed.y, look.size * kLineHeight)};
}

void Label::Draw(Painter& painter) {
  if (text_.empty()) return;
  const Vec size = object().size();
  const float side = look.align == Align::kLeft ? -.5f : look.align == Align::kRight ? .5f : 0;
  const TextLook wrapped = Fitted();
  // The text is centred vertically, but never starts above the label's top.
  const float line = look.size * kLineHeight, height = TextSize(text_, wrapped).y;
  const float first = height > line * 1.5f ? (std::min(height, size.y) - line) / 2 : 0;
  painter.Text(text_, wrapped, {(size.x - 2 * margin) * side, first - drop});
}

std::string EscapeMarkup(std::string_view text) {
  std::string out;
  for (char c : text) {
    out += c;
    if (c == '[') out += "\u2060";  // an invisible character, which no colour mark contains
  }
  return out;
}

}  // namespace engine
