// The vehicles that drive through the city and the farm.
#pragma once
#include <functional>
#include <span>

#include "shell/engine_names.h"

struct Leg {
  const char* art;
  Vec from, to;
  float seconds;
  float delay = 0;
};

// Moves `what` along the legs, then calls `arrived`, which may send it off again. It passes behind
// anything that is nearer to the viewer.
void Drive(ScenePicture& what, std::span<const Leg> legs, std::function<void()> arrived);

// Depth per unit of height, for what stands on the ground: the lower on the screen, the nearer.
constexpr float kDepthPerUnit = .0001f;
