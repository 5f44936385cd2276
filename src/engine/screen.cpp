#include "engine/screen.h"

#include <SDL_image.h>
#include <malloc.h>

#include <stdexcept>

#include "engine/text.h"

namespace engine {
namespace {

constexpr float kNarrowest = 480, kWidest = 16 / 9.f;  // units; width to height
constexpr Color kBeside{7, 13, 24};                    // where the window has another shape

float units_high = 320;
float wanted_shape = kWidest;

float Shape() { return std::clamp(wanted_shape, kNarrowest / units_high, kWidest); }

[[noreturn]] void Fail(const std::string& what) {
  throw std::runtime_error(what + ": " + SDL_GetError());
}

int SeeEvent(void*, SDL_Event* event) {
  const bool uncovered =
      event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED;
  if (uncovered || event->type == SDL_RENDER_TARGETS_RESET) TheScreen().lost = true;
  if (event->type == SDL_RENDER_TARGETS_RESET) PictureResized();
  return 1;
}

void LayOut() {
  Screen& screen = TheScreen();
  if (!screen.renderer) return;
  const float shape = Shape();
  const int w = std::min(screen.width, Round(float(screen.height) * shape));
  const int h = std::min(screen.height, Round(float(screen.width) / shape));
  screen.at = {(screen.width - w) / 2, (screen.height - h) / 2, std::max(w, 1), std::max(h, 1)};
  screen.scale = float(screen.at.h) / units_high;
  SDL_DestroyTexture(screen.picture);
  screen.picture = SDL_CreateTexture(screen.renderer, kPixels, SDL_TEXTUREACCESS_TARGET,
                                     screen.at.w, screen.at.h);
  if (!screen.picture) Fail("no room for the screen's picture");
  PictureResized();
}

void OpenWindow(Screen& screen, const ScreenOptions& options) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("cannot reach the display");
  screen.window =
      SDL_CreateWindow("Quendirt", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                       options.height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!screen.window) Fail("cannot open a window");
  SDL_SetWindowMinimumSize(screen.window, 480, 270);
  screen.renderer = SDL_CreateRenderer(
      screen.window, -1,
      SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE);
  if (!screen.renderer)
    screen.renderer = SDL_CreateRenderer(screen.window, -1, SDL_RENDERER_SOFTWARE);
  if (!screen.renderer) Fail("cannot draw into the window");
  SDL_GetRendererOutputSize(screen.renderer, &screen.width, &screen.height);
  SDL_AddEventWatch(SeeEvent, nullptr);
}

}  // namespace

Screen& TheScreen() {
  static Screen screen;
  return screen;
}

void OpenScreen(const ScreenOptions& options) {
  CloseScreen();
  // Pictures come and go: getting their memory from the system costs more than drawing them.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 256 << 20);
  Screen& screen = TheScreen();
  screen.width = std::max(options.width, 1);
  screen.height = std::max(options.height, 1);
  wanted_shape = float(screen.width) / float(screen.height);
  try {
    if (options.window) {
      OpenWindow(screen, options);
    } else {
      // Everything is drawn into a texture of its own; the renderer only asks for some surface.
      static const Surface surface = NewSurface(1, 1);
      screen.renderer = SDL_CreateSoftwareRenderer(surface.get());
      if (!screen.renderer) Fail("cannot draw");
    }
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(screen.renderer, &info);
    screen.software = info.flags & SDL_RENDERER_SOFTWARE;
    screen.sheets.Open(screen.renderer);
    screen.workers = std::make_unique<PictureWorkers>();
    LayOut();
  } catch (...) {
    CloseScreen();
    throw;
  }
}

void CloseScreen() {
  Screen& screen = TheScreen();
  SDL_DelEventWatch(SeeEvent, nullptr);
  screen.workers.reset();
  ForgetDrawings();
  screen.sheets.Close();
  if (screen.picture) SDL_DestroyTexture(screen.picture);
  if (screen.renderer) SDL_DestroyRenderer(screen.renderer);
  if (screen.window) {
    SDL_DestroyWindow(screen.window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  screen = Screen{.pictures = screen.pictures + 1};
}

void ResizeScreen(int width, int height) {
  Screen& screen = TheScreen();
  screen.width = std::max(width, 1);
  screen.height = std::max(height, 1);
  if (screen.window) {
    int w, h;
    SDL_GetWindowSize(screen.window, &w, &h);
    if (w != width || h != height) SDL_SetWindowSize(screen.window, width, height);
    SDL_GetRendererOutputSize(screen.renderer, &screen.width, &screen.height);
  }
  LayOut();
}

Vec ScreenSize() { return {units_high * Shape(), units_high}; }

void SetUnitsHigh(float units) {
  units_high = units;
  LayOut();
}

Vec ScreenPoint(int x, int y) {
  const Screen& screen = TheScreen();
  int w = screen.width, h = screen.height;
  if (screen.window) SDL_GetWindowSize(screen.window, &w, &h);
  const float dots = float(screen.width) / float(std::max(w, 1));  // pixels to one of the desktop's
  return {(float(x) * dots - float(screen.at.x)) / screen.scale,
          (float(screen.at.y + screen.at.h) - float(y) * dots) / screen.scale};
}

void SavePicture(const std::string& file) {
  const Screen& screen = TheScreen();
  if (!screen.renderer) throw std::runtime_error("cannot write " + file + ": no screen is open");
  Surface out(
      SDL_CreateRGBSurfaceWithFormat(0, screen.width, screen.height, 24, SDL_PIXELFORMAT_RGB24));
  if (!out) Fail("cannot write " + file);
  SDL_FillRect(out.get(), nullptr, SDL_MapRGB(out->format, kBeside.r, kBeside.g, kBeside.b));
  auto* first = static_cast<uint8_t*>(out->pixels) + screen.at.y * out->pitch + screen.at.x * 3;
  SDL_SetRenderTarget(screen.renderer, screen.picture);
  const int read =
      SDL_RenderReadPixels(screen.renderer, nullptr, SDL_PIXELFORMAT_RGB24, first, out->pitch);
  SDL_SetRenderTarget(screen.renderer, nullptr);
  if (read != 0 || IMG_SavePNG(out.get(), file.c_str()) != 0) Fail("cannot write " + file);
}

}  // namespace engine
