#include "game/endurance/monkey.h"

#include <cmath>

#include "config/text_format.h"
#include "engine/layout/layout.h"
#include "engine/scene/desktop.h"
#include "engine/scene/inside.h"
#include "support/hands.h"

namespace {

// The one button that the monkey leaves alone.
bool EndsTheGame(const Object* object) {
  const auto* button = object ? object->Get<Button>() : nullptr;
  return button && button->click == "QuitGame";
}

bool MayTouch(Vec at) {
  return Box::Between({}, engine::ScreenSize()).Has(at) && !EndsTheGame(engine::TouchedAt(at));
}

// What tells a control from others like it: the first few words and pictures on it, without
// numbers, as these come and go.
void AddLooks(const Object& object, std::string& looks) {
  if (!object.shown() || looks.size() > 40) return;
  if (const auto* label = object.Get<Label>()) looks.append(" ").append(label->text());
  if (const auto* sprite = object.Get<Sprite>()) looks.append(" ").append(sprite->art());
  std::erase_if(looks, [](unsigned char letter) { return std::isdigit(letter); });
  for (const auto& child : object.children()) AddLooks(*child, looks);
}

}  // namespace

std::vector<std::string> OpenWindows() {
  static std::map<std::string, bool> has_layout;
  std::vector<std::string> paths;
  for (const auto& child : engine::Canvas().children()) {
    const auto [known, is_new] = has_layout.try_emplace(child->name());
    if (is_new) known->second = engine::HasLayout(child->name()) && child->name() != "LoadingBg";
    if (known->second && child->alive() && child->shown()) paths.push_back(child->name());
  }
  return paths;
}

std::string Monkey::Move() {
  tapped.reset();
  for (const std::string& path : OpenWindows()) windows_seen.insert(path);
  const std::vector<Control> controls = ControlsInReach();
  Learn(controls);
  if (engine::EntryTarget() && OneIn(2)) return Write();
  if (controls.empty() || OneIn(6)) return Fidget(controls);

  const Control* best = nullptr;
  float most = -1;
  for (const Control& control : controls) {
    const float promise = Promise(control) * static_cast<float>(dice.Between(80, 100));
    if (promise <= most) continue;
    most = promise;
    best = &control;
  }
  ++tries_[best->kind];
  ++tries_[last_ = best->name];
  return Use(*best);
}

// ---- what there is to try

std::vector<Monkey::Control> Monkey::ControlsInReach() {
  // A question, or the deployment window, counts as a different one over each window.
  const std::vector<std::string> windows = OpenWindows();
  const std::string over = windows.size() > 1 ? windows[windows.size() - 2] : "";

  std::vector<Control> controls;
  for (const engine::Shown& shown : engine::ShownObjects().objects) {
    Object& object = *shown.object;
    const auto& parts = object.parts();
    const auto part = std::ranges::find_if(parts, [](auto& each) { return each->Touchable(); });
    if (part == parts.end()) continue;
    const Box area = (*part)->TouchArea();
    Control control{object, shown.on_screen.Of(area.at), over, "", (*part)->CatchesDrags()};
    const auto reached = [&] {
      return MayTouch(control.at) && engine::TouchedAt(control.at) == &object;
    };
    if (control.surface || !reached()) control.at = shown.on_screen.Of(area.at + Within(area.size));
    if (!reached()) continue;

    for (const Object* above = &object; above; above = above->parent()) {
      if (!above->name().empty()) control.kind.append(" < ").append(above->name());
    }
    std::erase_if(control.kind, [](unsigned char letter) { return std::isdigit(letter); });
    if (const auto* button = object.Get<Button>()) control.kind.append(" ").append(button->click);
    if (!control.surface) AddLooks(object, control.name);
    control.name.append(":").append(control.kind);
    controls.push_back(std::move(control));
  }
  return controls;
}

float Monkey::Promise(const Control& control) {
  const auto tries = [this](const std::string& what) {
    const auto found = tries_.find(what);
    return found == tries_.end() ? 0.f : static_cast<float>(found->second);
  };
  if (tries(control.name) == 0) return std::max(std::pow(.9f, tries(control.kind)), .3f);
  return std::max(.5f / tries(control.name), leads_to_[control.name]);
}

void Monkey::Learn(const std::vector<Control>& controls) {
  if (last_.empty()) return;
  float most = 0;
  for (const Control& control : controls) {
    if (control.name != last_) most = std::max(most, Promise(control));
  }
  const bool stayed = std::ranges::count(controls, last_, &Control::name) > 0;
  leads_to_[std::exchange(last_, "")] = most * (stayed ? .5f : .85f);
}

// ---- its hands

Vec Monkey::Within(Vec size) {
  const auto share = [this] { return static_cast<float>(dice.Below(1000)) / 1000 - .5f; };
  return size * Vec{share(), share()};
}

void Monkey::Drag(Vec from) {
  const Vec by = Within(engine::ScreenSize());
  if (by.Length() > 10) hands::Drag(from, by, 3);
}

std::string Monkey::Use(const Control& control) {
  if (control.surface && !OneIn(3)) {
    Drag(control.at);
    return "drags" + control.name;
  }
  tapped = control.at;
  hands::TapAt(control.at);
  if (!OneIn(12) || !MayTouch(control.at)) return "taps" + control.name;
  hands::TapAt(control.at);
  return "taps twice" + control.name;
}

std::string Monkey::Fidget(const std::vector<Control>& controls) {
  const auto somewhere = [&] {
    if (!controls.empty() && !OneIn(3)) return dice.OneOf(controls).at;
    return engine::ScreenSize() / 2 + Within(engine::ScreenSize());
  };
  const Vec at = somewhere(), other = somewhere();
  const std::string where = FormatText(" at {0} {1}", std::lround(at.x), std::lround(at.y));
  if (!MayTouch(at) || !MayTouch(other)) return "hesitates";
  engine::SetMousePosition(at);
  switch (dice.Below(8)) {
    case 0:
      engine::PressEscape();
      return "presses Escape";
    case 1:
      engine::PressEnter();
      return "presses Enter";
    case 2:
      engine::TurnPage(static_cast<engine::Page>(dice.Below(4)));
      return "turns a page" + where;
    case 3:
      engine::TurnWheel(at, {0, static_cast<float>(dice.Below(9)) - 4});
      hands::Frames(3);
      return "turns the wheel" + where;
    case 4:
      Drag(at);
      return "drags" + where;
    case 5:  // both fingers are lifted in one frame, so the second meets what the first did
      engine::TouchDown(1, other);
      engine::TouchDown(0, at);
      hands::Frames();
      engine::TouchUp(1, other);
      engine::TouchUp(0, at);
      hands::Frames();
      return "taps with two fingers" + where;
    default:
      tapped = at;
      hands::TapAt(at);
      return "taps" + where;
  }
}

std::string Monkey::Write() {
  static const std::string kTexts[] = {"0",
                                       "1",
                                       "7",
                                       "200",
                                       "99999999999999999999",
                                       "-1",
                                       " ",
                                       "Harbour",
                                       "Vera Holt",
                                       "WELCOME",
                                       "ada@example.org",
                                       "[ff0000]red[-] %s %n",
                                       "海の王 Ёж",
                                       "a\nb",
                                       "'\"\\*,|",
                                       std::string(300, 'W')};
  using Key = engine::TextTarget::Key;
  engine::TextTarget& field = *engine::EntryTarget();
  const std::string& text = dice.OneOf(kTexts);
  switch (dice.Below(6)) {
    case 0:
      field.Submit();
      return "ends its text";
    case 1: {
      const auto key = static_cast<Key>(dice.Below(static_cast<size_t>(Key::kWordRight) + 1));
      field.Press(key, OneIn(2));
      return "presses a key in its text";
    }
    case 2:
      field.Insert(text);
      return "adds " + text;
    default:
      field.Press(Key::kSelectAll, false);
      field.Insert(text);
      return "writes " + text;
  }
}
