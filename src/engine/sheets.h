// The renderer's textures. Small pictures share sheets, so that many can be drawn at one go.
#pragma once
#include <memory>
#include <vector>

#include "engine/surface.h"

namespace engine {

struct Sheet {
  SDL_Texture* texture = nullptr;  // none: thrown out
  int width = 0, height = 0;
  uint64_t used = 0;           // the last picture of the screen that needed it
  int x = 0, y = 0, line = 0;  // where the next small picture goes
};

struct Spot {
  std::shared_ptr<Sheet> sheet;
  SDL_Rect part{};
};

class Sheets {
 public:
  void Open(SDL_Renderer* renderer);
  void Close();  // before the renderer goes
  int largest() const { return largest_; }
  const Spot& white() const { return white_; }

  Spot Add(const SDL_Surface& picture, bool shared);  // without a sheet: there is no room for it
  void Tidy(uint64_t now);                            // throws out what nobody needs, oldest first

 private:
  Spot Place(int width, int height, bool shared);
  std::shared_ptr<Sheet> New(int width, int height);

  SDL_Renderer* renderer_ = nullptr;
  int largest_ = 4096;
  std::vector<std::shared_ptr<Sheet>> all_;
  std::shared_ptr<Sheet> open_;  // takes small pictures
  Spot white_;
  size_t bytes_ = 0;
};

}  // namespace engine
