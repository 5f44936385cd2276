// Stands in until there is a screen.
#include "engine/painter.h"

namespace engine {
namespace {
struct NoPainter : Painter {
  void Picture(std::string_view, Box, Color) override {}
  void Text(std::string_view, const TextLook&, Vec) override {}
  void Fill(Box, Color) override {}
  void Enter(const Placement&, const Box*, Color) override {}
};
}  // namespace

[[gnu::weak]] Vec ScreenSize() { return {569, 320}; }
[[gnu::weak]] bool PicturesPending() { return false; }
[[gnu::weak]] Painter& BeginPicture() {
  static NoPainter painter;
  return painter;
}
[[gnu::weak]] void ShowPicture() {}

}  // namespace engine
