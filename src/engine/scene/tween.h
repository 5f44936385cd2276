// Gradual changes of an object from one state to another.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/object.h"

namespace engine {

enum class Ease { kLinear, kIn, kOut, kInOut, kBack };  // kBack overshoots a little, for pop-ups
enum class Repeat { kOnce, kLoop, kPingPong };

// An object has at most one of each kind; Begin... replaces whatever that one is doing.
class Tween : public Component {
 public:
  enum class Kind { kPosition, kScale, kColor, kAlpha };

  Vec3 from, to;  // position: x y z; scale: x y; alpha: x
  Color from_color, to_color;
  float time = 0.2f, delay = 0;
  Ease ease = Ease::kOut;
  Repeat repeat = Repeat::kOnce;
  std::string end;  // a method above the object, called with the tween at each run's end
  bool end_forward_only = false;
  // Called after `end`; may start the next run or destroy the object.
  std::function<void(Tween&)> on_end;

  void PlayForward();  // from where it is; if that is the end, it does and reports nothing
  void PlayBackward();
  void Reset();          // back to the start, standing still
  void Switch(bool on);  // off: stands still where it is and calls nothing
  bool running() const { return running_; }
  bool forward() const { return forward_; }
  Kind kind() const { return kind_; }

 private:
  friend Tween& TweenOf(Object&, Kind);
  friend void StepTweens();
  void Play(bool forward);
  void Apply();  // shows the object as it is at `share_`
  void Step();
  void Finish();

  Kind kind_ = Kind::kPosition;
  float share_ = 0;  // how far it has come, from 0 to 1
  float waited_ = 0;
  double seen_ = 0;  // Now() when it was last moved on
  bool running_ = false, forward_ = true, stepped_ = false;
};

Tween& TweenOf(Object& object, Tween::Kind kind);  // made if the object has none

// These begin at the object's present state, and replace the handlers of an earlier run.
Tween& BeginMove(Object& object, Vec to, float seconds, Ease ease = Ease::kOut,
                 std::function<void(Tween&)> on_end = {});
Tween& BeginScale(Object& object, Vec to, float seconds, Ease ease = Ease::kOut);
Tween& BeginFade(Object& object, float to, float seconds, Ease ease = Ease::kLinear,
                 std::function<void(Tween&)> on_end = {});

}  // namespace engine
