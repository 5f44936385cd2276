#include "city/view/drawer.h"

#include <algorithm>

// Whether `in` has a `wanted` descendant that would be visible if `in` itself were.
template <class Wanted>
static bool Holds(const Object& in, const Wanted& wanted) {
  return std::ranges::any_of(in.children(), [&](const auto& child) {
    return child->shown() && (wanted(*child) || Holds(*child, wanted));
  });
}

static bool IsEntry(const Object& object) { return object.Get<Button>() && !object.Get<Beside>(); }

static void CloseAfterTap(Object& in, Drawer& drawer) {
  if (&in == &drawer.tile()) return;
  if (auto* button = in.Get<Button>()) {
    button->on_click = [before = std::move(button->on_click), closing = Ref<Drawer>(drawer)] {
      if (before) before();
      if (closing) closing->DismissPanel();
    };
  }
  for (const auto& child : in.children()) CloseAfterTap(*child, drawer);
}

void Drawer::Created() {
  CloseAfterTap(*object().parent(), *this);  // after taps on its own tiles or the rest of the dock
  object().Show(Holds(*drawer, IsEntry));
}

void Drawer::LateUpdate() {
  if (view_ != SceneManager::now_scene) DismissPanel();  // the drawer would cover the new view
  view_ = SceneManager::now_scene;
  drawer_badge->Show(Holds(*drawer, [](const Object& object) { return object.tag == "badge"; }));
}
