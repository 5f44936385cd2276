// The open screen, as seen by the code that draws on it.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/canvas.h"
#include "engine/draw/drawing.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture_workers.h"
#include "engine/draw/sheets.h"

namespace engine {

struct Screen {
  SDL_Window* window = nullptr;
  class Canvas canvas {};  // not the function of that name, in scene/world.h
  bool lost = true;        // the window doesn't show the picture yet, or has lost it

  int width = 1280, height = 720;  // of the window, in pixels
  SDL_Rect at{};                   // where the picture lies in the window
  float scale = 2.25f;             // pixels per unit
  uint64_t settled = 0;   // in ticks: until then the player may still be resizing the window
  uint64_t begun = 0;     // in ticks: when the last new view was to appear
  uint64_t held = 0;      // in ticks: until then no incomplete picture is shown
  bool awaited = false;   // pictures are incomplete until the server's answer has changed the view
  bool holding = false;   // the old picture is still shown, as the new one is incomplete
  uint64_t pictures = 1;  // frames shown so far, including this one

  Sheets sheets{};
  std::unique_ptr<PictureWorkers> workers{};
  std::vector<Job> orders{};  // this frame's jobs for the workers
  bool unfinished = false;    // some of this frame will look better soon

  // Cut frames are drawn at a whole number of pixels per unit, which keeps their edges sharp.
  int Whole(float stretch) const { return std::max(1, Round(scale * stretch - .01f)); }
};

Screen& TheScreen();
void PictureResized();  // has the whole picture drawn anew, and prepares cut art for its new size
void ForgetDrawings();  // call it before the screen closes

}  // namespace engine
