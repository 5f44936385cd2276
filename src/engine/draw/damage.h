// Finds out which parts of the screen differ from the previous frame.
#pragma once
#include <SDL.h>

#include <cstdint>
#include <vector>

namespace engine {

class Damage {
 public:
  void Resize(int width, int height);  // the next frame differs everywhere
  // Call it for everything that is drawn, from back to front. `what` is a hash of everything that
  // affects its looks. Whatever lies below its solid part may change unnoticed.
  void Add(const SDL_Rect& touches, const SDL_Rect& solid, uint64_t what);
  // Returns what differs, as a few rectangles that may overlap, and begins the next frame.
  std::vector<SDL_Rect> Take();

 private:
  bool Differs(int left, int top, int side) const;
  std::vector<SDL_Rect> Parts(int side) const;

  int width_ = 0, height_ = 0, columns_ = 0, rows_ = 0;
  std::vector<uint64_t> now_, before_;  // for each tile, a hash of what lies on it
};

inline uint64_t Mixed(uint64_t sum, uint64_t value) {
  sum = (sum ^ value) * 0x9e3779b97f4a7c15;
  return sum ^ sum >> 29;
}

}  // namespace engine
