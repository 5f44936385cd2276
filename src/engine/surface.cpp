#include "engine/surface.h"

#include <vector>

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

// Which two pixels of the source make one of the result, and how much of the second, in 256ths.
struct Blend {
  int first, second;
  uint32_t part;
};

static std::vector<Blend> Blends(int from, int to, int low, int high) {
  const int from_edges[] = {0, low, from - high, from};
  const int to_edges[] = {0, std::min(low, to / 2), std::max(to - high, to / 2), to};
  std::vector<Blend> blends;
  for (int i = 0; i < 3; i++) {
    const int begin = from_edges[i], last = from_edges[i + 1] - 1,
              length = to_edges[i + 1] - to_edges[i];
    const float step = float(last + 1 - begin) / float(std::max(length, 1));
    for (int at = 0; at < length; at++) {
      const float middle = std::max((float(at) + .5f) * step - .5f, 0.f);
      const int first = std::min(begin + int(middle), std::max(last, 0));
      blends.push_back({first, std::max(std::min(first + 1, last), first),
                        uint32_t((middle - std::floor(middle)) * 256)});
    }
  }
  return blends;
}

static uint32_t Mix(uint32_t a, uint32_t b, uint32_t part) {
  if (a == b) return a;
  constexpr uint32_t kOdd = 0xff00ff;
  const uint32_t odd = ((a & kOdd) * (256 - part) + (b & kOdd) * part) >> 8 & kOdd;
  const uint32_t even = (a >> 8 & kOdd) * (256 - part) + (b >> 8 & kOdd) * part;
  return odd | (even & ~kOdd);
}

Surface Stretched(const SDL_Surface& from, int width, int height, std::array<int, 4> kept) {
  Surface out = NewSurface(width, height);
  if (!out) return out;
  const auto across = Blends(from.w, width, kept[0], kept[2]);
  const auto down = Blends(from.h, height, kept[1], kept[3]);
  std::vector<uint32_t> row(size_t(from.w));
  for (int y = 0; y < height; y++) {
    const Blend& rows = down[size_t(y)];
    const uint32_t *first = Row(from, rows.first), *second = Row(from, rows.second);
    for (size_t x = 0; x < row.size(); x++) row[x] = Mix(first[x], second[x], rows.part);
    uint32_t* to = Row(*out, y);
    for (const Blend& blend : across)
      *to++ = Mix(row[size_t(blend.first)], row[size_t(blend.second)], blend.part);
  }
  return out;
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
