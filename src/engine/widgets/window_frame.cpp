#include "engine/widgets/window_frame.h"

namespace engine {

static constexpr float kShadow = 6;  // units of the frame's picture that are outside its edge
static constexpr float kCloseButtonRoom = 32;  // units at each end of the title
static constexpr float kOrnamentRoom = 84;     // units on each side of the title, with the margins
static constexpr Vec kEverything{4000, 4000};

Box WindowFrame::TouchArea() const { return {{}, dims ? kEverything : object().size()}; }

void WindowFrame::Draw(Painter& painter) {
  if (dims) painter.Fill({{}, kEverything}, {8, 15, 30, 140});
  const Vec size = object().size();
  const float top = size.y / 2;
  painter.Picture("frame", {{}, {size.x + 2 * kShadow, size.y + 2 * kShadow}});
  painter.Picture("glow_cool",
                  {{0, top + size.y * .25f - 30 - size.y * .45f}, {size.x - 16, size.y * .9f}},
                  {255, 255, 255, 110});
  if (title_.empty()) return;
  const float room = size.x - 2 * kCloseButtonRoom;
  const TextLook look = FitInto(title_, {.size = 12, .align = Align::kMiddle, .shade = 200}, room);
  painter.Picture("title", {{0, top - 16.5f}, {size.x - 8, 25}});
  const float middle = top - 15, half = TextSize(title_, look).x / 2;
  painter.Text(title_, look, {0, middle});
  if (half + kOrnamentRoom > size.x / 2) return;
  painter.Picture("wing", {{-half - 40, middle}, {64, 10}});
  painter.Picture("wing_r", {{half + 40, middle}, {64, 10}});
}

}  // namespace engine
