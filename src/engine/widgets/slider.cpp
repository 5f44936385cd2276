#include "engine/widgets/slider.h"

#include "engine/widgets/text_entry.h"

namespace engine {

static constexpr float kRim = 2;  // units of the groove around its filling

void Slider::SetSilently(float value) { Take(value_, value > 0 ? std::min(value, 1.f) : 0.f); }

void Slider::Set(float value) {
  const float before = value_;
  SetSilently(value);
  if (value_ != before) object().CallAbove(change, value_);
}

void Slider::Drag(const Touch& touch) {
  const float width = object().size().x - 2 * kRim;
  if (width <= 0 || touch.finger < 0) return;  // a pinch made by the wheel isn't meant for it
  // Text that is being written must be taken first; later it would undo what the slider sets.
  if (TextTarget* field = EntryTarget()) EndEntry(*field);
  Set((object().OnScreen().Into(touch.at).x + width / 2) / width);
}

void Slider::DrawBar(Painter& painter, float height) const {
  const float width = object().size().x, inner = width - 2 * kRim, fill = inner * value_;
  painter.Picture("bar", {{}, {width, height}});
  if (fill >= 1) painter.Picture("bar_fill", {{(fill - inner) / 2, 0}, {fill, height - 2 * kRim}});
}

void Slider::Draw(Painter& painter) {
  DrawBar(painter, 9);
  const float inner = object().size().x - 2 * kRim;
  painter.Picture("knob", {{inner * (value_ - .5f), 0}, {16, 21}});
}

}  // namespace engine
