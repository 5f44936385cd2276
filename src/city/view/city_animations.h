// What drives through the city and the farm.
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

// Leg after leg; `arrived` may send it off again. It passes behind what stands nearer to the
// player.
void Drive(ScenePicture& what, std::span<const Leg> legs, std::function<void()> arrived);

// A depth for what stands on the ground: the lower on the screen, the nearer.
constexpr float kDepthPerUnit = .0001f;
