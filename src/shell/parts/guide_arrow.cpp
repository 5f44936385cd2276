#include "shell/parts/guide_arrow.h"

#include "engine/platform/clock.h"
#include "shell/parts/countdown.h"

void SelectHeroTipArrow::Start() { Begin(engine::UnixNow() + 2); }

void SelectHeroTipArrow::Begin(int64_t endTimeSec) {
  StartCountdown(
      *this, endTimeSec, [](int32_t) {},
      [this] {
        RoadGuideCol->repeat = engine::Repeat::kOnce;  // the arrow stops at the end of this swing
        if (RoadNoActive) object().Hide();
      });
}

void MyCheckboxControlledObject::Start() {
  const auto* box = object().Get<CheckBox>();
  if (target && box) target->Show(box->on() != inverse);
}

void MyCheckboxControlledObject::OnActivate(bool isActive) {
  const bool shows = isActive != inverse;
  if (target) target->Show(shows);
  if (started() && shows && EventReceiver) EventReceiver->Call(FunctionName);
}
