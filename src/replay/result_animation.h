// given: no layout uses these classes.
#pragma once
#include <functional>
#include <string>

#include "replay/field.h"

// Plays a clip on `main`, holds it for a second, and fades away.
class ResultAnimation : public Component {
 public:
  void Play(const std::string& name);
  void Begin();  // holds the clip for another second

  Field<AnimatedSprite> main;
  BOOST_DESCRIBE_CLASS(ResultAnimation, (), (Play, Begin, main), (), ())

 private:
  Routine L1Cooldown();
};

// Calls back on the event "AttackFinish" of a clip.
class BattleAnim : public Component {
 public:
  // For an animated sprite's `on_event`.
  void AnimationEventDelegate(AnimatedSprite& sprite, const engine::Clip& clip, int picture);
  std::function<void(BattleAnim&)> AttackFinishCallback;
};
