// The measures of the battlefield, and how effects are put on it.
//
// Each side has a space of its own, rotated so that y points at the enemy. Its cells are rotated
// back, so that troops stand upright.
#pragma once
#include <string_view>

#include "shell/engine_names.h"

using engine::AnimatedSprite;

namespace field {

constexpr float kMarchSpeed = 60;  // units/s at which ground, wrecks and craters fall behind
constexpr float kTroopSize = .9f;  // the scale of the pictures in a cell

// Windows are 1 apart in depth, so the whole scene lies between 0 and -1. The layouts have the
// other depths.
constexpr float kWreckDepth = -.1f, kTroopDepth = -.2f;

// Degrees around z, then x, then y. Only half turns around x and y occur: they mirror.
struct Angles {
  float x = 0, y = 0, z = 0;
};
void Rotate(Object& object, Angles angles);

// Places an effect in its cell. x and y are in half units; a negative z is in front of the troop.
void Place(Object& effect, Vec3 at);

void PlayOnce(AnimatedSprite& effect, std::string_view clip);  // when the clip ends, shows nothing
inline void PlayOnce(AnimatedSprite& effect) { PlayOnce(effect, effect.clip); }

// Moves an object at constant speed, and destroys it when it arrives.
void FlyTo(Object& object, Vec to, float seconds);

}  // namespace field
