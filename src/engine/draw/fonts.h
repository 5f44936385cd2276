// The type that everything is written in.
#pragma once
#include <SDL_ttf.h>

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct CloseFont {
  void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};

struct Font {
  std::unique_ptr<TTF_Font, CloseFont> type;  // none: this machine has no fonts
  int ascent = 0;                             // pixels from the top of a line to its foot line
  int capitals = 0;                           // their height
};

// `eighths`: the size in eighths of a pixel. Stays until another one is asked for.
const Font& FontOf(bool bold, int eighths, int face = 0);

// Which face has that letter: 0 is the game's own, the others stand in for what it lacks.
int FaceFor(uint32_t letter);

// The game's own type, or the best there is in these folders; "": none.
std::string FindFont(bool bold, const std::vector<std::string>& folders);

}  // namespace engine
