#include "engine/painter.h"

#include <cmath>
#include <deque>
#include <unordered_map>
#include <utility>

#include "engine/damage.h"
#include "engine/screen.h"
#include "engine/text.h"

namespace engine {
namespace {

constexpr float kMostPixels = 12e6;    // of one picture
constexpr int kTakenAtOnce = 2 << 20;  // pixels of new pictures in one frame

// What was asked for, in pixels; drawn with the best picture there is.
struct Item {
  Drawing* drawing = nullptr;  // none: a filled box
  Look look{}, at_rest{};
  bool steady = true;
  Vec middle{};  // of a line of text: where it is anchored
  Vec size{};    // of a line of text: how much it is stretched
  bool text = false;
  float lean = 0;  // how much of a line of text lies left of its anchor
  float turn = 0;  // degrees with the clock
  SDL_Rect clip{};
};

// What is drawn.
struct Stamp {
  SDL_Texture* texture = nullptr;  // none: a filled box
  uint64_t id = 0;
  SDL_Rect part{}, where{}, touches{};
  float turn = 0;
  Color tint{};
  int flip = SDL_FLIP_NONE;
  bool covers = false;  // nothing shines through
  bool plain = true;    // copied pixel by pixel: any piece of it can be drawn alone

  uint64_t Looks() const {
    uint64_t sum = Mixed(
        id, uint64_t(tint.r << 16 | tint.g << 8 | tint.b) << 32 | uint64_t(tint.a << 8 | flip));
    for (const SDL_Rect& r : {where, touches}) {
      sum = Mixed(sum, uint64_t(uint32_t(r.x)) << 32 | uint32_t(r.y));
      sum = Mixed(sum, uint64_t(uint32_t(r.w)) << 32 | uint32_t(r.h));
    }
    return turn == 0 ? sum : Mixed(sum, uint64_t(int64_t(turn * 1000)));
  }
};

bool Within(const SDL_Rect& inner, const SDL_Rect& outer) {
  return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.w <= outer.x + outer.w &&
         inner.y + inner.h <= outer.y + outer.h;
}

Color Times(Color a, Color b) {
  const auto times = [](int x, int y) { return uint8_t((x * y + 127) / 255); };
  return {times(a.r, b.r), times(a.g, b.g), times(a.b, b.b), times(a.a, b.a)};
}

SDL_Rect Bounds(const SDL_Rect& where, float turn) {
  if (turn == 0) return where;
  const float angle = turn * 3.14159265f / 180, c = std::abs(std::cos(angle)),
              s = std::abs(std::sin(angle));
  const float w = float(where.w) * c + float(where.h) * s,
              h = float(where.w) * s + float(where.h) * c;
  const float x = float(where.x) + float(where.w) / 2, y = float(where.y) + float(where.h) / 2;
  const int left = int(x - w / 2) - 2, top = int(y - h / 2) - 2;
  return {left, top, int(w) + 5, int(h) + 5};
}

class ScreenPainter : public Painter {
 public:
  void Enter(const Placement& on_screen, const Box* clip, Color tint) override;
  void Picture(std::string_view name, Box where, Color tint) override;
  void Text(std::string_view text, const TextLook& look, Vec at) override;
  void Fill(Box where, Color color) override;

  void Begin();
  void Show();
  void Wait();
  void Forget();
  ArtDrawing& Find(std::string_view name);
  bool behind() const { return !arrived_.empty(); }
  Damage damage;

 private:
  Item At(Vec at, Color tint) const;
  void TakeArrived(int most_pixels);
  void Add(const Item& item);
  void Redraw();
  void Draw(const SDL_Rect& part);
  void Draw(const Stamp& stamp, const SDL_Rect& visible);

  std::unordered_map<std::string, ArtDrawing, NameHash, std::equal_to<>> art_;
  std::deque<PictureWorkers::Done> arrived_;
  Placement place_;
  bool mirrored_ = false, upside_down_ = false;
  float turn_ = 0;
  Color tint_;
  SDL_Rect clip_{};
  std::vector<Item> items_;
  std::vector<Stamp> stamps_;
};

ScreenPainter& ThePainter() {
  static ScreenPainter painter;
  return painter;
}

ArtDrawing& ScreenPainter::Find(std::string_view name) {
  const auto found = art_.find(name);
  return found != art_.end() ? found->second
                             : art_.try_emplace(std::string(name), FindArt(name)).first->second;
}

void ScreenPainter::Enter(const Placement& on_screen, const Box* clip, Color tint) {
  const Screen& screen = TheScreen();
  place_ = on_screen;
  tint_ = tint;
  mirrored_ = on_screen.scale.x < 0;
  upside_down_ = on_screen.scale.y < 0;
  turn_ = -std::remainder(on_screen.turn, 360.f);
  if (std::abs(turn_) > 179.95f) {
    mirrored_ = !mirrored_;
    upside_down_ = !upside_down_;
    turn_ = 0;
  }
  if (std::abs(turn_) < .05f) turn_ = 0;
  clip_ = {0, 0, screen.at.w, screen.at.h};
  if (!clip) return;
  const int left = Round(clip->left() * screen.scale), right = Round(clip->right() * screen.scale);
  const int top = screen.at.h - Round(clip->top() * screen.scale);
  const int bottom = screen.at.h - Round(clip->bottom() * screen.scale);
  const SDL_Rect inner{left, top, right - left, bottom - top};
  if (!SDL_IntersectRect(&clip_, &inner, &clip_)) clip_ = {};
}

Item ScreenPainter::At(Vec at, Color tint) const {
  const Screen& screen = TheScreen();
  const Vec middle = place_.Of(at) * screen.scale;
  Item item;
  item.middle = {middle.x, float(screen.at.h) - middle.y};
  item.look = {.tint = tint, .mirrored = mirrored_, .upside_down = upside_down_};
  const auto one = [](float scale) { return std::abs(std::abs(scale) - 1) < .001f; };
  item.steady = one(place_.scale.x) && one(place_.scale.y);
  item.turn = turn_;
  item.clip = clip_;
  return item;
}

// No picture is larger than the renderer takes, nor than what is worth its memory.
static Look Sized(Look look, Vec size) {
  const float side = float(TheScreen().sheets.largest());
  const float shrink =
      std::min({1.f, side / size.x, side / size.y, std::sqrt(kMostPixels / size.x / size.y)});
  look.w = std::max(1, Round(size.x * shrink));
  look.h = std::max(1, Round(size.y * shrink));
  return look;
}

void ScreenPainter::Picture(std::string_view name, Box where, Color tint) {
  const Screen& screen = TheScreen();
  if (name.empty() || name == "transparent" || !screen.renderer) return;
  ArtDrawing& drawing = Find(name);
  const Art& art = drawing.art;
  const Vec stretch{std::abs(place_.scale.x), std::abs(place_.scale.y)};
  if (!art.stretches)
    where.size = art.size * std::min(where.size.x / art.size.x, where.size.y / art.size.y);
  if (!(where.size.x > 0 && where.size.y > 0)) return;
  Item item = At(where.at, Times(tint, tint_));
  item.drawing = &drawing;
  item.size = where.size * stretch * screen.scale;
  const float whole = float(item.look.whole = art.cut ? screen.Whole(stretch.y) : 0);
  if (art.stretches && item.turn == 0) {
    // Both edges lie on whole pixels, so that neighbours meet.
    const auto& [left, top, right, bottom] = art.cuts.touches;
    const auto edge = [&](float at, int outside, float scaled) {
      return std::round(at - float(outside) * scaled) + float(outside) * whole;
    };
    const Vec half = item.size / 2, scaled = stretch * screen.scale;
    const Vec low{edge(item.middle.x - half.x, left, scaled.x),
                  edge(item.middle.y - half.y, top, scaled.y)};
    const Vec high{edge(item.middle.x + half.x, -right, scaled.x),
                   edge(item.middle.y + half.y, -bottom, scaled.y)};
    item.middle = (low + high) / 2;
    item.size = high - low;
  }
  item.look = Sized(item.look, item.size);
  item.at_rest = Sized({.whole = art.cut ? screen.Whole(1) : 0}, where.size * screen.scale);
  items_.push_back(item);
}

void ScreenPainter::Text(std::string_view text, const TextLook& look, Vec at) {
  const Screen& screen = TheScreen();
  if (!screen.renderer) return;
  const TextBlock& block = Typeset(text, look);
  const Vec stretch{std::abs(place_.scale.x), std::abs(place_.scale.y)};
  const float size = look.size * screen.scale * 8;
  if (!(size * stretch.y >= 1 && stretch.x > 0)) return;
  for (const auto& line : block.lines) {
    if (line) {
      Item item = At(at, tint_);
      item.drawing = line.get();
      item.text = true;
      item.look.w = item.look.h = Round(size * stretch.y);
      item.at_rest = {.w = Round(size), .h = Round(size)};
      item.size = {stretch.x / stretch.y, 1};
      item.lean = look.align == Align::kLeft ? 0 : look.align == Align::kRight ? 1 : .5f;
      items_.push_back(item);
    }
    at.y -= look.size * kLineHeight;
  }
}

void ScreenPainter::Fill(Box where, Color color) {
  Item item = At(where.at, Times(color, tint_));
  item.size =
      where.size * Vec{std::abs(place_.scale.x), std::abs(place_.scale.y)} * TheScreen().scale;
  if (!TheScreen().renderer || item.look.tint.a == 0 || !(item.size.x > 0 && item.size.y > 0))
    return;
  const Vec low = item.middle - item.size / 2, high = item.middle + item.size / 2;
  if (item.turn == 0) {
    item.middle =
        Vec{std::round(low.x) + std::round(high.x), std::round(low.y) + std::round(high.y)} / 2;
    item.size = {std::round(high.x) - std::round(low.x), std::round(high.y) - std::round(low.y)};
  }
  items_.push_back(item);
}

// ---- from what was asked for to what is drawn

static bool OutOfSight(const Item& item) {
  const float high = item.text ? float(item.look.h) / 4 : item.size.y;
  const float reach = item.turn == 0 ? high / 2 : item.size.Length() + high;
  const auto& [x, y, w, h] = item.clip;
  if (item.middle.y + reach < float(y) || item.middle.y - reach > float(y + h)) return true;
  const float wide = item.turn == 0 ? item.size.x / 2 : reach;
  return !item.text && (item.middle.x + wide < float(x) || item.middle.x - wide > float(x + w));
}

void ScreenPainter::Add(const Item& item) {
  Screen& screen = TheScreen();
  if (OutOfSight(item)) return;  // a long list orders no pictures for rows that nobody sees
  Stamp stamp{.turn = item.turn, .tint = item.look.tint};
  Vec middle = item.middle, size = item.size;
  if (item.drawing) {
    Look look = item.look;
    if (!screen.software) look = look.Untouched();  // tints and mirrors for nothing
    const auto* version = item.drawing->Show(look, item.at_rest, item.steady);
    if (!version || !version->spot.sheet) return;
    stamp.texture = version->spot.sheet->texture;
    stamp.part = version->spot.part;
    stamp.id = version->id;
    if (version->look.tint == item.look.tint) stamp.tint = {};
    if (version->look.mirrored != item.look.mirrored) stamp.flip |= SDL_FLIP_HORIZONTAL;
    if (version->look.upside_down != item.look.upside_down) stamp.flip |= SDL_FLIP_VERTICAL;
    if (item.text) {
      const float grow = float(item.look.h) / float(version->look.h);
      size = Vec{float(stamp.part.w), float(stamp.part.h)} * grow * item.size;
      const Vec from_anchor{size.x * (.5f - item.lean), size.y / 2 - version->level * grow};
      const Vec mirror{item.look.mirrored ? -1.f : 1.f, item.look.upside_down ? -1.f : 1.f};
      middle = Placement{middle, mirror, item.turn}.Of(from_anchor);
    }
    stamp.covers = version->opaque && stamp.tint == Color{};
  } else if (item.turn == 0) {
    stamp.covers = stamp.tint.a == 255;
  } else {
    stamp.texture = screen.sheets.white().sheet->texture;
    stamp.part = screen.sheets.white().part;
  }
  const int w = std::max(1, Round(size.x)), h = std::max(1, Round(size.y));
  stamp.where = {Round(middle.x - float(w) / 2), Round(middle.y - float(h) / 2), w, h};
  stamp.plain = stamp.turn == 0 && stamp.flip == SDL_FLIP_NONE &&
                (!stamp.texture || (w == stamp.part.w && h == stamp.part.h));
  const SDL_Rect bounds = Bounds(stamp.where, stamp.turn);
  if (!SDL_IntersectRect(&bounds, &item.clip, &stamp.touches)) return;
  damage.Add(stamp.touches, stamp.Looks());
  stamps_.push_back(stamp);
}

void ScreenPainter::TakeArrived(int most_pixels) {
  for (auto& done : TheScreen().workers->Take()) arrived_.push_back(std::move(done));
  while (!arrived_.empty() && most_pixels > 0) {
    PictureWorkers::Done done = std::move(arrived_.front());
    arrived_.pop_front();
    if (done.picture) most_pixels -= done.picture->w * done.picture->h;
    done.job.whose->Arrived(std::move(done));
  }
}

void ScreenPainter::Begin() {
  Screen& screen = TheScreen();
  screen.pictures++;
  items_.clear();
  TidyTexts();
  if (screen.workers) TakeArrived(kTakenAtOnce);
}

void ScreenPainter::Show() {
  Screen& screen = TheScreen();
  if (!screen.renderer) return;
  screen.orders.clear();
  screen.unfinished = false;
  stamps_.clear();
  for (const Item& item : items_) Add(item);
  screen.workers->Want(std::move(screen.orders));
  Redraw();
  screen.sheets.Tidy(screen.pictures);
}

void ScreenPainter::Wait() {
  Screen& screen = TheScreen();
  while (screen.renderer && PicturesPending()) {
    if (arrived_.empty()) screen.workers->WaitForOne();
    screen.pictures++;
    TakeArrived(INT_MAX);
    Show();
  }
}

void ScreenPainter::Forget() {
  items_.clear();
  stamps_.clear();
  arrived_.clear();
  art_.clear();
}

// ---- drawing

void ScreenPainter::Redraw() {
  Screen& screen = TheScreen();
  std::vector<SDL_Rect> parts = damage.Take();
  // Stretched and turned pictures come out a little different when only a piece is drawn.
  for (bool grown = screen.software; grown;) {
    grown = false;
    for (const Stamp& stamp : stamps_) {
      if (stamp.plain) continue;
      for (SDL_Rect& part : parts) {
        if (!SDL_HasIntersection(&part, &stamp.touches) || Within(stamp.touches, part)) continue;
        SDL_UnionRect(&part, &stamp.touches, &part);
        grown = true;
      }
    }
    if (grown) Merge(parts);
  }
  if (parts.empty() && !screen.lost) return;
  SDL_SetRenderTarget(screen.renderer, screen.picture);
  for (const SDL_Rect& part : parts) Draw(part);
  SDL_SetRenderTarget(screen.renderer, nullptr);
  screen.lost = false;
  if (!screen.window) return;
  SDL_SetRenderDrawColor(screen.renderer, 7, 13, 24, 255);
  SDL_RenderClear(screen.renderer);
  SDL_RenderCopy(screen.renderer, screen.picture, nullptr, &screen.at);
  SDL_RenderPresent(screen.renderer);
}

void ScreenPainter::Draw(const SDL_Rect& part) {
  // What lies below a picture without holes is not drawn.
  const auto hides = [&](const Stamp& stamp) {
    return stamp.covers && stamp.plain && Within(part, stamp.touches);
  };
  const auto last = std::find_if(stamps_.rbegin(), stamps_.rend(), hides);
  auto stamp = stamps_.begin();
  if (last != stamps_.rend()) {
    stamp = std::prev(last.base());
  } else {
    SDL_SetRenderDrawBlendMode(TheScreen().renderer, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(TheScreen().renderer, 0, 0, 0, 255);
    SDL_RenderFillRect(TheScreen().renderer, &part);
  }
  for (; stamp != stamps_.end(); ++stamp) {
    SDL_Rect visible;
    if (SDL_IntersectRect(&stamp->touches, &part, &visible)) Draw(*stamp, visible);
  }
}

void ScreenPainter::Draw(const Stamp& stamp, const SDL_Rect& visible) {
  SDL_Renderer* renderer = TheScreen().renderer;
  const Color& tint = stamp.tint;
  const SDL_BlendMode blend =
      stamp.covers && stamp.plain ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
  if (!stamp.texture && stamp.plain) {
    SDL_SetRenderDrawBlendMode(renderer, blend);
    SDL_SetRenderDrawColor(renderer, tint.r, tint.g, tint.b, tint.a);
    SDL_RenderFillRect(renderer, &visible);
    return;
  }
  SDL_Texture* texture = stamp.texture;
  SDL_SetTextureBlendMode(texture, blend);
  SDL_SetTextureColorMod(texture, tint.r, tint.g, tint.b);
  SDL_SetTextureAlphaMod(texture, tint.a);
  if (stamp.plain) {
    const SDL_Rect from{stamp.part.x + visible.x - stamp.where.x,
                        stamp.part.y + visible.y - stamp.where.y, visible.w, visible.h};
    SDL_RenderCopy(renderer, texture, &from, &visible);
    return;
  }
  SDL_RenderSetClipRect(renderer, &visible);
  SDL_RenderCopyEx(renderer, texture, &stamp.part, &stamp.where, double(stamp.turn), nullptr,
                   SDL_RendererFlip(stamp.flip));
  SDL_RenderSetClipRect(renderer, nullptr);
}

}  // namespace

void PictureResized() {
  const Screen& screen = TheScreen();
  ThePainter().damage.Resize(screen.at.w, screen.at.h);
  TheScreen().lost = true;
  for (const std::string& name : CutArt()) ThePainter().Find(name).Prepare();
  TheScreen().workers->Want(std::exchange(TheScreen().orders, {}));
}

void ForgetDrawings() {
  ThePainter().Forget();
  ForgetTexts();
  ForgetArt();
}

Painter& BeginPicture() {
  ThePainter().Begin();
  return ThePainter();
}

void ShowPicture() { ThePainter().Show(); }

bool PicturesPending() {
  const Screen& screen = TheScreen();
  return screen.renderer && (screen.lost || screen.unfinished || ThePainter().behind());
}

void WaitForPictures() { ThePainter().Wait(); }

}  // namespace engine
