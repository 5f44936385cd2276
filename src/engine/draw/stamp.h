// One thing as it is drawn on the screen's picture, in pixels.
#pragma once
#include "engine/draw/sheets.h"

namespace engine {

struct Stamp {
  const Sheet* sheet = nullptr;  // null: a filled box
  uint64_t id = 0;               // of the picture's version
  SDL_Rect part{};               // where the picture is on the sheet
  SDL_Rect where{};              // where it goes on the screen, before it is turned
  SDL_Rect touches{};            // the part of the screen that it may change
  SDL_Rect solid{};              // the part of `touches` where nothing shines through
  float turn = 0;                // degrees, clockwise
  bool mirrored = false, upside_down = false;
  Color tint{};
  bool lit = false;  // brighter by kLight 256ths
  static constexpr uint32_t kLight = 56;

  bool Plain() const {  // whether it is copied pixel by pixel
    return turn == 0 && !mirrored && !upside_down &&
           (!sheet || (where.w == part.w && where.h == part.h));
  }
};

// Draws into pixels in memory, where there is no graphics card. `visible` lies within `touches`.
void Paint(SDL_Surface& on, const Stamp& stamp, const SDL_Rect& visible);

}  // namespace engine
