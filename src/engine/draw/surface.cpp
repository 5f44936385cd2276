#include "engine/draw/surface.h"

#include <algorithm>

namespace engine {

Surface NewSurface(int width, int height) {
  return Surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, kPixelFormat));
}

Surface ToArgb(SDL_Surface* taken) {
  Surface surface(taken);
  if (!surface || surface->format->format == kPixelFormat) return surface;
  return Surface(SDL_ConvertSurfaceFormat(surface.get(), kPixelFormat, 0));
}

Surface Premultiplied(SDL_Surface* taken) {
  Surface surface = ToArgb(taken);
  for (int y = 0; surface && y < surface->h; y++)
    for (uint32_t *p = Row(*surface, y), *end = p + surface->w; p < end; p++) {
      const uint32_t alpha = *p >> 24;
      *p = Share(*p & 0xffffff, alpha + (alpha >> 7)) | alpha << 24;
    }
  return surface;
}

bool Opaque(const SDL_Surface& surface, const SDL_Rect& part) {
  for (int y = part.y; y < part.y + part.h; y++) {
    const uint32_t* row = Row(surface, y) + part.x;
    if (std::any_of(row, row + part.w, [](uint32_t p) { return p >> 24 != 255; })) return false;
  }
  return true;
}

// Drawing without a graphics card spends its time in three loops; newer processors do eight pixels
// at once.
#if defined(__x86_64__) && !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)
#define MANY_AT_ONCE [[gnu::target_clones("avx2", "default")]]
#else
#define MANY_AT_ONCE
#endif

MANY_AT_ONCE void BlendOver(uint32_t* __restrict below, const uint32_t* __restrict above,
                            int count) {
  for (int i = 0; i < count; i++) {
    const uint32_t alpha = above[i] >> 24;
    below[i] = above[i] + Share(below[i], 256 - alpha - (alpha >> 7));
  }
}

void BlendOver(SDL_Surface& below, const SDL_Surface& above, int x, int y) {
  const int left = std::max(0, -x), right = std::min(above.w, below.w - x);
  for (int row = std::max(0, -y); row < above.h && row + y < below.h; row++)
    if (left < right)
      BlendOver(Row(below, row + y) + x + left, Row(above, row) + left, right - left);
}

MANY_AT_ONCE static void MixRows(uint32_t* __restrict out, const uint32_t* one,
                                 const uint32_t* other, uint32_t part, int count) {
  for (int i = 0; i < count; i++) out[i] = Mix(one[i], other[i], part);
}

MANY_AT_ONCE static void MixAcross(uint32_t* __restrict out, const uint32_t* __restrict row,
                                   const int* __restrict first, const uint32_t* __restrict part,
                                   int count) {
  for (int i = 0; i < count; i++) out[i] = Mix(row[first[i]], row[first[i] + 1], part[i]);
}

Stretch::Points Stretch::Find(int from, int to, int low, int high) {
  const int from_edges[] = {0, low, from - high, from};
  const int to_edges[] = {0, std::min(low, to / 2), std::max(to - high, to / 2), to};
  Points points;
  for (int i = 0; i < 3; i++) {
    const int begin = from_edges[i], length = to_edges[i + 1] - to_edges[i];
    const float last = float(std::max(from_edges[i + 1] - 1, begin));
    const float step = float(from_edges[i + 1] - begin) / float(std::max(length, 1));
    for (int at = 0; at < length; at++) {
      const float middle =
          std::clamp(float(begin) + (float(at) + .5f) * step - .5f, float(begin), last);
      points.first.push_back(int(middle));
      points.part.push_back(uint32_t((middle - std::floor(middle)) * 256));
    }
  }
  return points;
}

Stretch::Stretch(const SDL_Surface& from, int width, int height, std::array<int, 4> kept)
    : from_(from),
      across_(Find(from.w, width, kept[0], kept[2])),
      down_(Find(from.h, height, kept[1], kept[3])),
      row_(size_t(from.w) + 1) {}

void Stretch::Mirror(bool sideways, bool upside_down) {
  const auto turn = [](Points& points) {
    std::ranges::reverse(points.first);
    std::ranges::reverse(points.part);
  };
  if (sideways) turn(across_);
  if (upside_down) turn(down_);
}

void Stretch::Row(int y, int begin, int end, uint32_t* out) {
  const int above = down_.first[size_t(y)], below = std::min(above + 1, from_.h - 1);
  const int* first = across_.first.data();
  const auto [low, high] = std::minmax(first[begin], first[end - 1]);
  const int count = std::min(high + 2, from_.w) - low;
  MixRows(row_.data() + low, engine::Row(from_, above) + low, engine::Row(from_, below) + low,
          down_.part[size_t(y)], count);
  MixAcross(out, row_.data(), first + begin, across_.part.data() + begin, end - begin);
}

Surface Stretched(const SDL_Surface& from, int width, int height, std::array<int, 4> kept) {
  Surface out = NewSurface(width, height);
  Stretch stretch(from, width, height, kept);
  for (int y = 0; out && y < height; y++) stretch.Row(y, 0, width, Row(*out, y));
  return out;
}

}  // namespace engine
