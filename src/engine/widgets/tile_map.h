#pragma once
#include <string>
#include <vector>

#include "engine/widgets/widget.h"

namespace engine {

// Ground made of pictures that lie side by side. The pattern repeats until its object is covered.
class TileMap : public Widget {
 public:
  // `art`: row by row from the upper left.
  void SetTiles(std::vector<std::string> art, int columns, Vec tile);
  void Slide(Vec offset) { Take(offset_, offset); }  // sets how far the whole ground is moved

  void Draw(Painter& painter) override;

 private:
  std::vector<std::string> art_;
  int columns_ = 1;
  Vec tile_, offset_;
};

}  // namespace engine
