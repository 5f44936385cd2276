#include "engine/scene/tween.h"

#include "engine/scene/inside.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

std::vector<Ref<Tween>> stepped;

float Eased(Ease ease, float t) {
  const float left = 1 - t;
  switch (ease) {
    case Ease::kLinear:
      return t;
    case Ease::kIn:
      return t * t;
    case Ease::kOut:
      return 1 - left * left;
    case Ease::kInOut:
      return t < 0.5f ? 2 * t * t : 1 - 2 * left * left;
    case Ease::kBack:
      return 1 - left * left * (2.7f * left - 1.7f);
  }
  return t;
}

Tween& Begin(Tween& tween, Vec3 from, Vec3 to, float seconds, Ease ease,
             std::function<void(Tween&)> on_end) {
  tween.from = from;
  tween.to = to;
  tween.time = seconds;
  tween.delay = 0;
  tween.ease = ease;
  tween.repeat = Repeat::kOnce;
  tween.end.clear();
  tween.end_forward_only = false;
  tween.on_end = std::move(on_end);
  tween.Reset();
  tween.PlayForward();
  return tween;
}

}  // namespace

void Tween::PlayForward() { Play(true); }
void Tween::PlayBackward() { Play(false); }

void Tween::Play(bool forward) {
  if (!alive()) return;
  if (share_ == (forward ? 1 : 0)) {
    running_ = false;
    return;
  }
  forward_ = forward;
  if (!running_) {
    waited_ = 0;
    seen_ = Now();
  }
  running_ = true;
  if (!std::exchange(stepped_, true)) stepped.emplace_back(*this);
  if (time <= 0 && delay <= 0) {  // placed at once; its next step reports the end
    share_ = forward ? 1 : 0;
    Apply();
  }
}

void Tween::Reset() {
  running_ = false;
  share_ = 0;
  Apply();
}

void Tween::Switch(bool on) {
  if (on)
    Play(forward_);
  else
    running_ = false;
}

void Tween::Apply() {
  const float e = Eased(ease, share_);
  const auto mix = [e](float a, float b) { return e == 1 ? b : a + (b - a) * e; };
  const auto tone = [&](uint8_t a, uint8_t b) {
    return static_cast<uint8_t>(std::lround(std::clamp(mix(a, b), 0.f, 255.f)));
  };
  switch (kind_) {
    case Kind::kPosition:
      if (from.z != to.z)
        object().SetDepth(mix(from.z, to.z));  // otherwise the depth is left alone
      return object().SetPosition(Vec{mix(from.x, to.x), mix(from.y, to.y)});
    case Kind::kScale:
      return object().SetScale({mix(from.x, to.x), mix(from.y, to.y)});
    case Kind::kColor:
      return object().SetTint({tone(from_color.r, to_color.r), tone(from_color.g, to_color.g),
                               tone(from_color.b, to_color.b), tone(from_color.a, to_color.a)});
    case Kind::kAlpha:
      return object().SetAlpha(mix(from.x, to.x));
  }
}

void Tween::Step() {
  auto passed = static_cast<float>(Now() - std::exchange(seen_, Now()));
  if (!object().Visible()) return;  // the tween stands still until the object is shown
  if (waited_ < delay) {
    waited_ += passed;
    if (waited_ < delay) return;
    passed = waited_ - delay;
  }
  const float all = forward_ ? 1.f : 0.f, close = 1e-4f;
  const float gone = time > 0 ? passed / time : 1;
  share_ += forward_ ? gone : -gone;
  const bool over = forward_ ? share_ > 1 - close : share_ < close;
  if (over && repeat != Repeat::kOnce && time > 0) {
    const float beyond = std::fmod(std::abs(share_ - all), 1.f);
    if (repeat == Repeat::kPingPong) forward_ = !forward_;
    share_ = forward_ ? beyond : 1 - beyond;
  } else if (over) {
    share_ = all;
  }
  Apply();
  if (over && (repeat == Repeat::kOnce || time <= 0)) Finish();
}

void Tween::Finish() {
  running_ = false;
  if (end_forward_only && !forward_) return;
  const auto handler = on_end;  // a copy, as `end` may begin a new run with another one
  object().CallAbove(end, this);
  if (alive() && handler) handler(*this);
}

void StepTweens() {
  const size_t count = stepped.size();  // tweens that begin meanwhile wait for the next frame
  for (size_t i = 0; i < count; i++)
    if (Tween* tween = stepped[i].get(); tween && tween->running_)
      RunGuarded(tween->object(), [&] { tween->Step(); });
  std::erase_if(stepped, [](auto& tween) {
    if (tween && tween->running_) return false;
    if (tween) tween->stepped_ = false;
    return true;
  });
}

Tween& TweenOf(Object& object, Tween::Kind kind) {
  for (auto& part : object.parts())
    if (auto* tween = dynamic_cast<Tween*>(part.get()); tween && tween->kind_ == kind)
      return *tween;
  auto& made = object.Add<Tween>();
  made.kind_ = kind;
  return made;
}

Tween& BeginMove(Object& object, Vec to, float seconds, Ease ease,
                 std::function<void(Tween&)> on_end) {
  const Vec3 from = object.position();
  return Begin(TweenOf(object, Tween::Kind::kPosition), from, {to.x, to.y, from.z}, seconds, ease,
               std::move(on_end));
}

Tween& BeginScale(Object& object, Vec to, float seconds, Ease ease) {
  const Vec from = object.scale();
  return Begin(TweenOf(object, Tween::Kind::kScale), {from.x, from.y, 0}, {to.x, to.y, 0}, seconds,
               ease, {});
}

Tween& BeginFade(Object& object, float to, float seconds, Ease ease,
                 std::function<void(Tween&)> on_end) {
  return Begin(TweenOf(object, Tween::Kind::kAlpha), {object.alpha(), 0, 0}, {to, 0, 0}, seconds,
               ease, std::move(on_end));
}

}  // namespace engine
