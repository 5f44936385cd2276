// A player for tests: steps frames on the test's clock, taps, drags, types and reads by name.
#pragma once
#include <gtest/gtest.h>

#include <string>

#include "engine/scene/inside.h"
#include "engine/widgets/label.h"
#include "engine/widgets/text_entry.h"
#include "engine/widgets/text_field.h"

namespace hands {

inline void Frames(int count = 1, double seconds = 1 / 60.) {
  while (count-- > 0) engine::Frame(seconds);
}

inline void Pass(double seconds) {  // in short frames, as in play
  for (; seconds > 0; seconds -= .1) engine::Frame(std::min(seconds, .1));
}

// The visible object called `name`, within the visible one called `in` if that is given.
inline engine::Object& The(const std::string& name, const std::string& in = "") {
  engine::Object* outer = in.empty() ? nullptr : engine::Find(in);
  engine::Object* found = in.empty() ? engine::Find(name)
                          : outer    ? outer->FindChild(name)
                                     : nullptr;
  EXPECT_TRUE(found && found->Visible()) << "not on the screen: " << in << " " << name;
  return found ? *found : engine::Blank<engine::Object>();
}

inline engine::Vec Middle(const engine::Object& object) { return object.OnScreen().at; }

inline void TapAgainAt(engine::Vec at) {  // at once, as in a double click
  engine::TouchDown(0, at);
  Frames();
  engine::TouchUp(0, at);
  Frames();
}
inline void TapAt(engine::Vec at) {  // a new tap, never half of a double click
  engine::CancelTouches();
  TapAgainAt(at);
}
inline void Tap(engine::Object& object) { TapAt(Middle(object)); }
inline void Tap(const std::string& name, const std::string& in = "") { Tap(The(name, in)); }

inline void Drag(engine::Vec from, engine::Vec by, int steps = 5) {
  engine::TouchDown(0, from);
  Frames();
  for (int i = 1; i <= steps; i++) {
    engine::TouchMove(0, from + by * (static_cast<float>(i) / static_cast<float>(steps)));
    Frames();
  }
  engine::TouchUp(0, from + by);
  Frames();
}

inline void Type(const std::string& field, const std::string& text, const std::string& in = "") {
  const auto* known = The(field, in).Get<engine::TextField>();
  if (!known || !known->writing()) Tap(field, in);  // a second tap would move the cursor
  if (auto* target = engine::EntryTarget()) target->Insert(text);
  Frames();
}

inline std::string TextOf(const std::string& name, const std::string& in = "") {
  engine::Object& object = The(name, in);
  if (auto* field = object.Get<engine::TextField>()) return field->text();
  auto* label = object.Below<engine::Label>();
  return label ? label->text() : "";
}

}  // namespace hands
