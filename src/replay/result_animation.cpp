/*
 * Shows a clip for a second and fades it out, each start cancelling the countdown before it, and
 * passes a clip's finish event on to a callback.
 */
#include "replay/result_animation.h"

void ResultAnimation::Play(const std::string& name) {
  if (!main) return;
  object().Show();
  main->Play(name);
  main->object().SetAlpha(1);
  Begin();
}

void ResultAnimation::Begin() {
  Stop("L1Cooldown");
  Run("L1Cooldown", L1Cooldown());
}

Routine ResultAnimation::L1Cooldown() {
  co_await Wait(1);
  for (float left = 1; left > 0;) {
    left -= .03f;
    main->object().SetAlpha(left);
    co_await Wait(.03);
  }
  object().Hide();
}

void BattleAnim::AnimationEventDelegate(AnimatedSprite&, const engine::Clip& clip, int picture) {
  const auto event = clip.events.find(picture);
  if (event == clip.events.end() || event->second != "AttackFinish") return;
  // Calls a copy, so the callback may replace or clear AttackFinishCallback while it runs.
  if (const auto callback = AttackFinishCallback) callback(*this);
}
