#include "engine/draw/screen.h"

#include <SDL_image.h>
#include <malloc.h>

#include <stdexcept>

#include "engine/platform/resources.h"

namespace engine {
namespace {

constexpr float kMinWidth = 480, kMinHeight = 320, kMaxHeight = 360;  // units
constexpr float kMaxShape = 2.4f;  // the picture's width to its height

constexpr int kResizeMilliseconds = 200;  // after a resize, another may follow within this time

float units_high = kMinHeight;
float shape = 16 / 9.f;

[[noreturn]] void Fail(const std::string& what) {
  throw std::runtime_error(what + ": " + SDL_GetError());
}

int WatchEvent(void*, SDL_Event* event) {
  const bool uncovered =
      event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED;
  if (uncovered || event->type == SDL_RENDER_TARGETS_RESET) TheScreen().lost = true;
  if (event->type == SDL_RENDER_TARGETS_RESET) PictureResized();
  return 1;
}

int IsNotHiding(void*, SDL_Event* event) {
  return event->type != SDL_WINDOWEVENT || event->window.event != SDL_WINDOWEVENT_HIDDEN;
}

void LayOut() {
  Screen& screen = TheScreen();
  shape = std::clamp(float(screen.width) / float(screen.height), kMinWidth / kMaxHeight, kMaxShape);
  units_high = std::clamp(kMinWidth / shape, kMinHeight, kMaxHeight);
  if (!screen.canvas.open()) return;
  const int w = std::min(screen.width, Round(float(screen.height) * shape));
  const int h = std::min(screen.height, Round(float(screen.width) / shape));
  screen.at = {(screen.width - w) / 2, (screen.height - h) / 2, std::max(w, 1), std::max(h, 1)};
  screen.scale = float(screen.at.h) / units_high;
  screen.canvas.Resize(screen.at.w, screen.at.h);
  PictureResized();
}

SDL_Window* OpenWindow(const ScreenOptions& options) {
  // Otherwise the input method's text comes in pieces of ten letters.
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  // Otherwise the click with which players come back from another window would tap nothing.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  // Where SDL 3 stands in for SDL 2, it would otherwise measure windows on Wayland in pixels: ours
  // would open at half its size on a display that is scaled to 200 %.
  SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("cannot reach the display");
  SDL_EnableScreenSaver();  // an idle city must not keep the screen awake
  SDL_Rect room{0, 0, options.width, options.height};
  SDL_GetDisplayUsableBounds(0, &room);  // what the desktop's panels leave free
  room.h -= 40;                          // for the title bar
  const int width = std::min(options.width, room.w), height = std::min(options.height, room.h);
  SDL_Window* window =
      SDL_CreateWindow("Quendirt", room.x + (room.w - width) / 2, room.y + (room.h - height) / 2,
                       width, height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) Fail("cannot open a window");
  const Surface icon(IMG_Load(ResourcePath("art/guild_flag.svg").c_str()));
  if (icon) SDL_SetWindowIcon(window, icon.get());
  SDL_AddEventWatch(WatchEvent, nullptr);
  return window;
}

}  // namespace

Screen& TheScreen() {
  static Screen screen;
  return screen;
}

void OpenScreen(const ScreenOptions& options) {
  CloseScreen();
  // Keep freed memory: pictures come and go, and getting it from the system anew costs more than
  // drawing them.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 256 << 20);
  Screen& screen = TheScreen();
  try {
    if (options.window) screen.window = OpenWindow(options);
    screen.canvas.Open(screen.window);
    // Opening the canvas may have SDL recreate the window, which forgets its minimum size, and
    // reports that it was hidden: the game would let go of the sound device for that.
    if (screen.window) SDL_SetWindowMinimumSize(screen.window, 480, 270);
    SDL_FilterEvents(IsNotHiding, nullptr);
    screen.sheets.Open(screen.canvas.renderer());
    screen.workers = std::make_unique<PictureWorkers>();
    ResizeScreen(options.width, options.height);
  } catch (...) {
    CloseScreen();
    throw;
  }
}

void CloseScreen() {
  Screen& screen = TheScreen();
  SDL_DelEventWatch(WatchEvent, nullptr);
  screen.workers.reset();
  ForgetDrawings();
  screen.sheets.Close();
  screen.canvas.Close();
  if (screen.window) {
    SDL_DestroyWindow(screen.window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  screen = Screen{.pictures = screen.pictures + 1};
  LayOut();
}

bool ScreenIsOpen() { return TheScreen().canvas.open(); }

void ResizeScreen(int width, int height) {
  Screen& screen = TheScreen();
  screen.width = std::max(width, 1);
  screen.height = std::max(height, 1);
  if (screen.window) {
    // The desktop decides. Insisting on a size that is already out of date would fight the player.
    SDL_GetWindowSizeInPixels(screen.window, &screen.width, &screen.height);
    if (screen.at.w > 0) screen.settled = SDL_GetTicks64() + kResizeMilliseconds;
  }
  LayOut();
}

Vec ScreenSize() { return {units_high * shape, units_high}; }

Vec ScreenPixels() { return {float(TheScreen().width), float(TheScreen().height)}; }

Vec ScreenPoint(int x, int y) {
  const Screen& screen = TheScreen();
  int w = screen.width, h = screen.height;
  if (screen.window) SDL_GetWindowSize(screen.window, &w, &h);
  const float dots = float(screen.width) / float(std::max(w, 1));  // pixels per desktop unit
  return {(float(x) * dots - float(screen.at.x)) / screen.scale,
          (float(screen.at.y + screen.at.h) - float(y) * dots) / screen.scale};
}

int ScreenRate() {
  constexpr int kUsual = 60;
  const Screen& screen = TheScreen();
  SDL_DisplayMode mode{};  // if it cannot be found out, the rate stays 0
  if (screen.canvas.renderer())
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(screen.window), &mode);
  return mode.refresh_rate > kUsual ? mode.refresh_rate * 21 / 20 : kUsual;
}

void SavePicture(const std::string& file) {
  const Screen& screen = TheScreen();
  if (!screen.canvas.open()) throw std::runtime_error("cannot write " + file + ": no screen");
  const Surface picture = screen.canvas.Copy();
  Surface out(
      SDL_CreateRGBSurfaceWithFormat(0, screen.width, screen.height, 24, SDL_PIXELFORMAT_RGB24));
  if (!picture || !out) Fail("cannot write " + file);
  SDL_FillRect(out.get(), nullptr, SDL_MapRGB(out->format, kBeside.r, kBeside.g, kBeside.b));
  SDL_SetSurfaceBlendMode(picture.get(), SDL_BLENDMODE_NONE);
  SDL_Rect at = screen.at;
  SDL_BlitSurface(picture.get(), nullptr, out.get(), &at);
  SDL_RWops* png = SDL_RWFromFile(file.c_str(), "wb");
  const bool drawn = png && IMG_SavePNG_RW(out.get(), png, false) == 0;
  // A full disk may only show when the rest is written.
  const bool closed = png && SDL_RWclose(png) == 0;
  if (!drawn || !closed) Fail("cannot write " + file);
}

}  // namespace engine
