#include "engine/surface.h"

#include <algorithm>

namespace engine {

Surface NewSurface(int width, int height) {
  return Surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, kPixels));
}

Surface InOurOrder(SDL_Surface* taken) {
  Surface surface(taken);
  if (!surface || surface->format->format == kPixels) return surface;
  return Surface(SDL_ConvertSurfaceFormat(surface.get(), kPixels, 0));
}

Surface Multiplied(SDL_Surface* taken) {
  Surface surface = InOurOrder(taken);
  for (int y = 0; surface && y < surface->h; y++)
    for (uint32_t *p = Row(*surface, y), *end = p + surface->w; p < end; p++) {
      const uint32_t alpha = *p >> 24;
      *p = Share(*p & 0xffffff, alpha + (alpha >> 7)) | alpha << 24;
    }
  return surface;
}

bool Opaque(const SDL_Surface& surface) {
  for (int y = 0; y < surface.h; y++) {
    const uint32_t* row = Row(surface, y);
    if (std::any_of(row, row + surface.w, [](uint32_t p) { return p >> 24 != 255; })) return false;
  }
  return true;
}

// The software renderer spends its time here; newer processors do eight pixels at once.
#if defined(__x86_64__) && !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)
[[gnu::target_clones("avx2", "default")]]
#endif
void LayOver(uint32_t* __restrict below, const uint32_t* __restrict above, int count) {
  for (int i = 0; i < count; i++) {
    const uint32_t alpha = above[i] >> 24;
    below[i] = above[i] + Share(below[i], 256 - alpha - (alpha >> 7));
  }
}

void LayOver(SDL_Surface& below, const SDL_Surface& above, int x, int y) {
  const int left = std::max(0, -x), right = std::min(above.w, below.w - x);
  for (int row = std::max(0, -y); row < above.h && row + y < below.h; row++)
    if (left < right) LayOver(Row(below, row + y) + x + left, Row(above, row) + left, right - left);
}

std::vector<Stretch::Blend> Stretch::Blends(int from, int to, int low, int high) {
  const int from_edges[] = {0, low, from - high, from};
  const int to_edges[] = {0, std::min(low, to / 2), std::max(to - high, to / 2), to};
  std::vector<Blend> blends;
  blends.reserve(size_t(to));
  for (int i = 0; i < 3; i++) {
    const int begin = from_edges[i], last = std::max(from_edges[i + 1] - 1, begin);
    const int length = to_edges[i + 1] - to_edges[i];
    const float step = float(from_edges[i + 1] - begin) / float(std::max(length, 1));
    for (int at = 0; at < length; at++) {
      const float middle = std::max((float(at) + .5f) * step - .5f, 0.f);
      const int first = std::min(begin + int(middle), last);
      blends.push_back(
          {first, std::min(first + 1, last), uint32_t((middle - std::floor(middle)) * 256)});
    }
  }
  return blends;
}

Stretch::Stretch(const SDL_Surface& from, int width, int height, std::array<int, 4> kept)
    : from_(from),
      across_(Blends(from.w, width, kept[0], kept[2])),
      down_(Blends(from.h, height, kept[1], kept[3])),
      row_(size_t(from.w)) {}

void Stretch::Mirror(bool sideways, bool upside_down) {
  if (sideways) std::reverse(across_.begin(), across_.end());
  if (upside_down) std::reverse(down_.begin(), down_.end());
}

void Stretch::Row(int y, int begin, int end, uint32_t* out) {
  const Blend& rows = down_[size_t(y)];
  const uint32_t *first = engine::Row(from_, rows.first), *second = engine::Row(from_, rows.second);
  const auto [low, high] =
      std::minmax(across_[size_t(begin)].first, across_[size_t(end - 1)].first);
  for (int x = low; x <= std::min(high + 1, from_.w - 1); x++)
    row_[size_t(x)] = Mix(first[x], second[x], rows.part);
  for (int x = begin; x < end; x++) {
    const Blend& blend = across_[size_t(x)];
    *out++ = Mix(row_[size_t(blend.first)], row_[size_t(blend.second)], blend.part);
  }
}

Surface Stretched(const SDL_Surface& from, int width, int height, std::array<int, 4> kept) {
  Surface out = NewSurface(width, height);
  Stretch stretch(from, width, height, kept);
  for (int y = 0; out && y < height; y++) stretch.Row(y, 0, width, Row(*out, y));
  return out;
}

}  // namespace engine
