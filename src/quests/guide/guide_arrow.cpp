#include "quests/guide/guide_arrow.h"

#include "engine/scene/world.h"

void GuideArrow::Tap() {
  constexpr Vec kBeyondTheTip{0, -5};
  const Ref<Object> target = engine::TouchedAt(object().OnScreen().Of(kBeyondTheTip));
  for (size_t i = 0; target && i < target->parts().size(); i++) target->parts()[i]->Tap();
}
