#include "engine/widgets/scroll.h"

#include "engine/scene/desktop.h"
#include "engine/widgets/glide.h"

namespace engine {

// Every move adds to the speed, and time wears it off, even under the finger. So a flick goes
// equally far however often the mouse reports, and a list that was held still stays put afterwards.
static constexpr float kPush = .23f, kFriction = 9;

// Returns the distance covered meanwhile.
static float ApplyFriction(float& speed, double seconds) {
  Vec both{speed, 0};
  const float way = Coast(both, kFriction, seconds).x;
  speed = both.x;
  return way;
}

// The strip is as large as the panel and moves behind it; the content is attached to its start.
Object* Scroll::Strip() const {
  auto& view = object().children();
  return view.empty() || view[0]->children().empty() ? nullptr : view[0]->children()[0].get();
}

float Scroll::Length() const {
  const Object* strip = Strip();
  if (!strip || strip->children().empty()) return 0;
  const Vec size = strip->children()[0]->NaturalSize();
  return across ? size.x : size.y;
}

float Scroll::Room() const {
  const Vec view = object().size();
  return std::max(0.f, Length() - (across ? view.x : view.y));
}

void Scroll::MoveTo(float offset) {
  Object* strip = Strip();
  if (offset == offset_ || !strip) return;
  offset_ = offset;
  strip->SetPosition(across ? Vec{-offset, 0} : Vec{0, offset});
}

void Scroll::ToStart() {
  speed_ = 0;
  target_ = -1;
  MoveTo(0);
}

float Scroll::value() const {
  const float room = Room();
  return room > 0 ? std::clamp(offset_ / room, 0.f, 1.f) : 0;
}

void Scroll::SetValue(float value) {
  speed_ = 0;
  target_ = -1;
  MoveTo(std::clamp(value, 0.f, 1.f) * Room());
}

void Scroll::Reveal(const Object& row) {
  const Box box = row.Bounds(object()), view{{}, object().size()};
  const Vec by = BringInside(box, view);
  target_ = std::clamp(across ? offset_ - by.x : offset_ + by.y, 0.f, Room());
}

void Scroll::Shift(float by) {
  if (target_ >= 0) target_ = std::max(0.f, target_ + by);
  MoveTo(offset_ + by);
}

void Scroll::Press(const Touch& touch) {
  if (!finger_) finger_ = touch.finger;
  speed_ = 0;
  target_ = -1;
}

void Scroll::Drag(const Touch& touch) {
  if (!finger_) Press(touch);  // another finger held the list, and has left it
  const float room = Room();
  if (locked || room <= 0 || touch.finger != finger_) return;
  const Placement at = object().OnScreen();
  const Vec moved = at.Into(touch.at) - at.Into(touch.at - touch.moved);
  float by = across ? -moved.x : moved.y;
  if (offset_ < 0 || offset_ > room) by *= .4f;  // the content resists being pulled beyond its ends
  speed_ += by * kPush;
  target_ = -1;  // the wheel may have turned since the press
  MoveTo(offset_ + by);
}

void Scroll::Release(const Touch& touch) {
  if (touch.finger == finger_) finger_.reset();
}

bool Scroll::Wheel(Vec steps) {
  return GlideBy((across && steps.x != 0 ? steps.x : steps.y) * -40);
}

bool Scroll::TurnPages(float pages) {
  constexpr float kNew = .9f;  // the new part of a page; the rest was in sight before
  return GlideBy(pages * kNew * (across ? object().size().x : object().size().y));
}

bool Scroll::GlideBy(float way) {
  if (locked || Room() <= 0) return false;
  const float from = target_ >= 0 ? target_ : offset_;
  target_ = std::clamp(from + way, 0.f, Room());
  return true;
}

void Scroll::Update() {
  const double now = Now(), passed = now - last_;
  last_ = now;
  if (finger_) {
    ApplyFriction(speed_, passed);
    return;
  }
  const float room = Room(), inside = std::clamp(offset_, 0.f, room);
  if (target_ >= 0) {
    const float next = SpringStep({offset_, 0}, {target_, 0}, 14, passed).x;
    const bool there = std::abs(next - target_) < .3f;
    MoveTo(there ? target_ : next);
    if (there) target_ = -1;
  } else if (offset_ != inside) {  // it was pulled beyond an end, or has lost rows
    speed_ = 0;
    const float next = SpringStep({offset_, 0}, {inside, 0}, 13, passed).x;
    MoveTo(std::abs(next - inside) < .3f ? inside : next);
  } else if (std::abs(speed_) > .05f) {
    MoveTo(std::clamp(offset_ + ApplyFriction(speed_, passed), -20.f, room + 20));
  }
}

// ---- its bar

Scroll& ScrollBar::Panel() const {
  auto* scroll = object().Above<Scroll>();
  return scroll ? *scroll : Blank<Scroll>();
}

ScrollBar::Thumb ScrollBar::TheThumb() const {
  const Scroll& scroll = Panel();
  const float all = scroll.across ? object().size().x : object().size().y;
  const float length = std::max(12.f, all * all / (all + scroll.Room()));
  return {(all - length) * (scroll.value() - .5f), length, all - length};
}

float ScrollBar::Along(const Touch& touch) const {
  const Vec at = object().OnScreen().Into(touch.at);
  return Panel().across ? at.x : -at.y;
}

bool ScrollBar::Touchable() const { return !Panel().locked && Panel().Room() > 0; }

Box ScrollBar::TouchArea() const {
  constexpr float kBeside = 6;
  return {{}, object().size() + (Panel().across ? Vec{0, kBeside} : Vec{kBeside, 0})};
}

// A press beside the thumb brings the thumb there.
void ScrollBar::Press(const Touch& touch) {
  const Thumb thumb = TheThumb();
  held_at_ = Along(touch) - thumb.at;
  if (std::abs(held_at_) > thumb.length / 2) held_at_ = 0;
  Drag(touch);
}

void ScrollBar::Drag(const Touch& touch) {
  const float way = TheThumb().way;
  if (way > 0 && touch.finger >= 0) Panel().SetValue((Along(touch) - held_at_) / way + .5f);
}

void ScrollBar::Draw(Painter& painter) {
  if (Panel().Room() <= 0) return;
  const bool lit = HighlightedObject() == &object();
  const Vec size = object().size() * (lit ? 2 : 1);
  const auto [at, length, way] = TheThumb();
  painter.Fill(Panel().across ? Box{{at, 0}, {length, size.y}} : Box{{0, -at}, {size.x, length}},
               lit ? Color{169, 188, 214} : Color{111, 143, 191, 150});
}

}  // namespace engine
