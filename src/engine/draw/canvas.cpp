#include "engine/draw/canvas.h"

#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>
#include <string>
#include <utility>

// Replaces the system's function. The window's plain pixels are in memory that is shared with the
// display, and SDL would let every user of this machine read and change them.
extern "C" int shmget(key_t key, size_t size, int flags) {
  return int(syscall(SYS_shmget, key, size, flags & ~(S_IRWXG | S_IRWXO)));
}

namespace engine {

// Only X11 lets us put plain pixels into the window ourselves.
static bool OnX11() { return std::string_view(SDL_GetCurrentVideoDriver()) == "x11"; }

// Without a graphics card, the processor may emulate one, and then copies every pixel of the window
// in every frame. Painting only what changed ourselves costs a fraction of that.
static bool IsSoftwareRenderer(SDL_Renderer* renderer) {
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(renderer, &info);
  if (std::string_view(info.name) == "software" || !(info.flags & SDL_RENDERER_TARGETTEXTURE))
    return true;  // the renderer can't blend the way we do, or can't keep the picture
  if (SDL_GetHint(SDL_HINT_RENDER_DRIVER) || !std::string_view(info.name).starts_with("opengl") ||
      !OnX11())
    return false;
  constexpr unsigned kGlRenderer = 0x1f01;
  const auto ask =
      reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
  const char* name = ask ? ask(kGlRenderer) : nullptr;
  return name && (SDL_strstr(name, "llvmpipe") || SDL_strstr(name, "softpipe"));
}

// Returns the previous handler. Xlib's own ends the program at any error.
using ErrorHandlerOfX = int (*)(void*, void*);
static ErrorHandlerOfX SetErrorHandlerOfX(ErrorHandlerOfX handler) {
  void* const xlib = SDL_LoadObject("libX11.so.6");
  void* const set = xlib ? SDL_LoadFunction(xlib, "XSetErrorHandler") : nullptr;
  return set ? reinterpret_cast<ErrorHandlerOfX (*)(ErrorHandlerOfX)>(set)(handler) : nullptr;
}

void Canvas::Open(SDL_Window* window) {
  window_ = window;
  if (window) {
    if (OnX11())
      SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // otherwise SDL would use OpenGL
    // If OpenGL is offered but then fails, SDL does without it, so the error must not end the game.
    const auto former = SetErrorHandlerOfX([](void*, void*) { return 0; });
    renderer_ = SDL_CreateRenderer(
        window, -1,
        SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE);
    SetErrorHandlerOfX(former);
  }
  // On a display with ten bits for each colour, SDL can't write pixels into the window.
  if (renderer_ && SDL_GetWindowPixelFormat(window) != SDL_PIXELFORMAT_UNKNOWN &&
      IsSoftwareRenderer(renderer_))
    SDL_DestroyRenderer(std::exchange(renderer_, nullptr));
  open_ = true;
  if (!renderer_) return;
  white_ = SDL_CreateTexture(renderer_, kPixelFormat, SDL_TEXTUREACCESS_STATIC, 1, 1);
  const uint32_t white = 0xffffffff;
  SDL_UpdateTexture(white_, nullptr, &white, sizeof white);
  SDL_SetTextureBlendMode(white_, SDL_BLENDMODE_BLEND);
}

void Canvas::Close() {
  if (renderer_) SDL_DestroyRenderer(renderer_);  // this destroys its textures too
  *this = {};
}

void Canvas::Resize(int width, int height) {
  if (!renderer_) {
    pixels_ = NewSurface(width, height);
  } else {
    if (texture_) SDL_DestroyTexture(texture_);
    texture_ = SDL_CreateTexture(renderer_, kPixelFormat, SDL_TEXTUREACCESS_TARGET, width, height);
    SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_NONE);
  }
  if (!pixels_ && !texture_)
    throw std::runtime_error(std::string("no room for the screen's picture: ") + SDL_GetError());
  Draw({}, {0, 0, width, height});  // a new texture may hold anything
}

void Canvas::Draw(const std::vector<Stamp>& stamps, const SDL_Rect& part) {
  // What lies below a picture without holes is not drawn.
  const auto hides = [&](const Stamp& s) { return Within(part, s.solid); };
  const auto last = std::find_if(stamps.rbegin(), stamps.rend(), hides);
  const auto first = last == stamps.rend() ? stamps.begin() : std::prev(last.base());
  const auto draw = [&](const Stamp& stamp) {
    SDL_Rect visible;
    if (!SDL_IntersectRect(&stamp.touches, &part, &visible)) return;
    if (!renderer_) return Paint(*pixels_, stamp, visible);
    Send(stamp, visible, false);
    if (stamp.lit) Send(stamp, visible, true);
  };
  if (renderer_) SDL_SetRenderTarget(renderer_, texture_);
  if (last == stamps.rend())
    draw({.where = part, .touches = part, .solid = part, .tint = {0, 0, 0}});
  std::for_each(first, stamps.end(), draw);
  if (renderer_) SDL_SetRenderTarget(renderer_, nullptr);
}

// `its_light`: brightens what the stamp has drawn, by drawing it again with an alpha of 0, so that
// its colours are added to those below.
void Canvas::Send(const Stamp& stamp, const SDL_Rect& visible, bool its_light) {
  const Color& tint = stamp.tint;
  if (!stamp.sheet && stamp.turn == 0) {
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(renderer_, tint.r, tint.g, tint.b, tint.a);
    SDL_RenderFillRect(renderer_, &visible);
    return;
  }
  const SDL_Rect part = stamp.sheet ? stamp.part : SDL_Rect{0, 0, 1, 1};
  SDL_Texture* texture = stamp.sheet ? stamp.sheet->texture : white_;
  const int alpha = its_light ? int(tint.a * Stamp::kLight >> 8) : stamp.sheet ? tint.a : 255;
  const auto multiplied = [&](uint8_t color) { return uint8_t((color * alpha + 127) / 255); };
  SDL_SetTextureColorMod(texture, multiplied(tint.r), multiplied(tint.g), multiplied(tint.b));
  SDL_SetTextureAlphaMod(texture, its_light ? 0 : tint.a);
  if (stamp.Plain()) {
    const SDL_Rect from{stamp.part.x + visible.x - stamp.where.x,
                        stamp.part.y + visible.y - stamp.where.y, visible.w, visible.h};
    SDL_RenderCopy(renderer_, texture, &from, &visible);
    return;
  }
  const int flip =
      (stamp.mirrored ? SDL_FLIP_HORIZONTAL : 0) | (stamp.upside_down ? SDL_FLIP_VERTICAL : 0);
  SDL_RenderSetClipRect(renderer_, &visible);
  SDL_RenderCopyEx(renderer_, texture, &part, &stamp.where, double(stamp.turn), nullptr,
                   SDL_RendererFlip(flip));
  SDL_RenderSetClipRect(renderer_, nullptr);
}

void Canvas::Present(const SDL_Rect& at, const std::vector<SDL_Rect>& changed, bool all) {
  if (renderer_) {
    SDL_SetRenderDrawColor(renderer_, kBeside.r, kBeside.g, kBeside.b, 255);
    SDL_RenderClear(renderer_);
    SDL_RenderCopy(renderer_, texture_, nullptr, &at);
    SDL_RenderPresent(renderer_);
    return;
  }
  SDL_Surface* shown = window_ ? SDL_GetWindowSurface(window_) : nullptr;
  if (!shown) return;
  SDL_SetSurfaceBlendMode(pixels_.get(), SDL_BLENDMODE_NONE);
  if (all) {
    SDL_FillRect(shown, nullptr, SDL_MapRGB(shown->format, kBeside.r, kBeside.g, kBeside.b));
    SDL_Rect to = at;
    SDL_BlitSurface(pixels_.get(), nullptr, shown, &to);
    SDL_UpdateWindowSurface(window_);
    return;
  }
  std::vector<SDL_Rect> parts;
  for (const SDL_Rect& part : changed) {
    SDL_Rect to{at.x + part.x, at.y + part.y, part.w, part.h};
    SDL_BlitSurface(pixels_.get(), &part, shown, &to);
    parts.push_back(to);
  }
  SDL_UpdateWindowSurfaceRects(window_, parts.data(), int(parts.size()));
}

Surface Canvas::Copy() const {
  if (!renderer_) return Surface(SDL_DuplicateSurface(pixels_.get()));
  int width = 0, height = 0;
  SDL_QueryTexture(texture_, nullptr, nullptr, &width, &height);
  Surface copy = NewSurface(width, height);
  if (!copy) return copy;
  SDL_SetRenderTarget(renderer_, texture_);
  const int read =
      SDL_RenderReadPixels(renderer_, nullptr, kPixelFormat, copy->pixels, copy->pitch);
  SDL_SetRenderTarget(renderer_, nullptr);
  return read == 0 ? std::move(copy) : nullptr;
}

}  // namespace engine
