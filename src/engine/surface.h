// Pixels in memory: 4 bytes each, their colour not multiplied with their alpha.
#pragma once
#include <SDL.h>

#include <array>
#include <memory>

#include "engine/geometry.h"

namespace engine {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

constexpr uint32_t kPixels = SDL_PIXELFORMAT_ARGB8888;

Surface NewSurface(int width, int height);  // transparent
Surface InOurPixels(SDL_Surface* taken);    // none stays none
void Tint(SDL_Surface& surface, Color tint);
void Mirror(SDL_Surface& surface, bool sideways, bool upside_down);
void LayOver(SDL_Surface& below, const SDL_Surface& above, int x, int y);
bool Opaque(const SDL_Surface& surface);
// `kept`: left, top, right and bottom edges that are not stretched, in pixels. A size smaller than
// its edges squeezes them.
Surface Stretched(const SDL_Surface& from, int width, int height, std::array<int, 4> kept = {});

inline int Round(float value) { return int(std::lround(value)); }
inline uint32_t* Row(const SDL_Surface& surface, int y) {
  return reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface.pixels) + y * surface.pitch);
}

}  // namespace engine
