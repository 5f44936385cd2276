// A player who knows nothing of the game, presses the brass button of the guide's own windows, taps
// where an arrow points, and otherwise waits.
#pragma once
#include <optional>

#include "engine/draw/painter.h"
#include "shell/engine_names.h"
#include "support/hands.h"

namespace newcomer {

inline bool LiesIn(const Object* object, const Object& outer) {
  while (object && object != &outer) object = object->parent();
  return object != nullptr;
}

inline bool IsOnScreen(Vec at) {
  const Vec screen = engine::ScreenSize();
  return Box{screen / 2, screen}.Has(at);
}

inline const Object* WindowOf(const Object* object) {
  while (object && object->parent() != &engine::Canvas()) object = object->parent();
  return object;
}

// Just beyond the tip of the arrow, unless a window lies over it.
inline std::optional<Vec> PointedAtBy(const Object* arrow, Vec way) {
  if (!arrow || !arrow->Visible()) return {};
  const Vec at = hands::Middle(*arrow) + way * 5;
  const Object* const window = IsOnScreen(at) ? WindowOf(engine::TouchedAt(at)) : nullptr;
  if (!window || window->depth() < std::min(arrow->depth(), -1.f)) return {};
  return at;
}

inline std::optional<Vec> NextTap() {
  for (const char* name : {"operate_btn", "claim_btn", "start_btn"}) {
    for (const char* path : {"NewbieGuideWin", "NewbieQuestWin"}) {
      Object* const window = engine::Find(path);
      const Object* const button = window ? window->FindChild(name) : nullptr;
      if (button && LiesIn(engine::TouchedAt(hands::Middle(*button)), *button))
        return hands::Middle(*button);
    }
  }
  const auto in = [](const char* view, const char* arrow) {
    return engine::Root().FindChild(view)->FindChild(arrow);
  };
  const bool on_farm = IsOnScreen(hands::Middle(hands::The("farm_scene")));
  for (const auto& [arrow, way] :
       {std::pair{in("CityMap", "ui_prompt_arrow"), Vec{0, -1}},
        {in("CityMap", "ui_prompt_up_arrow"), {0, 1}},
        {in(on_farm ? "FarmMap" : "CityMap", "city_prompt_arrow"), {0, -1}},
        {in("NiebieQuest", "task_arrow"), {-1, 0}}}) {
    if (const auto at = PointedAtBy(arrow, way)) return at;
  }
  return {};
}

// Lets time pass until the next tap has been the same twice in a row. Returns none if the newcomer
// gives up.
inline std::optional<Vec> AwaitNextTap(const std::function<void()>& quarter_second) {
  std::optional<Vec> before;
  for (int idle = 0; idle < 4 * 14;) {
    quarter_second();
    const std::optional<Vec> now = NextTap();
    if (now && now == before) return now;
    before = now;
    if (!engine::Find("skip_btn")) ++idle;  // time in a battle doesn't count as idle
  }
  return {};
}

}  // namespace newcomer
