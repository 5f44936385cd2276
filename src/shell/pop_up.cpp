#include "shell/pop_up.h"

static constexpr float kFade = .12f;

void PopUp::Appear() {
  if (!std::exchange(came_, true)) object().SetAlpha(0);
  engine::BeginFade(object(), 1, kFade);
  popwin_position->PlayForward();
  popwin_scale->PlayForward();
}

void PopUp::DismissPanel() {
  if (std::exchange(leaves_, true)) return;
  object().Rename("");
  object().untouched = true;
  popwin_position->PlayBackward();
  popwin_scale->PlayBackward();
  engine::BeginFade(object(), 0, kFade, engine::Ease::kLinear,
                    [](Tween& fade) { fade.object().Destroy(); });
}

void Shade::Draw(engine::Painter& painter) {
  painter.Fill({{}, object().size()}, {8, 15, 30, 140});
}
