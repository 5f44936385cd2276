// Finds out which parts of the screen differ from the picture before.
#pragma once
#include <SDL.h>

#include <cstdint>
#include <vector>

namespace engine {

class Damage {
 public:
  void Resize(int width, int height);  // everything differs
  // All that is drawn, from back to front. `what` stands for its whole looks; what lies below its
  // solid part may change unseen.
  void Add(const SDL_Rect& touches, const SDL_Rect& solid, uint64_t what);
  // Few rectangles, which may overlap; empty when nothing differs. Begins the next picture.
  std::vector<SDL_Rect> Take();

 private:
  bool Differs(int left, int top, int side) const;
  std::vector<SDL_Rect> Parts(int side) const;

  int width_ = 0, height_ = 0, columns_ = 0, rows_ = 0;
  std::vector<uint64_t> now_, before_;  // of each tile: everything that lies on it, in order
};

inline uint64_t Mixed(uint64_t sum, uint64_t value) {
  sum = (sum ^ value) * 0x9e3779b97f4a7c15;
  return sum ^ sum >> 29;
}

}  // namespace engine
