// The type that everything is written in.
#pragma once
#include <SDL_ttf.h>

#include <string>
#include <vector>

namespace engine {

struct Font {
  TTF_Font* type = nullptr;  // none: this machine has no fonts
  int ascent = 0;            // pixels from the top of a line to its foot line
  int capitals = 0;          // their height
};

// `eighths`: the size in eighths of a pixel.
const Font& FontOf(bool bold, int eighths);

// The game's own type, or the best there is in these folders; "": none.
std::string FindFont(bool bold, const std::vector<std::string>& folders);

}  // namespace engine
