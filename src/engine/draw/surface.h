// Pixels in memory: 4 bytes each, their colour multiplied with their alpha.
#pragma once
#include <SDL.h>

#include <array>
#include <memory>
#include <vector>

#include "engine/scene/geometry.h"

namespace engine {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

constexpr uint32_t kPixelFormat = SDL_PIXELFORMAT_ARGB8888;

Surface NewSurface(int width, int height);  // transparent
Surface ToArgb(SDL_Surface* taken);         // the picture in kPixelFormat
Surface Premultiplied(SDL_Surface* taken);  // in kPixelFormat, with colours multiplied by alpha
bool Opaque(const SDL_Surface& surface, const SDL_Rect& part);
void BlendOver(SDL_Surface& below, const SDL_Surface& above, int x, int y);
// `kept`: left, top, right and bottom edges that are not stretched, in pixels. A size smaller than
// its edges squeezes them.
Surface Stretched(const SDL_Surface& from, int width, int height, std::array<int, 4> kept = {});

inline bool Within(const SDL_Rect& inner, const SDL_Rect& outer) {
  return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.w <= outer.x + outer.w &&
         inner.y + inner.h <= outer.y + outer.h;
}

inline int Round(float value) { return int(std::lround(value)); }
inline uint32_t* Row(const SDL_Surface& surface, int y) {
  return reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface.pixels) + y * surface.pitch);
}

// ---- single pixels and rows of them
// Two of a pixel's four bytes are calculated at once: kEveryOtherByte masks them, kRounding rounds
// them.
constexpr uint32_t kEveryOtherByte = 0xff00ff, kRounding = 0x800080;
inline uint32_t Share(uint32_t pixel, uint32_t part) {  // `part` is in 256ths
  return (((pixel & kEveryOtherByte) * part + kRounding) >> 8 & kEveryOtherByte) |
         (((pixel >> 8 & kEveryOtherByte) * part + kRounding) & ~kEveryOtherByte);
}
inline uint32_t Mix(uint32_t a, uint32_t b, uint32_t part_of_b) {
  const uint32_t part = 256 - part_of_b;
  return (((a & kEveryOtherByte) * part + (b & kEveryOtherByte) * part_of_b + kRounding) >> 8 &
          kEveryOtherByte) |
         (((a >> 8 & kEveryOtherByte) * part + (b >> 8 & kEveryOtherByte) * part_of_b + kRounding) &
          ~kEveryOtherByte);
}
void BlendOver(uint32_t* below, const uint32_t* above, int count);

// A surface in another size, row by row.
class Stretch {
 public:
  Stretch(const SDL_Surface& from, int width, int height, std::array<int, 4> kept = {});
  void Mirror(bool sideways, bool upside_down);
  void Row(int y, int begin, int end, uint32_t* out);

 private:
  struct Points {  // where each pixel lies between two of the source
    std::vector<int> first;
    std::vector<uint32_t> part;  // the next source pixel's share, in 256ths
  };
  static Points Find(int from, int to, int low, int high);

  const SDL_Surface& from_;
  Points across_, down_;
  std::vector<uint32_t> row_;
};

}  // namespace engine
