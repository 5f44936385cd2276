// Where pictures wait to be drawn: textures of the graphics card, or pixels in memory. Small
// textures share sheets, so that many pictures can be drawn together.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/surface.h"

namespace engine {

struct Sheet {
  SDL_Texture* texture = nullptr;
  Surface pixels;  // without a graphics card: the sheet's only picture
  int width = 0, height = 0;
  uint64_t used = 0;           // the last frame that needed it
  int x = 0, y = 0, line = 0;  // where the next small picture goes, and its row's height

  bool there() const { return texture || pixels; }  // false: the sheet was thrown out
};

struct Spot {
  std::shared_ptr<Sheet> sheet;
  SDL_Rect part{};
};

class Sheets {
 public:
  void Open(SDL_Renderer* renderer);  // null: pictures are kept in memory
  void Close();                       // call it before the renderer is destroyed
  int largest() const { return largest_; }

  Spot Add(Surface picture, bool shared);  // the spot has no sheet if there is no room
  void Tidy(uint64_t now);                 // frees unused sheets, and the oldest if need be

 private:
  Spot Place(int width, int height, bool shared);
  std::shared_ptr<Sheet> New(int width, int height);
  void Drop(Sheet& sheet);

  SDL_Renderer* renderer_ = nullptr;
  int largest_ = 4096;
  std::vector<std::shared_ptr<Sheet>> all_;
  std::shared_ptr<Sheet> open_;  // the shared sheet that still has room
  size_t bytes_ = 0;
};

}  // namespace engine
