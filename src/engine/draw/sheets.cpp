#include "engine/draw/sheets.h"

#include <algorithm>

#include "engine/platform/log.h"

namespace engine {

static constexpr int kSide = 1024;      // a shared sheet's side, in pixels
static constexpr int kMaxShared = 256;  // pixels; a larger picture gets a sheet of its own
static constexpr int kGap = 1;          // pixels between pictures, so that none bleeds into another
static constexpr size_t kMemoryLimit = 256u << 20;  // bytes

static size_t Bytes(const Sheet& sheet) { return size_t(sheet.width) * size_t(sheet.height) * 4; }

// Blends pictures whose colours are already multiplied by their alpha.
static SDL_BlendMode Over() {
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                    SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                    SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

void Sheets::Open(SDL_Renderer* renderer) {
  renderer_ = renderer;
  SDL_RendererInfo info{};
  if (renderer) SDL_GetRendererInfo(renderer, &info);
  largest_ = info.max_texture_width > 0 ? std::min(info.max_texture_width, 8192) : 8192;
}

void Sheets::Drop(Sheet& sheet) {
  bytes_ -= Bytes(sheet);
  if (sheet.texture) SDL_DestroyTexture(sheet.texture);
  sheet.texture = nullptr;
  sheet.pixels = nullptr;
}

void Sheets::Close() {
  for (auto& sheet : all_) Drop(*sheet);
  *this = {};
}

std::shared_ptr<Sheet> Sheets::New(int width, int height) {
  auto sheet = std::make_shared<Sheet>();
  sheet->width = width;
  sheet->height = height;
  if (renderer_) {
    sheet->texture =
        SDL_CreateTexture(renderer_, kPixelFormat, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!sheet->texture) {
      Log(std::string("no room for a picture: ") + SDL_GetError());
      return nullptr;
    }
    SDL_SetTextureBlendMode(sheet->texture, Over());
    SDL_SetTextureScaleMode(sheet->texture, SDL_ScaleModeLinear);
  }
  bytes_ += Bytes(*sheet);
  return all_.emplace_back(std::move(sheet));
}

Spot Sheets::Place(int width, int height, bool shared) {
  if (!shared || width > kMaxShared || height > kMaxShared)
    return {New(width, height), {0, 0, width, height}};
  if (open_ && open_->x + width > kSide) {
    open_->y += open_->line;
    open_->x = open_->line = 0;
  }
  if (!open_ || !open_->texture || open_->y + height > kSide) {
    open_ = New(kSide, kSide);
    if (!open_) return {};
    // A new texture holds whatever lay in the card's memory, which would show in the gaps.
    if (const Surface empty = NewSurface(kSide, kSide))
      SDL_UpdateTexture(open_->texture, nullptr, empty->pixels, empty->pitch);
  }
  Sheet& sheet = *open_;
  const SDL_Rect part{sheet.x, sheet.y, width, height};
  sheet.x += width + kGap;
  sheet.line = std::max(sheet.line, height + kGap);
  return {open_, part};
}

Spot Sheets::Add(Surface picture, bool shared) {
  Spot spot = Place(picture->w, picture->h, shared && renderer_);
  if (spot.sheet && renderer_)
    SDL_UpdateTexture(spot.sheet->texture, &spot.part, picture->pixels, picture->pitch);
  else if (spot.sheet)
    spot.sheet->pixels = std::move(picture);
  return spot;
}

void Sheets::Tidy(uint64_t now) {
  const auto gone = [](auto& sheet) { return !sheet->there(); };
  for (auto& sheet : all_)
    if (sheet.use_count() == 1 && sheet != open_) Drop(*sheet);
  std::erase_if(all_, gone);
  if (bytes_ <= kMemoryLimit) return;
  std::sort(all_.begin(), all_.end(), [](auto& a, auto& b) { return a->used < b->used; });
  for (auto& sheet : all_)
    if (bytes_ > kMemoryLimit * 3 / 4 && sheet->used + 2 < now) Drop(*sheet);
  std::erase_if(all_, gone);
}

}  // namespace engine
