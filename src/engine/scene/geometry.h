#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

struct Vec {
  float x = 0, y = 0;
  bool operator==(const Vec&) const = default;
  Vec operator+(Vec o) const { return {x + o.x, y + o.y}; }
  Vec operator-(Vec o) const { return {x - o.x, y - o.y}; }
  Vec operator*(Vec o) const { return {x * o.x, y * o.y}; }
  Vec operator*(float k) const { return {x * k, y * k}; }
  Vec operator/(float k) const { return {x / k, y / k}; }
  Vec& operator+=(Vec o) { return *this = *this + o; }
  Vec& operator-=(Vec o) { return *this = *this - o; }
  float Length() const { return std::hypot(x, y); }
};

// Smaller z is nearer to the player.
struct Vec3 {
  float x = 0, y = 0, z = 0;
  constexpr Vec3() = default;
  constexpr Vec3(float ax, float ay, float az) : x(ax), y(ay), z(az) {}  // so {x, y} is no Vec3
  bool operator==(const Vec3&) const = default;
  Vec xy() const { return {x, y}; }
};

// A rectangle, given by its middle and size; y points up.
struct Box {
  Vec at, size;
  bool operator==(const Box&) const = default;
  float left() const { return at.x - size.x / 2; }
  float right() const { return at.x + size.x / 2; }
  float bottom() const { return at.y - size.y / 2; }
  float top() const { return at.y + size.y / 2; }
  bool Has(Vec p) const { return p.x >= left() && p.x < right() && p.y >= bottom() && p.y < top(); }
  static Box Between(Vec low, Vec high) { return {(low + high) / 2, high - low}; }
  Box Joined(const Box& o) const {
    return Between({std::min(left(), o.left()), std::min(bottom(), o.bottom())},
                   {std::max(right(), o.right()), std::max(top(), o.top())});
  }
};

struct Color {
  uint8_t r = 255, g = 255, b = 255, a = 255;
  bool operator==(const Color&) const = default;
};

// Where an object's middle is, how far it is stretched (below 0: mirrored) and how far it is
// turned, in degrees, counterclockwise.
struct Placement {
  Vec at;
  Vec scale{1, 1};
  float turn = 0;

  Vec Of(Vec inner) const {  // a point of the object's own space, seen from outside
    const Vec v = inner * scale;
    if (turn == 0) return at + v;
    const float a = turn * 3.14159265f / 180, c = std::cos(a), s = std::sin(a);
    return at + Vec{v.x * c - v.y * s, v.x * s + v.y * c};
  }
  Vec Into(Vec outer) const {  // a point seen from outside, in the object's own space
    Vec v = outer - at;
    if (turn != 0) {
      const float a = -turn * 3.14159265f / 180, c = std::cos(a), s = std::sin(a);
      v = {v.x * c - v.y * s, v.x * s + v.y * c};
    }
    return {scale.x == 0 ? 0 : v.x / scale.x, scale.y == 0 ? 0 : v.y / scale.y};
  }
  Placement Of(const Placement& inner) const {
    const bool mirrored = (scale.x < 0) != (scale.y < 0);
    return {Of(inner.at), scale * inner.scale, mirrored ? turn - inner.turn : turn + inner.turn};
  }
};

}  // namespace engine
