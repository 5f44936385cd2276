// The fonts that everything is written in.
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
  std::unique_ptr<TTF_Font, CloseFont> type;  // null: the font is missing or damaged
  int ascent = 0;                             // pixels from the top of a line to its baseline
  int capitals = 0;                           // the height of capital letters, in pixels
};

// `eighths`: the size in eighths of a pixel. The font is valid until another one is asked for.
const Font& FontOf(bool bold, int eighths, int face = 0);

// Returns which face has the letter: 0 is the game's own, the others fill in for what it lacks.
int FaceFor(uint32_t letter);

// Returns the file of the first of these families that the folders have, or of any font; "": none.
std::string FindFont(bool bold, const std::vector<std::string>& families,
                     const std::vector<std::string>& folders);

}  // namespace engine
