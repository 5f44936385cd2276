// Fingers and the wheel: what is under them, and what comes of a touch.
#include <algorithm>

#include "engine/draw/ahead.h"
#include "engine/draw/painter.h"
#include "engine/scene/desktop.h"
#include "engine/scene/inside.h"
#include "engine/scene/world.h"
#include "engine/widgets/text_entry.h"

namespace engine {
namespace {

constexpr double kDoubleTap = .35;  // seconds; slower taps are separate wishes

// A touch that moves farther may be a drag. Hands shake by as many pixels in a small window.
float TapReach() {
  constexpr float kUnits = 5;
  constexpr int kPixels = 10;
  return std::max(kUnits, ScreenPoint(kPixels, 0).x - ScreenPoint(0, 0).x);
}

struct Event {
  enum Kind { kDown, kMove, kUp, kCancel, kWheel } kind;
  int finger;
  Vec at, steps;
};
std::vector<Event> events;

struct Finger {
  Touch touch;
  Vec from, told_at;  // where it went down, and where it was when the components last heard of it
  // The touched object, and the surface on which it lies, if that is another object.
  Ref<Object> touched, surface;
  enum Taps { kAll, kQuick, kNothing } taps;  // which components it may tap: see Component::Quick
  bool dragged = false;
};
std::vector<Finger> fingers;
std::vector<Touch> touches;

struct Clicks {
  double last = -1, begun = 0;  // when the last press was, and the first in its run of hasty ones
  double before = -1;           // when another thing was pressed, which may have put this one there
  Vec at{};
  std::string on;
} clicks;

auto FindFinger(int finger) {
  return std::ranges::find_if(fingers, [=](auto& f) { return f.touch.finger == finger; });
}

// Skips components that haven't started yet, or have been destroyed meanwhile.
template <class Do>
void TellHiddenToo(const Ref<Object>& target, Do tell) {
  if (!target) return;
  const Object& object = *target;
  for (size_t i = 0; i < object.parts().size(); i++) {
    Component& part = *object.parts()[i];
    if (part.alive() && part.started()) RunGuarded(object, [&] { tell(part); });
  }
}

template <class Do>
void Tell(const Ref<Object>& target, Do tell) {
  if (target && target->Visible()) TellHiddenToo(target, tell);
}

Object* SurfaceUnder(Object* touched) {
  for (auto* o = touched; o; o = o->parent())
    if (std::ranges::any_of(o->parts(), [](auto& part) { return part->CatchesDrags(); })) return o;
  return nullptr;
}

// Whether something else lies over the pressed object now.
bool Covered(const Object& pressed, Vec at) {
  const Object* nearest = TouchedAt(at);
  if (!nearest) return false;
  for (auto* o = &pressed; o; o = o->parent())
    if (o == nearest) return false;
  return true;
}

// Presses are compared by name: rows are made anew all the time, and to the player one close button
// is like another.
std::string NameOf(const Object* object) {
  while (object && object->name().empty()) object = object->parent();
  return object ? object->name() : "";
}

// Keeps track of hasty clicks in the same place, and decides what this press may tap.
Finger::Taps Count(Touch& touch) {
  constexpr double kNoticeSeconds = .5;  // until then nobody has seen that "Use" has become "Buy"
  constexpr double kNervousSeconds = 1;  // whoever clicks on for longer means every click
  const Object* touched = TouchedAt(touch.at);
  // Between two clicks a mouse stays in its place, but a finger only stays on the same thing.
  if ((touch.at - clicks.at).Length() > TapReach() && TouchedAt(clicks.at) != touched) clicks = {};
  const std::string on = NameOf(touched);
  touch.again = Now() < clicks.last + kDoubleTap;
  if (!touch.again || on != clicks.on) clicks.begun = Now();
  if (on != clicks.on) clicks.before = clicks.last;
  clicks = {Now(), clicks.begun, clicks.before, touch.at, on};
  const double there = Now() - clicks.before;
  if (touch.again && there < kDoubleTap) return Finger::kNothing;
  const bool nervous = touch.again && Now() < clicks.begun + kNervousSeconds;
  return there < kNoticeSeconds || nervous ? Finger::kQuick : Finger::kAll;
}

void TakeHold(Finger& finger) {
  Object* touched = TouchedAt(finger.from);
  Object* surface = SurfaceUnder(touched);
  finger.touched = touched;
  if (surface != touched) finger.surface = surface;
  const Finger held = finger;
  const auto press = [&](Component& part) { part.Press(held.touch); };
  Tell(held.touched, press);
  Tell(held.surface, press);
}

void Down(int id, Vec at) {
  if (FindFinger(id) != fingers.end()) return;
  Touch touch{id, at, {}};
  const auto taps = Count(touch);
  fingers.push_back({touch, at, at, {}, {}, taps});
  if (taps != Finger::kNothing) TakeHold(fingers.back());
}

// Hands shake, and some click before the mouse rests. That still taps what lies on nothing that a
// drag would move, as long as the finger stays on it.
bool StaysOn(const Finger& finger, Vec at) {
  Object* touched = finger.touched.get();
  if (!touched || SurfaceUnder(touched) || TouchedAt(at) != touched) return false;
  return std::ranges::any_of(touched->parts(),
                             [](auto& part) { return part->HoverPointer() == Pointer::kHand; });
}

void Move(int id, Vec at) {
  const auto finger = FindFinger(id);
  if (finger == fingers.end() || at == finger->touch.at) return;
  finger->touch.moved += at - finger->touch.at;
  finger->touch.at = at;
  if (!finger->dragged) {
    if ((at - finger->from).Length() <= TapReach() || StaysOn(*finger, at)) return;
    finger->dragged = true;
    if (!HasActiveTouch()) Unlight();
    if (finger->taps == Finger::kNothing) TakeHold(*finger);  // a drag is always meant
  }
  clicks = {};  // a drag is no click, and the next press begins anew
  // Fingers on the same surface pinch it, even if one of them rests.
  if (const Object* surface = SurfaceUnder(finger->touched.get()))
    for (Finger& other : fingers)
      if (SurfaceUnder(other.touched.get()) == surface) other.dragged = true;
  const Touch touch{id, at, at - std::exchange(finger->told_at, at)};
  const auto drag = [&](Component& part) { part.Drag(touch); };
  Tell(finger->touched, drag);
  Tell(finger->surface, drag);
}

void Release(const Finger& finger) {
  Touch touch = finger.touch;
  touch.moved = touch.at - finger.told_at;
  const auto release = [&](Component& part) { part.Release(touch); };
  TellHiddenToo(finger.touched, release);  // even if hidden, or it would stay pressed
  TellHiddenToo(finger.surface, release);
}

void Up(int id, Vec at) {
  Move(id, at);
  const auto found = FindFinger(id);
  if (found == fingers.end()) return;
  const Finger finger = *found;
  fingers.erase(found);
  Release(finger);
  if (finger.dragged || finger.taps == Finger::kNothing) return;
  const auto covered = [&] { return finger.touched && Covered(*finger.touched, at); };
  if (covered()) return;
  LeaveFieldFor(finger.touched.get());
  if (covered()) return;    // a notice came up about what the field held
  HoldPicture(kUnnoticed);  // a page that opens is first seen with its icons
  Tell(finger.touched, [&](Component& part) {
    if (finger.taps == Finger::kAll || part.Quick()) part.Tap();
  });
}

// On a surface that doesn't scroll, the wheel acts as two fingers that move apart or together, one
// step per frame. They only press the surface, never a button.
struct Pinch {
  Ref<Object> surface;
  Vec at;
  float steps = 0;  // wheel steps that are still to be acted on
  float apart = 0;  // units between the fingers; 0: there are none
  float moved = 0;

  void Step() {
    constexpr float kClose = 60, kWide = 240, kStep = 30;
    const float way = steps > 0 ? kStep : -kStep, next = apart + way;
    moved = 0;
    if (apart == 0) {
      if (std::abs(steps) < 1) return;
      apart = steps > 0 ? kClose : kWide;
      for (const Touch& t : Fingers()) Tell(surface, [&](Component& part) { part.Press(t); });
    } else if (std::abs(steps) >= 1 && next >= kClose && next <= kWide) {
      moved = way;
      apart = next;
      steps -= way / kStep;
    } else {
      const auto fingers_up = Fingers();
      apart = 0;
      for (const Touch& t : fingers_up)
        TellHiddenToo(surface, [&](Component& part) { part.Release(t); });
    }
  }
  std::vector<Touch> Fingers() const {
    if (apart == 0) return {};
    return {{-1, at - Vec{apart / 2, 0}, {moved / -2, 0}},
            {-2, at + Vec{apart / 2, 0}, {moved / 2, 0}}};
  }
};
Pinch pinch;

void Wheel(Vec at, Vec steps) {
  Object* touched = TouchedAt(at);
  for (Ref<Object> o = touched; o; o = o->parent()) {
    bool used = false;
    Tell(o, [&](Component& part) { used = used || part.Wheel(steps); });
    if (used || !o) return;
  }
  Object* surface = SurfaceUnder(touched);
  if (!surface || !fingers.empty()) return;
  if (pinch.apart == 0) {
    pinch.surface = surface;
    pinch.at = at;
  }
  pinch.steps += steps.y;
}

}  // namespace

bool Touches(const Object& object, Vec inner) {
  const bool there = std::ranges::any_of(object.parts(), [&](auto& part) {
    return part->Touchable() && part->TouchArea().Has(inner);
  });
  if (!there) return false;
  for (auto* o = &object; o; o = o->parent())
    if (o->untouched) return false;
  return true;
}

void TouchDown(int finger, Vec at) { events.push_back({Event::kDown, finger, at, {}}); }
void TouchMove(int finger, Vec at) { events.push_back({Event::kMove, finger, at, {}}); }
void TouchUp(int finger, Vec at) { events.push_back({Event::kUp, finger, at, {}}); }
void CancelTouches() { events.push_back({Event::kCancel, 0, {}, {}}); }

void EndWait() {
  constexpr double kReactionSeconds = .2;  // whoever taps sooner hasn't seen the wait end
  const double waited = Now() - clicks.last - (kDoubleTap - kReactionSeconds);
  if (clicks.last < 0 || waited < 0) return;
  for (double* time : {&clicks.last, &clicks.begun, &clicks.before}) *time += waited;
}

void TurnWheel(Vec at, Vec steps) { events.push_back({Event::kWheel, 0, at, steps}); }

const std::vector<Touch>& Touches() { return touches; }

bool HasActiveTouch() {
  return std::ranges::any_of(fingers, [](const Finger& finger) {
    Object* touched = finger.touched.get();
    return touched && (!finger.dragged || SurfaceUnder(touched) == touched);
  });
}

Object* TouchedAt(Vec at) {
  const ShownList& list = ShownObjects();
  for (size_t i = list.objects.size(); i-- > 0;) {
    const Shown& s = list.objects[i];
    if (s.clip >= 0 && !list.clips[static_cast<size_t>(s.clip)].Has(at)) continue;
    if (Touches(*s.object, s.on_screen.Into(at))) return s.object;
  }
  return nullptr;
}

void HandleTouches() {
  if (PictureIsLate()) EndWait();  // a second click still means the old view
  if (TextTarget* field = EntryTarget(); field && field->Place() && !field->Place()->Visible())
    EndEntry(*field);  // nobody writes into a hidden field
  for (Finger& finger : fingers) finger.touch.moved = {};
  for (const auto& [kind, finger, at, steps] : std::exchange(events, {})) {
    switch (kind) {
      case Event::kDown:
        Down(finger, at);
        break;
      case Event::kMove:
        Move(finger, at);
        break;
      case Event::kUp:
        Up(finger, at);
        break;
      case Event::kCancel:
        for (const Finger& gone : std::exchange(fingers, {})) Release(gone);
        clicks = {};
        break;
      case Event::kWheel:
        Wheel(at, steps);
        break;
    }
  }
  if (!fingers.empty()) pinch.steps = 0;  // a finger takes over from the wheel
  pinch.Step();
  touches.clear();
  for (const Finger& finger : fingers) touches.push_back(finger.touch);
  for (const Touch& touch : pinch.Fingers()) touches.push_back(touch);
}

void ForgetTouches() {
  events.clear();
  fingers.clear();
  touches.clear();
  clicks = {};
  pinch = {};
}

}  // namespace engine
