// Where pictures wait to be drawn: textures of the graphics card, or pixels in memory. Small
// textures share sheets, so that many pictures can be drawn together.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/surface.h"

namespace engine {

struct Sheet {
  SDL_Texture* texture = nullptr;
  Surface pixels;  // of a single picture, where there is no graphics card
  int width = 0, height = 0;
  uint64_t used = 0;           // the last frame that needed it
  int x = 0, y = 0, line = 0;  // where the next small picture goes

  bool there() const { return texture || pixels; }  // false: it was thrown out
};

struct Spot {
  std::shared_ptr<Sheet> sheet;
  SDL_Rect part{};
};

class Sheets {
 public:
  void Open(SDL_Renderer* renderer);  // none: in memory
  void Close();                       // before the renderer is destroyed
  int largest() const { return largest_; }

  Spot Add(Surface picture, bool shared);  // the spot has no sheet if there is no room
  void Tidy(uint64_t now);                 // throws out what nobody needs, oldest first

 private:
  Spot Place(int width, int height, bool shared);
  std::shared_ptr<Sheet> New(int width, int height);
  void Drop(Sheet& sheet);

  SDL_Renderer* renderer_ = nullptr;
  int largest_ = 4096;
  std::vector<std::shared_ptr<Sheet>> all_;
  std::shared_ptr<Sheet> open_;  // takes small pictures
  size_t bytes_ = 0;
};

}  // namespace engine
