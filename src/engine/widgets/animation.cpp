#include "engine/widgets/animation.h"

#include <cmath>

namespace engine {

void AnimatedSprite::Start() {
  if (plays && !playing_) Play();
}

void AnimatedSprite::Play(std::string_view name) {
  auto found = alive() ? FindClip(name) : nullptr;
  if (!found) return;
  playing_ = std::move(found);
  begun_ = Now();
  next_ = 0;
  pose_ = playing_->At(0);
  Sprite::SetArt(playing_->art[0]);
}

void AnimatedSprite::Stop() { playing_ = nullptr; }

void AnimatedSprite::SetArt(std::string art) {
  Stop();
  pose_ = {};
  Sprite::SetArt(std::move(art));
}

// A handler may play another clip, stop this one or destroy the sprite.
void AnimatedSprite::Update() {
  if (!playing_) return;
  const Ref<AnimatedSprite> self = this;
  const auto now_playing = playing_;
  const Clip& played = *now_playing;
  const double begun = begun_;
  const auto goes_on = [&] { return self && playing_ == now_playing && begun_ == begun; };
  const auto tell = [&](const Handler& handler, int picture) {
    if (Handler copy = handler) copy(*this, played, picture);
  };

  const int count = int(played.art.size());
  const double time =
      (Now() - begun_) * (rate > 0 ? double(rate / played.rate) : 1);  // in the clip's own seconds
  const bool ended = !played.loops && time > double(played.Length()) - 1e-6;
  const int turn = int(std::min(time * double(played.rate) + 1e-4, 1e9));
  const int last = played.loops ? turn : std::min(turn, count - 1);
  if (next_ <= last) Sprite::SetArt(played.art[size_t(last % count)]);
  if (!played.poses.empty()) {
    pose_ = played.At(float(played.loops ? std::fmod(time, double(played.Length())) : time));
    NeedsDrawing();
  }
  next_ = std::max(next_, last - count + 1);  // events missed in a long pause are skipped
  while (next_ <= last) {
    const int picture = next_++ % count;
    if (played.events.contains(picture)) tell(on_event, picture);
    if (!goes_on()) return;
  }
  if (!ended) return;
  Stop();
  tell(on_end, count - 1);
}

void AnimatedSprite::Draw(Painter& painter) {
  const auto alpha = uint8_t(std::lround(std::clamp(pose_.alpha, 0.f, 1.f) * 255));
  if (!art().empty())
    painter.Picture(art(), {pose_.at, object().size() * pose_.scale}, {255, 255, 255, alpha});
}

}  // namespace engine
