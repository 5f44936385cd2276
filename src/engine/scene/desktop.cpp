#include "engine/scene/desktop.h"

#include <algorithm>

#include "engine/scene/inside.h"
#include "engine/scene/tween.h"
#include "engine/widgets/button.h"
#include "engine/widgets/scroll.h"
#include "engine/widgets/text_field.h"

namespace engine {
namespace {

bool CoversScreen(const Object& object, const Placement& on_screen) {
  const Vec edge{1, 1};
  return Touches(object, on_screen.Into(edge)) &&
         Touches(object, on_screen.Into(ScreenSize() - edge));
}

// Everything in front, the nearest first, but not what is scrolled away or waits off screen.
std::vector<Object*> Front() {
  std::vector<Object*> front;
  const ShownList& list = ShownObjects();
  const Box screen = Box::Between({}, ScreenSize());
  for (size_t i = list.objects.size(); i-- > 0;) {
    const auto& [object, on_screen, depth, clip, tint, lit] = list.objects[i];
    if (!Touches(*object, {})) continue;
    const bool covers = CoversScreen(*object, on_screen);
    const Box& seen = clip < 0 ? screen : list.clips[static_cast<size_t>(clip)];
    if (covers || (screen.Has(on_screen.at) && seen.Has(on_screen.at))) front.push_back(object);
    if (covers) break;
  }
  return front;
}

Pointer PointerOver(const Object& object) {
  for (auto& part : object.parts())
    if (part->Touchable() && part->HoverPointer() != Pointer::kArrow) return part->HoverPointer();
  return Pointer::kArrow;
}

// ---- the mouse

struct Mouse {
  std::optional<Vec> at;
  bool moved = false;
  Pointer shape = Pointer::kArrow;
  Ref<Object> lit;
} mouse;

void Hover(Object* under) {
  if (under && CoversScreen(*under, under->OnScreen())) under = nullptr;
  mouse.shape = under ? PointerOver(*under) : Pointer::kArrow;
  if (mouse.shape == Pointer::kArrow) under = nullptr;
  // A bare touch area, such as a building's, lights up the thing that it lies on.
  const bool bare = under && under->children().empty() && under->parts().size() == 1 &&
                    under->Get<Button>() && !under->parent()->parts().empty() &&
                    under->parent()->Bounds(Canvas()).size.x < ScreenSize().x / 2;
  if (bare) under = under->parent();
  if (under == mouse.lit.get()) return;
  mouse.lit = under;
  NeedsDrawing();
}

// ---- the keys

bool SlidesIn(const Object* object) {
  for (; object; object = object->parent())
    if (const auto* tween = object->Get<Tween>();
        tween && tween->running() && tween->kind() == Tween::Kind::kPosition)
      return true;
  return false;
}

// The field that has the keyboard, or had it last. A form's first eager field is given it unasked,
// once, when the form has come up: while it slides in, another one may be the first in view. An
// eager field gets it back when a notice that covered it closes.
Ref<TextField> offered;
bool offer_covered = false;

void OfferFirstField() {
  if (offered && !offered->object().Visible()) offered = {};
  const bool was_covered = std::exchange(offer_covered, offered && !InFront(offered->object()));
  if (was_covered && !offer_covered && offered && offered->eager) return offered->Offer();
  TextField* first = nullptr;
  for (Object* object : Front())
    if (auto* field = object->Get<TextField>()) {
      if (field->writing()) offered = field;
      if (field == offered.get()) return;
      if (field->eager && !SlidesIn(object)) first = field;
    }
  if (!first) return;
  offered = first;
  first->Offer();
}

std::vector<Button*> ButtonsOf(const std::vector<Object*>& objects) {
  std::vector<Button*> buttons;
  for (Object* object : objects)
    if (auto* button = object->Get<Button>(); button && button->enabled() && button->started())
      buttons.push_back(button);
  return buttons;
}

bool OnlyCloses(const Button* button) {
  return button->escapes || (button->click == "DismissPanel" && !button->on_click);
}

bool Inside(const Button* button, const Object* outer) {
  const Object* at = &button->object();
  while (at && at != outer) at = at->parent();
  return at;
}

void TapByKey(Button& button) {
  LeaveFieldFor(&button.object());
  if (button.alive()) RunGuarded(button.object(), [&] { button.Tap(); });
}

}  // namespace

void SetMousePosition(std::optional<Vec> at) {
  mouse.at = at;
  mouse.moved = true;
}

Pointer PointerShape() { return mouse.shape; }
const Object* HighlightedObject() { return mouse.lit.get(); }

void Unlight() {
  if (mouse.shape == Pointer::kHand) Hover(nullptr);
}

bool InFront(const Object& object) { return std::ranges::count(Front(), &object) > 0; }

void LeaveFieldFor(const Object* touched) {
  FinishComposing();
  TextTarget* const target = EntryTarget();
  if (!target || target->Place() == touched) return;
  const auto* const button = touched ? touched->Get<Button>() : nullptr;
  auto* const field = dynamic_cast<TextField*>(target);
  if (!button || !field || !OnlyCloses(button)) return EndEntry(*target);
  const std::string end = std::exchange(field->end, "");
  EndEntry(*field);
  field->end = end;
}

void PressEscape() {
  const auto buttons = ButtonsOf(Front());
  auto way_out = std::ranges::find_if(buttons, &Button::escapes);
  if (way_out != buttons.end()) {
    // The way back from a page of a window takes precedence over the window's close button,
    // although that lies in front.
    const Object* const window = (*way_out)->object().parent();
    const auto back = std::find_if(way_out + 1, buttons.end(), [&](const Button* button) {
      return button->escapes && Inside(button, window);
    });
    if (back != buttons.end()) way_out = back;
  }
  if (way_out == buttons.end()) way_out = std::ranges::find_if(buttons, OnlyCloses);
  if (way_out != buttons.end()) return TapByKey(**way_out);
  if (buttons.size() == 1 && buttons[0]->click == "DismissPanel") TapByKey(*buttons[0]);
}

void PressEnter() {
  const auto front = Front();
  const auto buttons = ButtonsOf(front);
  const bool asks = std::ranges::any_of(front, [](const Object* object) {
    return !object->Get<Button>() && !object->Get<ScrollBar>() &&
           PointerOver(*object) != Pointer::kArrow;
  });
  if (asks || buttons.empty()) return;
  // The line that announces a reward may lie over a notice, whose own button closes both.
  const auto leaves = [](const Button* b) { return b->escapes || b->click == "DismissPanel"; };
  if (buttons.size() == 1 || std::ranges::all_of(buttons, leaves)) TapByKey(*buttons.back());
}

void TurnPage(Page page) {
  std::vector<Object*> near;
  for (Object* o = mouse.at ? TouchedAt(*mouse.at) : nullptr; o; o = o->parent()) near.push_back(o);
  std::ranges::copy(Front(), std::back_inserter(near));
  constexpr float kAll = 1e6f;
  const float pages = page == Page::kUp      ? -1
                      : page == Page::kDown  ? 1
                      : page == Page::kFirst ? -kAll
                                             : kAll;
  for (Object* object : near)
    if (auto* scroll = object->Get<Scroll>(); scroll && scroll->TurnPages(pages)) return;
}

// Only looks at what has already been drawn, and only once unless it changes: a still screen costs
// nothing.
void StepDesktop() {
  static uint64_t seen = 0;
  const auto picture = ShownVersion();
  if (!picture) return;
  const bool other = std::exchange(seen, *picture) != *picture;
  if (Touches().empty() && (std::exchange(mouse.moved, false) || other))
    Hover(mouse.at ? TouchedAt(*mouse.at) : nullptr);
  if (other && FindFirst<TextField>()) OfferFirstField();
}

void ForgetDesktop() {
  mouse = {};
  offered = {};
  offer_covered = false;
}

}  // namespace engine
