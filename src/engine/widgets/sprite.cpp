#include "engine/widgets/sprite.h"

namespace engine {

void Sprite::SetArt(std::string art) {
  const bool same_size = ArtSize(art) == ArtSize(art_);
  if (Take(art_, std::move(art)) && !same_size) object().Changed();
}

void Sprite::Draw(Painter& painter) {
  if (!art_.empty()) painter.Picture(art_, {{}, object().size()});
}

}  // namespace engine
