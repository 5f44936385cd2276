#pragma once
#include "engine/draw/painter.h"

// The screen is 4:3 while this lives.
struct Tablet {
  Tablet() { engine::ResizeScreen(1024, 768); }
  ~Tablet() { engine::ResizeScreen(1280, 720); }
};
