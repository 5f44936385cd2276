// One thing as it is drawn on the screen's picture, in pixels.
#pragma once
#include "engine/draw/sheets.h"

namespace engine {

struct Stamp {
  const Sheet* sheet = nullptr;  // none: a filled box
  uint64_t id = 0;               // of the picture
  SDL_Rect part{};               // of the sheet
  SDL_Rect where{};              // before it is turned
  SDL_Rect touches{};            // what it changes at most
  SDL_Rect solid{};              // of that: nothing shines through there
  float turn = 0;                // degrees, clockwise
  bool mirrored = false, upside_down = false;
  Color tint{};
  bool lit = false;  // brighter by kLight 256ths
  static constexpr uint32_t kLight = 56;

  bool Plain() const {  // copied pixel by pixel
    return turn == 0 && !mirrored && !upside_down &&
           (!sheet || (where.w == part.w && where.h == part.h));
  }
};

// Draws into pixels in memory, where there is no graphics card. `visible` lies within `touches`.
void Paint(SDL_Surface& on, const Stamp& stamp, const SDL_Rect& visible);

}  // namespace engine
