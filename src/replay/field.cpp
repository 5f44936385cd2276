/*
 * Turns, places and plays effects, and moves objects that need no owner because their flight ends
 * in their destruction.
 */
#include "replay/field.h"

namespace field {

// One mirror reverses the sense of a turn, two leave it: {180, 0, 128} gives scale (1, -1) and
// turn -128. The object's scale is overwritten, so a size belongs on its parent.
void Rotate(Object& object, Angles angles) {
  const bool upside_down = angles.x != 0, mirrored = angles.y != 0;
  object.SetScale({mirrored ? -1.f : 1.f, upside_down ? -1.f : 1.f});
  object.SetTurn(upside_down != mirrored ? -angles.z : angles.z);
}

void Place(Object& effect, Vec3 at) {
  constexpr float kDepthStep = .001f;  // a cell's effects stay between it and its neighbours
  effect.SetPosition(Vec3{at.x / 2, at.y / 2, at.z * kDepthStep});
}

void PlayOnce(AnimatedSprite& effect, std::string_view clip) {
  effect.on_end = [](AnimatedSprite& played, const engine::Clip&, int) { played.SetArt(""); };
  effect.Play(clip);
}

void FlyTo(Object& object, Vec to, float seconds) {
  engine::BeginMove(object, to, seconds, engine::Ease::kLinear,
                    [](Tween& flight) { flight.object().Destroy(); });
}

}  // namespace field
