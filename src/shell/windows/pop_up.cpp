#include "shell/windows/pop_up.h"

namespace {

constexpr float kSeconds = .16f;
constexpr engine::Vec kFromBelow{0, -12}, kSmaller{.94f, .94f};

constexpr engine::Vec kEverything{4000, 4000};  // enough even while the pop-up is still small

}  // namespace

void PopUp::Appear() {
  Object& all = object();
  if (!std::exchange(came_, true)) {
    all.SetAlpha(0);
    all.SetScale(kSmaller);
    all.SetPosition(kFromBelow);
  }
  engine::BeginFade(all, 1, kSeconds);
  engine::BeginScale(all, {1, 1}, kSeconds);
  engine::BeginMove(all, {}, kSeconds);
}

void PopUp::DismissPanel() {
  if (std::exchange(leaves_, true)) return;
  Object& all = object();
  all.Rename("");
  all.untouched = true;
  engine::BeginScale(all, kSmaller, kSeconds);
  engine::BeginFade(all, 0, kSeconds, engine::Ease::kLinear,
                    [](Tween& fade) { fade.object().Destroy(); });
}

void Shade::Draw(engine::Painter& painter) { painter.Fill(TouchArea(), {8, 15, 30, 140}); }

Box Shade::TouchArea() const { return {{}, kEverything}; }
