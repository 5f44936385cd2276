// Pictures that were drawn from SVG once, kept on disk for the next start.
#pragma once
#include <string>

#include "engine/draw/surface.h"
#include "engine/platform/files.h"

namespace engine {

class PictureCache {
 public:
  explicit PictureCache(std::string folder = CacheFolder() + "/pictures");

  // Returns null if the picture isn't there or is damaged. `source`: the whole text of the art, so
  // that changed art is drawn anew.
  Surface Read(const std::string& source, int width, int height) const;
  void Write(const std::string& source, const SDL_Surface& picture) const;
  void Trim() const;  // deletes the oldest pictures if the cache has grown too large

 private:
  std::string File(const std::string& source, int width, int height) const;
  std::string folder_;
};

}  // namespace engine
