// The baseline for frames: the same pictures, drawn with plain SDL calls.
#pragma once
#include <SDL_image.h>
#include <SDL_ttf.h>

#include <map>

#include "engine/draw/fonts.h"
#include "engine/draw/painter.h"
#include "engine/platform/resources.h"
#include "shell/engine_names.h"
#include "support/own_time.h"

// Records what the scene draws, and then draws it with SDL alone.
class Plain : public engine::Painter {
 public:
  Plain() {
    out_ = SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888);
    renderer_ = SDL_CreateSoftwareRenderer(out_);
  }
  ~Plain() override {
    SDL_DestroyRenderer(renderer_);
    SDL_FreeSurface(out_);
  }

  void Enter(const engine::Placement& on_screen, const Box* clip, Color) override {
    place_ = on_screen;
    clip_ = {0, 0, 1280, 720};
    if (!clip) return;
    const auto pixels = [](float units) { return static_cast<int>(units * kScale); };
    clip_ = {pixels(clip->left()), 720 - pixels(clip->top()), pixels(clip->size.x),
             pixels(clip->size.y)};
  }
  void Picture(std::string_view art, Box where, Color) override {
    if (art.empty() || art == "transparent") return;
    const Vec size = where.size * place_.scale * kScale;
    const int w = std::abs(static_cast<int>(size.x)), h = std::abs(static_cast<int>(size.y));
    if (w == 0 || h == 0) return;
    SDL_Texture*& texture = made_[{std::string(art), w}];
    if (!texture) {
      const std::string file = engine::ResourcePath("art/" + std::string(art) + ".svg");
      texture = Take(IMG_LoadSizedSVG_RW(SDL_RWFromFile(file.c_str(), "rb"), w, h));
    }
    Put(texture, where.at, .5f);
  }
  void Text(std::string_view text, const engine::TextLook& look, Vec at) override {
    if (text.empty()) return;
    SDL_Texture*& texture = made_[{std::string(text), -static_cast<int>(look.size * 8)}];
    if (!texture) {
      const auto& font = engine::FontOf(look.bold, static_cast<int>(look.size * kScale * 8));
      texture = Take(TTF_RenderUTF8_Blended(font.type.get(), std::string(text).c_str(),
                                            {look.color.r, look.color.g, look.color.b, 255}));
    }
    Put(texture, at, look.align == engine::Align::kLeft ? 0 : .5f);
  }
  void Fill(Box, Color) override {}

  void Draw() {
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    for (const auto& [texture, where, clip, turn] : copies_) {
      SDL_RenderSetClipRect(renderer_, &clip);
      if (turn == 0)
        SDL_RenderCopy(renderer_, texture, nullptr, &where);
      else
        SDL_RenderCopyEx(renderer_, texture, nullptr, &where, -turn, nullptr, SDL_FLIP_NONE);
    }
    SDL_RenderPresent(renderer_);
  }

 private:
  static constexpr float kScale = 2.25f;

  SDL_Texture* Take(SDL_Surface* surface) {
    SDL_Texture* const texture = SDL_CreateTextureFromSurface(renderer_, surface);
    SDL_FreeSurface(surface);
    return texture;
  }
  void Put(SDL_Texture* texture, Vec at, float lean) {
    const Vec middle = place_.Of(at) * kScale;
    SDL_Rect where{};
    SDL_QueryTexture(texture, nullptr, nullptr, &where.w, &where.h);
    where.x = static_cast<int>(middle.x - static_cast<float>(where.w) * lean);
    where.y = 720 - static_cast<int>(middle.y) - where.h / 2;
    if (SDL_HasIntersection(&where, &clip_))
      copies_.push_back({texture, where, clip_, place_.turn});
  }

  SDL_Surface* out_;
  SDL_Renderer* renderer_;
  engine::Placement place_;
  std::map<std::pair<std::string, int>, SDL_Texture*> made_;
  SDL_Rect clip_{};
  struct Copy {
    SDL_Texture* texture;
    SDL_Rect where, clip;
    double turn;
  };
  std::vector<Copy> copies_;
};
