#include "engine/platform/input.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

#include "engine/draw/painter.h"
#include "engine/platform/platform.h"
#include "engine/platform/sound.h"
#include "engine/scene/desktop.h"
#include "engine/scene/inside.h"
#include "engine/scene/world.h"
#include "engine/widgets/text_field.h"

namespace engine {

namespace {

// False in the margins of a window of another shape: things that wait out of sight may lie there.
bool InPicture(Vec at) { return Box::Between({}, ScreenSize()).Has(at); }

// ---- the keyboard

TextTarget* target = nullptr;
bool commanded = false;  // whether the last event was a key pressed with Control
std::string written;     // what FinishComposing() wrote; the input method may still send it

const Object& PlaceOf(const TextTarget& field) { return field.Place() ? *field.Place() : Root(); }

// Returns the object's ancestor that lies directly on the canvas.
const Object* WindowOf(const Object& object) {
  const Object* top = &object;
  while (top->parent() && top->parent() != &Canvas()) top = top->parent();
  return top;
}

// Moves on to the next field in the window that the player could tap, or back to the previous one.
void FocusNextField(bool backwards) {
  std::vector<TextField*> fields;
  for (const Shown& shown : ShownObjects().objects)
    if (auto* field = shown.object->Get<TextField>())
      if (WindowOf(*shown.object) == WindowOf(PlaceOf(*target)) && InPicture(shown.on_screen.at) &&
          TouchedAt(shown.on_screen.at) == shown.object)
        fields.push_back(field);
  if (backwards) std::ranges::reverse(fields);
  auto next = std::find(fields.begin(), fields.end(), target);
  if (next == fields.end()) return;
  TextField& field = ++next == fields.end() ? *fields.front() : **next;
  field.Write();
  field.Press(TextTarget::Key::kSelectAll, false);
}

// SDL reports a frame's keys, each with the text that it writes, before what the input method wrote
// meanwhile: a space comes before the Korean syllable that it ends. Returns whether the event is
// such a key or its text, which have to wait for the syllable.
bool EndsComposing(const SDL_Event& event, bool after_key) {
  const std::string composed = target ? target->Composed() : "";
  if (composed.empty()) return false;
  if (event.type == SDL_KEYDOWN) return true;
  // Enter writes nothing, so the text after a key may also be the input method's.
  const bool ascii = event.type == SDL_TEXTINPUT && !(event.text.text[0] & 0x80);
  return after_key && ascii && event.text.text != composed;
}

void Edit(const SDL_KeyboardEvent& event) {
  const bool with_control = event.keysym.mod & KMOD_CTRL, selecting = event.keysym.mod & KMOD_SHIFT;
  using Key = TextTarget::Key;
  const auto copy = [] {
    const std::string text = target->Selected();
    return !text.empty() && SDL_SetClipboardText(text.c_str()) == 0;
  };
  switch (event.keysym.sym) {
    case SDLK_BACKSPACE:
      if (with_control) target->Press(Key::kWordLeft, true);
      return target->Press(Key::kBackspace, selecting);
    case SDLK_DELETE:
      if (with_control) target->Press(Key::kWordRight, true);
      return target->Press(Key::kDelete, selecting);
    case SDLK_LEFT:
      return target->Press(with_control ? Key::kWordLeft : Key::kLeft, selecting);
    case SDLK_RIGHT:
      return target->Press(with_control ? Key::kWordRight : Key::kRight, selecting);
    case SDLK_UP:
      return target->Press(Key::kUp, selecting);
    case SDLK_DOWN:
      return target->Press(Key::kDown, selecting);
    case SDLK_HOME:
      return target->Press(Key::kHome, selecting);
    case SDLK_END:
      return target->Press(Key::kEnd, selecting);
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return target->Submit();
    case SDLK_TAB:
      if (!(event.keysym.mod & KMOD_ALT)) FocusNextField(selecting);
      return;
    case SDLK_ESCAPE:
      return EndEntry(*target);
    default:
      break;
  }
  if (!with_control) return;
  commanded = true;
  // On a keyboard without Latin letters, keys count by their position.
  const bool latin = event.keysym.sym < 128;
  switch (latin ? event.keysym.sym : 'a' + (event.keysym.scancode - SDL_SCANCODE_A)) {
    case SDLK_a:
      return target->Press(Key::kSelectAll, false);
    case SDLK_c:
      copy();
      return;
    case SDLK_x:
      if (copy()) target->Press(Key::kBackspace, false);
      return;
    case SDLK_v:
      if (char* text = SDL_GetClipboardText()) {
        if (*text) target->Insert(text);
        SDL_free(text);
      }
      return;
    default:
      return;
  }
}

// Handles keys that aren't meant for the field, or can't be because a pop-up has covered it.
// Returns whether the key has been dealt with.
bool Command(const SDL_KeyboardEvent& event) {
  const bool writes = target && (!target->Place() || InFront(*target->Place()));
  const auto turn = [](Page page) { return TurnPage(page), true; };
  switch (event.keysym.sym) {
    case SDLK_ESCAPE: {
      // Escape must not lose a letter that the player is writing, so it only leaves the field.
      const auto* field = writes ? dynamic_cast<TextField*>(target) : nullptr;
      if (!event.repeat && !(field && field->HasDraft())) PressEscape();
      return !writes;
    }
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      if (!writes && !event.repeat) PressEnter();
      return !writes;
    case SDLK_PAGEUP:
      return turn(Page::kUp);
    case SDLK_PAGEDOWN:
      return turn(Page::kDown);
    case SDLK_HOME:
      return !writes && turn(Page::kFirst);
    case SDLK_END:
      return !writes && turn(Page::kLast);
    default:
      return false;
  }
}

// Has the input method show its own window at the field. SDL wants the place in window pixels.
void ShowInputMethodAt(const TextTarget& field) {
  const Object* place = field.Place();
  if (!place) return;
  constexpr int kFar = 1000;
  const Vec corner = ScreenPoint(0, 0), far = ScreenPoint(kFar, kFar);
  const Vec pixels = Vec{kFar, kFar} / (far.x - corner.x);  // window pixels per unit
  const Placement at = place->OnScreen();
  const Vec size = place->size() * at.scale;
  const SDL_Rect area{static_cast<int>((at.at.x - size.x / 2 - corner.x) * pixels.x),
                      static_cast<int>((corner.y - at.at.y - size.y / 2) * pixels.y),
                      static_cast<int>(size.x * pixels.x), static_cast<int>(size.y * pixels.y)};
  SDL_SetTextInputRect(&area);
}

// ---- fingers. 0 is the mouse or the first one on a touch screen.

constexpr int kFingers = 10;
std::array<std::optional<SDL_FingerID>, kFingers> fingers;

void Down(int finger, Vec at) {
  if (InPicture(at)) TouchDown(finger, at);
}

int FingerOf(const SDL_TouchFingerEvent& event) {
  auto found = std::find(fingers.begin(), fingers.end(), event.fingerId);
  if (found == fingers.end() && event.type == SDL_FINGERDOWN)
    found = std::find(fingers.begin(), fingers.end(), std::nullopt);
  if (found == fingers.end()) return -1;
  if (event.type == SDL_FINGERUP)
    found->reset();
  else
    *found = event.fingerId;
  return static_cast<int>(found - fingers.begin());
}

void Finger(const SDL_TouchFingerEvent& event) {
  const int finger = FingerOf(event);
  SDL_Window* window = SDL_GetWindowFromID(event.windowID);
  if (finger < 0 || !window) return;
  int width = 0, height = 0;
  SDL_GetWindowSize(window, &width, &height);
  const Vec at = ScreenPoint(static_cast<int>(event.x * static_cast<float>(width)),
                             static_cast<int>(event.y * static_cast<float>(height)));
  if (event.type == SDL_FINGERDOWN)
    Down(finger, at);
  else if (event.type == SDL_FINGERMOTION)
    TouchMove(finger, at);
  else
    TouchUp(finger, at);
}

// ---- the mouse

void ShowPointer(Pointer shape) {
  static Pointer shown = Pointer::kArrow;
  static SDL_Cursor* made = nullptr;
  if (std::exchange(shown, shape) == shape) return;
  SDL_FreeCursor(std::exchange(made, nullptr));  // this brings the arrow back
  if (shape == Pointer::kArrow) return;
  made = SDL_CreateSystemCursor(shape == Pointer::kHand ? SDL_SYSTEM_CURSOR_HAND
                                                        : SDL_SYSTEM_CURSOR_IBEAM);
  if (made) SDL_SetCursor(made);
}

void MouseMoved(const SDL_MouseMotionEvent& event) {
  if (event.which == SDL_TOUCH_MOUSEID) return;
  const Vec at = ScreenPoint(event.x, event.y);
  SetMousePosition(InPicture(at) ? std::optional(at) : std::nullopt);
  if (event.state & SDL_BUTTON_LMASK) TouchMove(0, at);
}

// ---- the window

double last_event = 0;

// Whether the window is minimised, and whether the player is using another window.
bool put_away = false, left = false;

// `icon`: the window is minimised. `in_another`: the player is using another window.
void SetAway(bool icon, bool in_another) {
  // The desktop may report the same thing twice, and reports "shown" at the start.
  const bool was_left = put_away || left;
  put_away = icon;
  left = in_another;
  if (was_left != (icon || in_another)) Pause(!was_left);
  SuspendSound(icon);
  if (!icon && !in_another) return;
  fingers = {};
  CancelTouches();  // their releases may go to another window
}

void Window(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return ResizeScreen(event.data1, event.data2);
    case SDL_WINDOWEVENT_EXPOSED:
      return NeedsDrawing();
    case SDL_WINDOWEVENT_LEAVE:
      return SetMousePosition(std::nullopt);
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      return SetAway(true, left);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_SHOWN:
      return SetAway(false, left);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      FinishComposing();
      return SetAway(put_away, true);
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return SetAway(put_away, false);
    default:
      return;
  }
}

bool IsKeyboardEvent(const SDL_Event& event) {
  return event.type == SDL_KEYDOWN || event.type == SDL_TEXTINPUT ||
         event.type == SDL_TEXTEDITING || event.type == SDL_TEXTEDITING_EXT;
}

bool IsTouch(const SDL_Event& event) {
  return event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN;
}

void Handle(const SDL_Event& event) {
  // A keyboard without Latin letters also types its own letter, which would replace everything that
  // Ctrl+A has selected.
  if (std::exchange(commanded, false) && event.type == SDL_TEXTINPUT) return;
  const bool mouse = event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP;
  if (mouse && (event.button.button != SDL_BUTTON_LEFT || event.button.which == SDL_TOUCH_MOUSEID))
    return;
  switch (event.type) {
    case SDL_QUIT:
      return Quit();
    case SDL_WINDOWEVENT:
      return Window(event.window);
    case SDL_AUDIODEVICEREMOVED:
      if (event.adevice.which == 0 || event.adevice.iscapture) return;  // not the device in use
      SuspendSound(true);
      return SuspendSound(put_away);
    case SDL_MOUSEBUTTONDOWN:
      return Down(0, ScreenPoint(event.button.x, event.button.y));
    case SDL_MOUSEBUTTONUP:
      return TouchUp(0, ScreenPoint(event.button.x, event.button.y));
    case SDL_MOUSEMOTION:
      return MouseMoved(event.motion);
    case SDL_MOUSEWHEEL:
      return TurnWheel(ScreenPoint(event.wheel.mouseX, event.wheel.mouseY),
                       {event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return Finger(event.tfinger);
    default:
      break;
  }
  const bool long_text = event.type == SDL_TEXTEDITING_EXT;  // its text is ours to free
  const std::unique_ptr<char, void (*)(void*)> composed(long_text ? event.editExt.text : nullptr,
                                                        SDL_free);
  if (event.type == SDL_KEYDOWN && Command(event.key)) return;
  if (!target) return;
  if (event.type == SDL_TEXTINPUT && written == event.text.text) return written.clear();
  RunGuarded(PlaceOf(*target), [&] {
    if (event.type == SDL_KEYDOWN) Edit(event.key);
    if (event.type == SDL_TEXTINPUT) target->Insert(event.text.text);
    if (event.type == SDL_TEXTEDITING) target->Compose(event.edit.text);
    if (composed) target->Compose(composed.get());
  });
  // The player writes on, so the input method has sent `written` by now, or never will.
  if (event.type == SDL_KEYDOWN || (target && !target->Composed().empty())) written.clear();
}

}  // namespace

void LeaveWindow() { SetAway(true, left); }

bool IsMinimized() { return put_away; }

bool IsIdle() {
  constexpr double kSomeSeconds = 3;
  return Now() > last_event + kSomeSeconds;
}

void WaitForInput(int milliseconds) { SDL_WaitEventTimeout(nullptr, milliseconds); }

void ReadInput() {
  ShowPointer(PointerShape());
  SDL_PumpEvents();
  bool touched = false, after_key = false;
  std::vector<SDL_Event> late;  // handled after the frame's other events
  for (SDL_Event event;
       SDL_PeepEvents(&event, 1, SDL_PEEKEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0;) {
    // A touch reaches its field later in the frame; what was typed after it waits until then.
    if (touched && IsKeyboardEvent(event)) break;
    touched = touched || IsTouch(event);
    last_event = Now();
    SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT);
    if (EndsComposing(event, std::exchange(after_key, event.type == SDL_KEYDOWN)))
      late.push_back(event);
    else
      Handle(event);
  }
  for (const SDL_Event& event : late) Handle(event);
}

void BeginEntry(TextTarget& next) {
  if (target == &next) return;
  if (target) EndEntry(*target);
  target = &next;
  ShowInputMethodAt(next);
  SDL_StartTextInput();
}

void EndEntry(TextTarget& old) {
  if (target != &old) return;
  target = nullptr;
  SDL_StopTextInput();
  RunGuarded(PlaceOf(old), [&] { old.EntryEnded(); });
}

void FinishComposing() {
  if (!target || target->Composed().empty()) return;
  written = target->Composed();
  if (SDL_GetKeyboardFocus()) {  // without it, SDL has already told the input method to end
    SDL_StopTextInput();
    SDL_StartTextInput();
  }
  RunGuarded(PlaceOf(*target), [] { target->Insert(written); });
}

TextTarget* EntryTarget() { return target; }

}  // namespace engine
