// What components draw with, and the screen that shows it.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/geometry.h"

namespace engine {

enum class Align { kLeft, kMiddle, kRight };

struct TextLook {
  float size = 8.5f;
  bool bold = true;
  Color color{246, 234, 208};
  Align align = Align::kLeft;
  uint8_t shade = 0;   // how dark the text's shadow is; 0: it has none
  float wrap = 0;      // lines break at this width; 0: only at line breaks
  bool markup = true;  // "[RRGGBB]" and "[-]" colour what follows
  float cut = 0;       // a line wider than this ends in "…"; 0: none does
  bool operator==(const TextLook&) const = default;
};

// Measures a text, in units, without waiting for it to be drawn; markup doesn't count.
Vec TextSize(std::string_view text, const TextLook& look);
// Returns the look in which a text fits into a width: a little smaller or, failing that, cut.
TextLook FitInto(std::string_view text, TextLook look, float width);
constexpr float kLineHeight = 1.2f;  // times the size of the type
struct TextLine {
  size_t begin, end;  // in bytes; a space at which the text breaks is in neither line
};
std::vector<TextLine> TextLines(std::string_view text, const TextLook& look);  // of plain text

// The picture's own size in units; for an unknown name, that of the question mark in its place.
Vec ArtSize(std::string_view art);
bool HasArt(std::string_view art);

// Everything is in the space of the object that draws: its middle is the origin, y points up.
class Painter {
 public:
  virtual ~Painter() = default;
  // "" and "transparent" draw nothing, an unknown name a question mark, and a damaged file a plate
  // with its name. Art with cuts (see resources/art/cuts.txt) keeps its corners and stretches
  // between them, its edges on whole pixels; all other art keeps its shape inside the box.
  virtual void Picture(std::string_view art, Box where, Color tint = {}) = 0;
  // `at`: the middle of the first line's capitals, at the text's left end, middle or right end.
  virtual void Text(std::string_view text, const TextLook& look, Vec at) = 0;
  virtual void Fill(Box where, Color color) = 0;

  // Called before an object draws, with its place in screen units, the part of the screen that it
  // may draw on, and a colour by which its own are multiplied.
  virtual void Enter(const Placement& on_screen, const Box* clip, Color tint) = 0;
  virtual void Light() {}  // draws the entered object brighter
};

// ---- the screen
struct ScreenOptions {
  int width = 1280, height = 720;  // pixels
  bool window = true;              // false: drawn without a display
};
void OpenScreen(const ScreenOptions& options);  // throws std::runtime_error that says why
void CloseScreen();
bool ScreenIsOpen();
void ResizeScreen(int width, int height);  // takes the window's size in pixels
// In units: 320 high and 480 to 768 wide or, in a window narrower than 3:2, 480 wide and up to 360
// high.
Vec ScreenSize();
Vec ScreenPixels();  // the whole window's size
// Converts a point of the window, as the mouse reports it, to screen units from the lower left.
Vec ScreenPoint(int x, int y);
// How many frames per second to draw: 60, or if a graphics card draws for a faster display, a few
// more than that can show. With fewer, some frames would be seen for longer than others.
// ShowPicture waits for the display.
int ScreenRate();

Painter& BeginPicture();  // collects what is drawn
void ShowPicture();       // brings what has changed since the last frame to the screen
bool PicturesPending();   // some art is still being drawn; the next frame may look better
void WaitForPictures();   // until the screen looks its best: for screenshots and tests
void SavePicture(const std::string& file);  // the screen as PNG; throws std::runtime_error

}  // namespace engine
