#pragma once
#include "engine/draw/painter.h"

// The screen is 4:3 while this lives.
struct Tablet {
  Tablet() { Shape(1024, 768); }
  ~Tablet() { Shape(1280, 720); }

  // A screen that is closed keeps its shape, and nothing has to be drawn.
  static void Shape(int width, int height) {
    if (engine::ScreenIsOpen()) return engine::ResizeScreen(width, height);
    engine::OpenScreen({width, height, false});
    engine::CloseScreen();
  }
};
