#include "engine/draw/stamp.h"

#include <algorithm>
#include <optional>

namespace engine {
namespace {

constexpr uint32_t To256ths(uint8_t part) { return part + (part >> 7); }

void Tint(std::vector<uint32_t>& row, Color tint) {
  const uint32_t a = To256ths(tint.a);
  if (tint.r == 255 && tint.g == 255 && tint.b == 255) {
    for (uint32_t& p : row) p = Share(p, a);
    return;
  }
  const uint32_t r = To256ths(tint.r) * a >> 8, g = To256ths(tint.g) * a >> 8,
                 b = To256ths(tint.b) * a >> 8;
  const auto part = [](uint32_t pixel, int shift, uint32_t of) {
    return ((pixel >> shift & 255) * of + 128) >> 8 << shift;
  };
  for (uint32_t& p : row) p = part(p, 24, a) | part(p, 16, r) | part(p, 8, g) | part(p, 0, b);
}

void Brighten(std::vector<uint32_t>& row) {
  for (uint32_t& p : row) {
    const auto part = [p](int shift) {
      return std::min((p >> shift & 255) * (256 + Stamp::kLight) >> 8, p >> 24) << shift;
    };
    p = (p & 0xff000000) | part(16) | part(8) | part(0);
  }
}

// A stamp that is turned. Lengths are whole numbers, in 65536ths of a pixel, so that the result
// doesn't depend on where drawing began.
class Turned {
 public:
  explicit Turned(const Stamp& stamp)
      : from_(stamp.sheet ? stamp.sheet->pixels.get() : nullptr), stamp_(stamp) {
    const double angle = double(stamp.turn) * 3.14159265358979 / 180;
    cos_ = std::llround(std::cos(angle) * kOnePixel);
    sin_ = std::llround(std::sin(angle) * kOnePixel);
  }

  void Row(int y, int begin, int end, uint32_t* out) const {
    const auto& [left, top, w, h] = stamp_.where;
    for (int x = begin; x < end; x++) {
      const int64_t right = 2 * (x - left) + 1 - w, below = 2 * (y - top) + 1 - h;
      const int64_t across = (right * cos_ + below * sin_) / 2,
                    down = (below * cos_ - right * sin_) / 2;
      const uint32_t inside = Inside(across, w) * Inside(down, h) >> 8;
      *out++ = inside == 0 ? 0 : Share(Seen(across, down), inside);
    }
  }

 private:
  static constexpr int64_t kOnePixel = 65536;

  // Returns how much of a pixel lies inside the stamp's width or height, in 256ths.
  static uint32_t Inside(int64_t from_middle, int length) {
    return uint32_t(
        std::clamp((length + 1) * kOnePixel / 2 - std::abs(from_middle), int64_t(0), kOnePixel) >>
        8);
  }

  uint32_t Seen(int64_t across, int64_t down) const {
    if (!from_) return 0xffffffff;
    const auto point = [](int64_t from_middle, bool mirrored, int length, int source) {
      const int64_t at = (mirrored ? -from_middle : from_middle) + length * kOnePixel / 2;
      return std::clamp(at * source / length - kOnePixel / 2, int64_t(0), (source - 1) * kOnePixel);
    };
    const int64_t u = point(across, stamp_.mirrored, stamp_.where.w, from_->w);
    const int64_t v = point(down, stamp_.upside_down, stamp_.where.h, from_->h);
    const int x = int(u / kOnePixel), y = int(v / kOnePixel), x2 = std::min(x + 1, from_->w - 1);
    const uint32_t *row = engine::Row(*from_, y),
                   *next = engine::Row(*from_, std::min(y + 1, from_->h - 1));
    const auto part = uint32_t(u >> 8 & 255);
    return Mix(Mix(row[x], row[x2], part), Mix(next[x], next[x2], part), uint32_t(v >> 8 & 255));
  }

  const SDL_Surface* from_;
  const Stamp& stamp_;
  int64_t cos_, sin_;
};

}  // namespace

void Paint(SDL_Surface& on, const Stamp& stamp, const SDL_Rect& visible) {
  const bool plain = stamp.Plain(), tinted = stamp.tint != Color{};
  std::vector<uint32_t> row(size_t(visible.w));
  std::optional<Stretch> stretch;
  std::optional<Turned> turned;
  if (stamp.turn != 0) {
    turned.emplace(stamp);
  } else if (!stamp.sheet) {
    std::fill(row.begin(), row.end(), 0xffffffff);
    Tint(row, stamp.tint);
  } else if (!plain) {
    stretch.emplace(*stamp.sheet->pixels, stamp.where.w, stamp.where.h);
    stretch->Mirror(stamp.mirrored, stamp.upside_down);
  }
  const int left = visible.x - stamp.where.x;
  for (int y = visible.y; y < visible.y + visible.h; y++) {
    const uint32_t* from = row.data();
    if (turned)
      turned->Row(y, visible.x, visible.x + visible.w, row.data());
    else if (stretch)
      stretch->Row(y - stamp.where.y, left, left + visible.w, row.data());
    else if (stamp.sheet)
      from = Row(*stamp.sheet->pixels, y - stamp.where.y) + left;
    if ((tinted || stamp.lit) && (stamp.sheet || turned)) {
      if (from != row.data()) std::copy_n(from, visible.w, row.data());
      if (tinted) Tint(row, stamp.tint);
      if (stamp.lit) Brighten(row);
      from = row.data();
    }
    uint32_t* to = Row(on, y) + visible.x;
    if (Within(visible, stamp.solid))
      std::copy_n(from, visible.w, to);
    else
      BlendOver(to, from, visible.w);
  }
}

}  // namespace engine
