#include "engine/layout/layout_check.h"

#include <set>

#include "engine/widgets/widgets.h"

namespace engine {
namespace {

template <class Do>
void ForAll(Object& object, const Do& look) {
  look(object);
  for (size_t i = 0; i < object.children().size(); i++) ForAll(*object.children()[i], look);
}

// How a report names an object: by its own name, or as "below" the nearest one that has a name.
std::string Called(const Object& object) {
  for (auto* o = &object; o; o = o->parent())
    if (!o->name().empty()) return (o == &object ? "\"" : "below \"") + o->name() + "\"";
  return "the layout";
}

// ---- what is missing

const Class* ClassOf(const Component& part) { return FindClass(typeid(part)); }

bool HasHandler(const Object& from, const std::string& method) {
  for (auto* o = &from; o; o = o->parent())
    for (auto& part : o->parts()) {
      const Class* known = ClassOf(*part);
      if (known && (known->methods.contains(method) || known->routines.contains(method)))
        return true;
    }
  return false;
}

std::vector<std::string> MethodsOf(const Component& part) {
  if (auto* button = dynamic_cast<const Button*>(&part)) return {button->click};
  if (auto* box = dynamic_cast<const CheckBox*>(&part)) return {box->change, box->tap};
  if (auto* tabs = dynamic_cast<const Tabs*>(&part)) return {tabs->change};
  if (auto* slider = dynamic_cast<const Slider*>(&part)) return {slider->change};
  if (auto* tween = dynamic_cast<const Tween*>(&part)) return {tween->end};
  if (auto* field = dynamic_cast<const TextField*>(&part))
    return {field->edit, field->submit, field->start, field->end};
  return {};
}

bool HasPage(const Object& box, const std::string& page) {
  for (auto* o = box.parent(); o; o = o->parent())
    if (o->FindChild(page)) return true;
  return false;
}

// ---- what is crowded

struct Written {
  const Object* object;
  const Label* label;
  Box box;  // on the screen, without the air above and below the letters
};

Written Measure(const Object& object, const Label& label) {
  const Vec size = object.size(), printed = TextSize(label.text(), label.Fitted());
  const float free = size.x - printed.x;
  const float side = label.look.align == Align::kLeft    ? -.5f
                     : label.look.align == Align::kRight ? .5f
                                                         : 0;
  const Placement at = object.OnScreen();
  const Vec air{0, label.look.size * .4f};
  return {&object, &label, {at.Of(Vec{free * side, 0}), (printed - air) * at.scale}};
}

float Overlap(float low, float high, float other_low, float other_high) {
  return std::min(high, other_high) - std::max(low, other_low);
}

bool Overlap(const Box& a, const Box& b) {
  constexpr float kAllowedOverlap = 1;
  return Overlap(a.left(), a.right(), b.left(), b.right()) > kAllowedOverlap &&
         Overlap(a.bottom(), a.top(), b.bottom(), b.top()) > kAllowedOverlap;
}

bool IsFramed(const Object& object) {
  const auto* sprite = object.Get<Sprite>();
  return object.Get<WindowFrame>() || (sprite && !sprite->art().empty());
}

// The nearest object around a text that has a visible edge; none if the text can be scrolled.
std::optional<Box> FrameOf(const Object& text) {
  for (auto* o = &text; o; o = o->parent()) {
    if (o->clips) return {};
    const Placement at = o->OnScreen();
    if (IsFramed(*o) || !o->parent()) return Box{at.at, o->size() * at.scale};
  }
  return {};
}

// The part of a text that lists and other clipping objects let through; none if it is out of sight.
std::optional<Box> InSight(const Written& text) {
  Box box = text.box;
  for (auto* o = text.object->parent(); o; o = o->parent()) {
    if (!o->clips) continue;
    const Placement at = o->OnScreen();
    const Box clip{at.at, o->size() * at.scale};
    if (!Overlap(box, clip)) return {};
    box = Box::Between({std::max(box.left(), clip.left()), std::max(box.bottom(), clip.bottom())},
                       {std::min(box.right(), clip.right()), std::min(box.top(), clip.top())});
  }
  return box;
}

// Whether the later text is on a sheet that has opened over the earlier one.
bool Covers(const Object& later, const Object& earlier) {
  constexpr float kSmallestSheet = 60;  // units; larger both ways than a button or a row
  const auto holds_earlier = [&](const Object* outer) {
    auto* o = &earlier;
    while (o && o != outer) o = o->parent();
    return o != nullptr;
  };
  for (auto* o = &later; !holds_earlier(o); o = o->parent())
    if (IsFramed(*o) && std::min(o->size().x, o->size().y) > kSmallestSheet) return true;
  return false;
}

bool Leaves(const Box& inner, const Box& frame) {
  constexpr float kSlack = .5f;
  return inner.left() < frame.left() - kSlack || inner.right() > frame.right() + kSlack ||
         inner.bottom() < frame.bottom() - kSlack || inner.top() > frame.top() + kSlack;
}

// Whether a list that nobody can scroll has more rows than its frame has room for.
bool Overflows(const Object& list) {
  const auto frame = FrameOf(list);
  if (!frame || list.arrangement.flow == Flow::kFree) return false;
  return std::ranges::any_of(list.children(), [&](auto& row) {
    const Placement at = row->OnScreen();
    return row->shown() && Leaves({at.at, row->size() * at.scale}, *frame);
  });
}

}  // namespace

std::vector<std::string> MissingParts(Object& layout) {
  std::set<std::string> missing;
  ForAll(layout, [](Object& object) {
    if (auto* list = object.Get<List>()) list->AddOneOfEach();
  });
  ForAll(layout, [&](Object& object) {
    const std::string where = Called(object) + ": ";
    for (auto& part : object.parts()) {
      if (auto* sprite = dynamic_cast<Sprite*>(part.get()))
        if (!sprite->art().empty() && sprite->art() != "transparent" && !HasArt(sprite->art()))
          missing.insert(where + "no picture " + sprite->art());
      for (auto& method : MethodsOf(*part))
        if (!method.empty() && !HasHandler(object, method))
          missing.insert(where + "nobody knows " + method);
      if (auto* box = dynamic_cast<CheckBox*>(part.get()))
        if (!box->page.empty() && !HasPage(object, box->page))
          missing.insert(where + "no page " + box->page);
      if (const Class* known = ClassOf(*part))
        for (auto& [name, field] : known->fields) {
          if (!object.FindChild(name))
            missing.insert(where + known->name + " wants " + name);
          else if (!field(*part).bound())
            missing.insert(where + known->name + " wants another kind of " + name);
        }
    }
  });
  return {missing.begin(), missing.end()};
}

std::vector<std::string> CutTexts(Object& layout) {
  std::vector<std::string> cut;
  ForAll(layout, [&](Object& object) {
    auto* label = object.Get<Label>();
    if (label && object.Visible() && label->Fitted().cut > 0)
      cut.push_back("\"" + label->text() + "\" (" + Called(object) + ") is cut short");
  });
  return cut;
}

std::vector<std::string> CrowdedTexts(Object& layout) {
  std::vector<std::string> faults;
  std::vector<Written> all;
  ForAll(layout, [&](Object& object) {
    if (object.Get<List>() && object.Visible() && Overflows(object))
      faults.push_back("the rows of " + Called(object) + " leave their frame; <scroll> helps");
    auto* label = object.Get<Label>();
    if (!label || label->text().empty() || !object.Visible() || object.turn() != 0) return;
    Written text = Measure(object, *label);
    const std::string what = "\"" + label->text() + "\" (" + Called(object) + ")";
    // A text that is wholly outside waits out of sight.
    const auto frame = FrameOf(object);
    if (frame && Overlap(text.box, *frame) && Leaves(text.box, *frame))
      faults.push_back(what + " leaves its frame");
    const auto seen = InSight(text);
    if (!seen) return;
    text.box = *seen;
    for (const Written& other : all)
      if (Overlap(text.box, other.box) && !Covers(object, *other.object))
        faults.push_back(what + " lies over \"" + other.label->text() + "\"");
    all.push_back(text);
  });
  return faults;
}

}  // namespace engine
