#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/draw/painter.h"
#include "engine/platform/input.h"
#include "engine/scene/world.h"
#include "engine/widgets/button.h"
#include "engine/widgets/text_field.h"

using engine::TextTarget;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

std::vector<std::string> heard;

struct Field : TextTarget {
  void Insert(std::string_view text) override {
    heard.push_back("insert " + std::string(text));
    composed.clear();
  }
  void Compose(std::string_view text) override {
    heard.push_back("compose " + std::string(text));
    composed = text;
  }
  std::string Composed() const override { return composed; }
  void Press(Key key, bool selecting) override {
    heard.push_back("key " + std::to_string(static_cast<int>(key)) + (selecting ? "+" : ""));
  }
  std::string Selected() const override { return selected; }
  void Submit() override { heard.emplace_back("submit"); }
  void EntryEnded() override { heard.emplace_back("end"); }
  std::string selected, composed;
};

struct Pad : engine::Component {
  bool Touchable() const override { return true; }
  engine::Box TouchArea() const override { return {{0, 0}, {1000, 1000}}; }
  void Press(const engine::Touch& touch) override { Note("press", touch); }
  void Drag(const engine::Touch& touch) override { Note("drag", touch); }
  void Release(const engine::Touch& touch) override { Note("release", touch); }
  void Tap() override {
    heard.emplace_back("tap");
    if (field) engine::BeginEntry(*field);
  }
  void Paused(bool paused) override { heard.emplace_back(paused ? "away" : "back"); }
  void Draw(engine::Painter&) override { drawn++; }
  int drawn = 0;
  static void Note(const char* what, const engine::Touch& touch) {
    heard.push_back(what + (" " + std::to_string(touch.finger)));
  }
  Field* field = nullptr;
};

}  // namespace

struct Input : testing::Test {
  Input() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_Init(SDL_INIT_VIDEO);
    window = SDL_CreateWindow("test", 0, 0, 1280, 720, 0);
    engine::OpenScreen({1280, 720, false});
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    pad = &engine::Canvas().Add("pad").Add<Pad>();
    Step();
    heard.clear();
  }
  ~Input() override {
    engine::ClearWorld();
    engine::CloseScreen();
    SDL_DestroyWindow(window);
    SDL_Quit();
  }
  void Step() {
    engine::ReadInput();
    engine::Frame(0.016);
  }
  static void Button(uint32_t type, int button = SDL_BUTTON_LEFT, uint32_t which = 0) {
    SDL_Event event{};
    event.type = type;
    event.button.button = static_cast<uint8_t>(button);
    event.button.which = which;
    event.button.x = 640;
    event.button.y = 360;
    SDL_PushEvent(&event);
  }
  void Finger(uint32_t type, SDL_FingerID id, float x = 0.5f) const {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.windowID = SDL_GetWindowID(window);
    event.tfinger.x = x;
    event.tfinger.y = 0.5f;
    SDL_PushEvent(&event);
  }
  static void Desktop(SDL_WindowEventID what, int width = 0, int height = 0) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    event.window.data1 = width;
    event.window.data2 = height;
    SDL_PushEvent(&event);
  }
  static void Key(SDL_Keycode key, int with = 0) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    event.key.keysym.mod = static_cast<uint16_t>(with);
    SDL_PushEvent(&event);
  }
  // From version 2.32.50 on, SDL 2 is a layer over SDL 3 and crashes when it is sent text.
  static bool CanType() {
    SDL_version version;
    SDL_GetVersion(&version);
    return version.patch < 50;
  }
  static void Type(uint32_t type, const char* text) {
    SDL_Event event{};
    event.type = type;
    SDL_strlcpy(event.text.text, text, sizeof event.text.text);
    if (type == SDL_TEXTEDITING) SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
    SDL_PushEvent(&event);
  }
  SDL_Window* window;
  Pad* pad;
  Field field;
};

TEST_F(Input, LeftButtonIsTheFirstFinger) {
  Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT);
  Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID);  // a finger, reported as a mouse
  Button(SDL_MOUSEBUTTONDOWN);
  Button(SDL_MOUSEBUTTONUP, SDL_BUTTON_RIGHT);
  Button(SDL_MOUSEBUTTONUP);
  Step();
  EXPECT_THAT(heard, ElementsAre("press 0", "release 0", "tap"));
}

TEST_F(Input, OfRapidClicksOnlyTheFirstCounts) {
  int wishes = 0;
  pad->object().Add<engine::Button>().on_click = [&] { wishes++; };
  for (int clicks = 0; clicks < 5; clicks++) {
    Button(SDL_MOUSEBUTTONDOWN);
    Button(SDL_MOUSEBUTTONUP);
    Step();
    for (int i = 0; i < 2; i++) engine::Frame(.13);
  }
  EXPECT_EQ(wishes, 2) << "whoever goes on for a second means it";
}

TEST_F(Input, AClickDuringALongFrameIsARapidOneToo) {
  int wishes = 0;
  pad->object().Add<engine::Button>().on_click = [&] { wishes++; };
  const auto click = [this] {
    Button(SDL_MOUSEBUTTONDOWN);
    Button(SDL_MOUSEBUTTONUP);
    Step();
  };
  click();
  engine::Frame(2);  // a window opens, but the player still means what was there before
  click();
  EXPECT_EQ(wishes, 1);
  for (int i = 0; i < 3; i++) engine::Frame(.25);
  click();
  EXPECT_EQ(wishes, 2);
}

TEST_F(Input, FingersThatComeUpInAnotherWindowAreLetGoAndTapNothing) {
  for (SDL_FingerID id = 0; id < 10; id++) Finger(SDL_FINGERDOWN, id);
  Step();
  EXPECT_TRUE(engine::HasActiveTouch());
  heard.clear();
  Desktop(SDL_WINDOWEVENT_FOCUS_LOST);
  Step();
  EXPECT_FALSE(engine::HasActiveTouch());
  EXPECT_THAT(heard, AllOf(Contains("release 9"), Not(Contains("tap"))));
  heard.clear();
  Desktop(SDL_WINDOWEVENT_FOCUS_GAINED);
  Finger(SDL_FINGERDOWN, 10);
  Finger(SDL_FINGERUP, 10);
  Step();
  EXPECT_THAT(heard, ElementsAre("back", "press 0", "release 0", "tap"));
}

TEST_F(Input, FingersKeepTheirNumbersWhileOthersComeAndGo) {
  Finger(SDL_FINGERDOWN, 700);
  Finger(SDL_FINGERDOWN, 900);
  Finger(SDL_FINGERUP, 700);
  Finger(SDL_FINGERMOTION, 900, 0.7f);
  Finger(SDL_FINGERDOWN, 701);
  Finger(SDL_FINGERUP, 5);  // a finger that never went down
  Finger(SDL_FINGERUP, 900, 0.7f);
  Step();
  EXPECT_THAT(heard, ElementsAre("press 0", "press 1", "release 0", "tap", "drag 1", "press 0",
                                 "release 1"));
}

TEST_F(Input, WhatIsTypedRightAfterATapReachesTheTappedField) {
  if (!CanType()) GTEST_SKIP();
  pad->field = &field;
  Button(SDL_MOUSEBUTTONDOWN);
  Button(SDL_MOUSEBUTTONUP);
  Type(SDL_TEXTINPUT, "a");
  Step();
  Step();
  EXPECT_THAT(heard, ElementsAre("press 0", "release 0", "tap", "insert a"));
  engine::EndEntry(field);
}

TEST_F(Input, KeyboardWritesInOneFieldAtATime) {
  if (!CanType()) GTEST_SKIP();
  Type(SDL_TEXTINPUT, "nobody listens");
  Step();
  engine::BeginEntry(field);
  Type(SDL_TEXTEDITING, "ni");
  Type(SDL_TEXTINPUT, "你");
  Key(SDLK_BACKSPACE);
  Key(SDLK_LEFT, KMOD_LSHIFT);
  Key(SDLK_a, KMOD_LCTRL);
  Key(SDLK_RETURN);
  Step();
  EXPECT_THAT(heard, ElementsAre("compose ni", "insert 你", "key 0", "key 2+", "key 8", "submit"));

  heard.clear();
  Field other;
  engine::EndEntry(other);
  engine::BeginEntry(other);
  EXPECT_EQ(engine::EntryTarget(), &other);
  engine::EndEntry(other);
  EXPECT_THAT(heard, ElementsAre("end", "end"));
}

TEST_F(Input, WhatIsComposedIsWrittenOnceAndBeforeTheKeyThatEndsIt) {
  if (!CanType()) GTEST_SKIP();
  engine::BeginEntry(field);
  Type(SDL_TEXTEDITING, "녕");
  Key(SDLK_SPACE);
  Type(SDL_TEXTINPUT, " ");
  Type(SDL_TEXTINPUT, "녕");
  Step();
  Type(SDL_TEXTEDITING, "요");
  Key(SDLK_RETURN);
  Type(SDL_TEXTINPUT, "요");
  Step();
  EXPECT_THAT(heard, ElementsAre("compose 녕", "insert 녕", "insert  ", "compose 요", "insert 요",
                                 "submit"));
  engine::EndEntry(field);
}

TEST_F(Input, AKeyWaitsForTheSyllableThatItEnds) {
  if (!CanType()) GTEST_SKIP();
  using Texts = std::vector<std::string>;
  struct {
    const char* composed;
    SDL_Keycode key;
    Texts method;  // what the input method composes then, or writes if "=" comes first
    Texts heard;
  } const cases[] = {
      {"녕", SDLK_SPACE, {"", "=녕", "", ""}, {"insert 녕", "insert  "}},  // IBus
      {"녕", SDLK_SPACE, {"=녕", ""}, {"insert 녕", "insert  "}},          // Fcitx
      {"녕", SDLK_RETURN, {"", "=녕", "", ""}, {"insert 녕", "submit"}},
      {"녕", SDLK_RETURN, {"=녕", ""}, {"insert 녕", "submit"}},
      // More letters were typed in the same frame.
      {"녀", SDLK_SPACE, {"녕", "", "=녕", "", "ㅎ"}, {"insert 녕", "insert  "}},
      {"간", SDLK_SPACE, {"", "=가", "나", "", "=나"}, {"insert 가", "insert 나", "insert  "}},
      {"간", SDLK_RETURN, {"=가", "나", "=나", ""}, {"insert 가", "insert 나", "submit"}},
  };
  engine::BeginEntry(field);
  for (const auto& [composed, key, method, expected] : cases) {
    Type(SDL_TEXTEDITING, composed);
    Step();
    heard.clear();
    Key(key);
    if (key == SDLK_SPACE) Type(SDL_TEXTINPUT, " ");
    for (const std::string& text : method)
      text[0] == '=' ? Type(SDL_TEXTINPUT, &text[1]) : Type(SDL_TEXTEDITING, text.c_str());
    Step();
    std::erase_if(heard, [](const std::string& line) { return line.starts_with("compose"); });
    EXPECT_EQ(heard, expected);
  }
  engine::EndEntry(field);
}

TEST_F(Input, WhatIsComposedStaysWhenThePlayerTapsSomethingElse) {
  if (!CanType()) GTEST_SKIP();
  engine::BeginEntry(field);
  Type(SDL_TEXTEDITING, "녕");
  Step();
  Button(SDL_MOUSEBUTTONDOWN);
  Button(SDL_MOUSEBUTTONUP);
  Step();
  Key(SDLK_ESCAPE);
  Step();
  engine::BeginEntry(field);
  Type(SDL_TEXTINPUT, "녕");  // from the input method, which was told to end
  Step();
  EXPECT_THAT(heard, ElementsAre("compose 녕", "press 0", "release 0", "insert 녕", "end", "tap"));
  engine::EndEntry(field);
}

TEST_F(Input, WhatIsComposedStaysWhenThePlayerTurnsToAnotherProgram) {
  if (!CanType()) GTEST_SKIP();
  engine::BeginEntry(field);
  Type(SDL_TEXTEDITING, "녕");
  Desktop(SDL_WINDOWEVENT_FOCUS_LOST);
  Type(SDL_TEXTEDITING, "");  // Fcitx drops it, and IBus writes it
  Type(SDL_TEXTINPUT, "녕");
  Desktop(SDL_WINDOWEVENT_FOCUS_GAINED);
  Step();
  std::erase(heard, "compose ");  // SDL drops it if the window has the keyboard focus
  EXPECT_THAT(heard, ElementsAre("compose 녕", "insert 녕", "away", "back"));
  engine::EndEntry(field);
}

TEST_F(Input, ACommandIsNotWrittenOnAKeyboardWithoutLatinLetters) {
  if (!CanType()) GTEST_SKIP();
  engine::BeginEntry(field);
  Key(SDLK_a, KMOD_LCTRL);
  Type(SDL_TEXTINPUT, "ф");
  Type(SDL_TEXTINPUT, "я");
  Step();
  EXPECT_THAT(heard, ElementsAre("key 8", "insert я"));
  engine::EndEntry(field);
}

TEST_F(Input, ClipboardTakesWhatIsSelectedAndNothingElse) {
  engine::BeginEntry(field);
  SDL_SetClipboardText("before");
  Key(SDLK_x, KMOD_LCTRL);  // nothing is selected, as in a masked text
  Key(SDLK_v, KMOD_LCTRL);
  Step();
  field.selected = "taken";
  Key(SDLK_x, KMOD_LCTRL);
  Key(SDLK_v, KMOD_LCTRL);
  Step();
  EXPECT_THAT(heard, ElementsAre("insert before", "key 0", "insert taken"));
  engine::EndEntry(field);
}

TEST_F(Input, TheMarginsOfAWindowOfAnotherShapeTakeNoTouch) {
  Desktop(SDL_WINDOWEVENT_SIZE_CHANGED, 4000, 720);
  Button(SDL_MOUSEBUTTONDOWN);
  Button(SDL_MOUSEBUTTONUP);
  Step();
  EXPECT_THAT(heard, testing::IsEmpty());
}

TEST_F(Input, AMinimisedWindowPausesOnceAndDrawsNothing) {
  for (auto what : {SDL_WINDOWEVENT_SHOWN, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_HIDDEN})
    Desktop(what);
  pad->drawn = 0;
  engine::NeedsDrawing();
  Step();
  EXPECT_EQ(pad->drawn, 0);
  for (auto what : {SDL_WINDOWEVENT_SHOWN, SDL_WINDOWEVENT_RESTORED}) Desktop(what);
  Step();
  EXPECT_EQ(pad->drawn, 1);
  EXPECT_THAT(heard, ElementsAre("away", "back"));
}

TEST_F(Input, APlayerInAnotherWindowIsAwayButSeesTheGame) {
  for (auto what : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_LOST}) Desktop(what);
  pad->drawn = 0;
  engine::NeedsDrawing();
  Step();
  EXPECT_EQ(pad->drawn, 1);
  for (auto what : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) Desktop(what);
  Step();
  EXPECT_THAT(heard, ElementsAre("away"));
  Desktop(SDL_WINDOWEVENT_FOCUS_GAINED);
  Step();
  EXPECT_THAT(heard, ElementsAre("away", "back"));
}

TEST_F(Input, TabMovesThroughTheFieldsOfAWindowAndEscapeLeavesThem) {
  const auto add = [](engine::Object& to, float y) -> engine::TextField& {
    engine::Object& place = to.Add();
    place.SetPosition({0, y});
    place.SetSize({100, 20});
    return place.Add<engine::TextField>();
  };
  engine::Object& form = engine::Canvas().Add();
  auto &name = add(form, 60), &fixed = add(form, 30), &password = add(form, 0);
  fixed.Enable(false);
  add(form, 290);                    // a field off the screen
  add(engine::Canvas().Add(), -60);  // a field of another window
  const auto after = [&](SDL_Keycode key, int with = 0) {
    Key(key, with);
    Step();
    return engine::EntryTarget();
  };
  name.Write();
  EXPECT_EQ(after(SDLK_TAB), &password);
  EXPECT_EQ(after(SDLK_TAB), &name);
  EXPECT_EQ(after(SDLK_TAB, KMOD_LSHIFT), &password);
  EXPECT_EQ(after(SDLK_ESCAPE), nullptr);
}
