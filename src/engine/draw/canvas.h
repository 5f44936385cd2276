// The picture of the screen, kept between frames: a texture of the graphics card, or pixels in
// memory. Only what changed is drawn again.
#pragma once
#include <vector>

#include "engine/draw/stamp.h"

namespace engine {

constexpr Color kBeside{7, 13, 24};  // the margins beside the picture, in a window of another shape

class Canvas {
 public:
  void Open(SDL_Window* window);  // null: draws without a display
  void Close();
  bool open() const { return open_; }
  SDL_Renderer* renderer() const { return renderer_; }  // null: the picture is in memory

  void Resize(int width, int height);  // what was drawn is lost; throws std::runtime_error
  void Draw(const std::vector<Stamp>& stamps, const SDL_Rect& part);
  // Shows the picture in the window, at `at`. `all`: not just what changed, as the window has lost
  // the rest.
  void Present(const SDL_Rect& at, const std::vector<SDL_Rect>& changed, bool all);
  Surface Copy() const;

 private:
  void Send(const Stamp& stamp, const SDL_Rect& visible, bool its_light);  // to the graphics card

  bool open_ = false;
  SDL_Window* window_ = nullptr;
  SDL_Renderer* renderer_ = nullptr;
  SDL_Texture* texture_ = nullptr;
  SDL_Texture* white_ = nullptr;  // a single white pixel, for turned boxes
  Surface pixels_;
};

}  // namespace engine
