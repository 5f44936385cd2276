#include "engine/surface.h"

namespace engine {

Surface NewSurface(int width, int height) {
  return Surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, kPixels));
}

Surface InOurPixels(SDL_Surface* taken) {
  Surface surface(taken);
  if (!surface || surface->format->format == kPixels) return surface;
  return Surface(SDL_ConvertSurfaceFormat(surface.get(), kPixels, 0));
}

static uint32_t Times(uint32_t a, uint32_t b) {  // a * b / 255, rounded
  const uint32_t x = a * b + 128;
  return (x + (x >> 8)) >> 8;
}

void Tint(SDL_Surface& surface, Color tint) {
  if (tint == Color{}) return;
  for (int y = 0; y < surface.h; y++) {
    uint32_t* row = Row(surface, y);
    for (int x = 0; x < surface.w; x++) {
      const uint32_t p = row[x];
      row[x] = Times(p >> 24, tint.a) << 24 | Times(p >> 16 & 255, tint.r) << 16 |
               Times(p >> 8 & 255, tint.g) << 8 | Times(p & 255, tint.b);
    }
  }
}

void Mirror(SDL_Surface& surface, bool sideways, bool upside_down) {
  if (sideways)
    for (int y = 0; y < surface.h; y++) std::reverse(Row(surface, y), Row(surface, y) + surface.w);
  if (upside_down)
    for (int y = 0; y < surface.h / 2; y++)
      std::swap_ranges(Row(surface, y), Row(surface, y) + surface.w,
                       Row(surface, surface.h - 1 - y));
}

// SDL's own blending darkens what it lays on transparent pixels.
void LayOver(SDL_Surface& below, const SDL_Surface& above, int left, int top) {
  for (int y = std::max(0, -top); y < above.h && y + top < below.h; y++) {
    const uint32_t* from = Row(above, y);
    uint32_t* to = Row(below, y + top);
    for (int x = std::max(0, -left); x < above.w && x + left < below.w; x++) {
      const uint32_t a = from[x], b = to[x + left], alpha = a >> 24;
      if (alpha == 0) continue;
      const uint32_t shining = Times(b >> 24, 255 - alpha), whole = alpha + shining;
      const auto mix = [&](int shift) {
        const uint32_t sum = (a >> shift & 255) * alpha + (b >> shift & 255) * shining;
        return (sum + whole / 2) / whole << shift;
      };
      to[x + left] = shining == 0 ? a : whole << 24 | mix(16) | mix(8) | mix(0);
    }
  }
}

bool Opaque(const SDL_Surface& surface) {
  for (int y = 0; y < surface.h; y++) {
    const uint32_t* row = Row(surface, y);
    for (int x = 0; x < surface.w; x++)
      if (row[x] >> 24 != 255) return false;
  }
  return true;
}

}  // namespace engine
