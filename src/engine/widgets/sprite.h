#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

// A picture by name. In windows a scale given in numbers is its size.
class Sprite : public Widget {
 public:
  const std::string& art() const { return art_; }
  void SetArt(std::string art);

  void Draw(Painter& painter) override;
  Vec Natural() const override { return art_.empty() ? Vec{} : ArtSize(art_); }
  bool ScaleIsSize() const override { return true; }
  bool Frames() const override { return ScaleIsSize(); }

 private:
  std::string art_;
};

// A picture of the city, the map or the battle: it has its drawing's size, and scale is a factor.
class ScenePicture : public Sprite {
 public:
  bool ScaleIsSize() const override { return false; }
};

}  // namespace engine
