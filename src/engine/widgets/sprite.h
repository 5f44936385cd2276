#pragma once
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

// A picture by name. In windows, to set its scale is to set its size.
class Sprite : public Widget {
 public:
  const std::string& art() const { return art_; }
  void SetArt(std::string art);

  void Draw(Painter& painter) override;
  Vec NaturalSize() const override { return art_.empty() ? Vec{} : ArtSize(art_); }
  bool ScaleIsSize() const override { return true; }
  bool Frames() const override { return ScaleIsSize(); }

 private:
  std::string art_;
};

// A picture in the city, on the map or in battle: it is as large as its drawing, times its scale.
class ScenePicture : public Sprite {
 public:
  bool ScaleIsSize() const override { return false; }
};

}  // namespace engine
