// The measures of the battlefield, and how effects are put on it.
//
// Each side has a space of its own, turned so that y points at the enemy. Its cells are turned
// back, so that troops stand upright.
#pragma once
#include <string_view>

#include "shell/engine_names.h"

using engine::AnimatedSprite;

namespace field {

constexpr float kMarchSpeed = 60;  // units a second at which ground, wrecks and craters fall behind
constexpr float kTroopSize = .9f;  // of the pictures in a cell

// Windows lie 1 apart, so all of the scene lies between 0 and -1; the layouts have the rest.
constexpr float kWreckDepth = -.1f, kTroopDepth = -.2f;

// Degrees around z, then x, then y. Only half turns around x and y occur: they mirror.
struct Angles {
  float x = 0, y = 0, z = 0;
};
void Rotate(Object& object, Angles angles);

// Puts an effect into its cell. Such places count in half units; below 0, z is before the troop.
void Place(Object& effect, Vec3 at);

void PlayOnce(AnimatedSprite& effect, std::string_view clip);  // nothing stays of it
inline void PlayOnce(AnimatedSprite& effect) { PlayOnce(effect, effect.clip); }

// Evenly, and is gone at the end.
void FlyTo(Object& object, Vec to, float seconds);

}  // namespace field
