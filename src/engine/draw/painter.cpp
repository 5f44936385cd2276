#include "engine/draw/painter.h"

#include <cmath>
#include <deque>
#include <unordered_map>
#include <utility>

#include "engine/draw/ahead.h"
#include "engine/draw/damage.h"
#include "engine/draw/screen.h"
#include "engine/draw/spare_memory.h"
#include "engine/draw/text.h"

namespace engine {
namespace {

constexpr float kMaxPixels = 12e6;      // of one picture
constexpr int kMaxNewPixels = 2 << 20;  // pixels of new pictures in one frame

// What was asked for, in pixels; drawn with the best picture there is.
struct Item {
  Drawing* drawing = nullptr;  // null: a filled box
  Look look{}, at_rest{};
  bool steady = true;
  Vec middle{};  // of a line of text: where it is anchored
  Vec size{};    // of a line of text: how much it is stretched
  bool text = false, lit = false;
  float lean = 0;  // the share of a line of text that is left of its anchor
  float turn = 0;  // degrees, clockwise
  bool mirrored = false, upside_down = false;
  Color tint{};
  SDL_Rect clip{};
};

uint64_t Looks(const Stamp& s) {
  const uint64_t color = uint64_t(s.tint.r << 16 | s.tint.g << 8 | s.tint.b) << 16 | s.tint.a;
  uint64_t sum = Mixed(s.id, color << 3 | uint64_t(s.lit << 2 | s.mirrored << 1 | s.upside_down));
  for (const SDL_Rect& r : {s.where, s.touches}) {
    sum = Mixed(sum, uint64_t(uint32_t(r.x)) << 32 | uint32_t(r.y));
    sum = Mixed(sum, uint64_t(uint32_t(r.w)) << 32 | uint32_t(r.h));
  }
  return s.turn == 0 ? sum : Mixed(sum, uint64_t(int64_t(s.turn * 1000)));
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
  void Light() override { lit_ = true; }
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
  std::vector<std::pair<ArtDrawing*, Vec>> ahead;  // art to draw before it is shown, and its size

 private:
  Item At(Vec at, Color tint) const;
  void TakeArrived(int most_pixels);
  void Add(const Item& item);

  std::unordered_map<std::string, ArtDrawing, NameHash, std::equal_to<>> art_;
  std::deque<PictureWorkers::Done> arrived_;
  Placement place_;
  bool lit_ = false, mirrored_ = false, upside_down_ = false;
  bool incomplete_ = false;  // something is awaited, or cannot be drawn yet in any size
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
  lit_ = false;
  mirrored_ = on_screen.scale.x < 0;
  upside_down_ = on_screen.scale.y < 0;
  turn_ = on_screen.turn == 0 ? 0 : -std::remainder(on_screen.turn, 360.f);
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
  item.tint = tint;
  item.lit = lit_;
  item.mirrored = mirrored_;
  item.upside_down = upside_down_;
  const auto one = [](float scale) { return std::abs(std::abs(scale) - 1) < .001f; };
  item.steady = one(place_.scale.x) && one(place_.scale.y);
  item.turn = turn_;
  item.clip = clip_;
  return item;
}

static bool OutOfSight(const Item& item) {
  const auto& [x, y, w, h] = item.clip;
  Vec reach = item.size / 2;
  if (item.turn != 0) reach.x = reach.y = item.size.Length() / 2;
  // A text's width isn't known yet, so only its height can put it out of sight.
  if (item.text) reach = {1e6f, item.turn == 0 ? float(item.look.h) / 8 : 1e6f};
  return item.middle.x + reach.x < float(x) || item.middle.x - reach.x > float(x + w) ||
         item.middle.y + reach.y < float(y) || item.middle.y - reach.y > float(y + h);
}

// Keeps a picture from growing larger than the renderer can take, or than is worth the memory.
static Look Sized(Look look, Vec size) {
  const float side = float(TheScreen().sheets.largest());
  float shrink = 1;
  if (size.x > side || size.y > side || size.x * size.y > kMaxPixels)
    shrink = std::min({side / size.x, side / size.y, std::sqrt(kMaxPixels / size.x / size.y)});
  look.w = std::max(1, Round(size.x * shrink));
  look.h = std::max(1, Round(size.y * shrink));
  return look;
}

void ScreenPainter::Picture(std::string_view name, Box where, Color tint) {
  const Screen& screen = TheScreen();
  if (name.empty() || name == "transparent" || !screen.canvas.open()) return;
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
    // The picture's edges are put on whole pixels, so that neighbours meet.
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
  if (OutOfSight(item)) return;
  item.look = Sized(item.look, item.size);
  item.at_rest = Sized({.whole = art.cut ? screen.Whole(1) : 0}, where.size * screen.scale);
  items_.push_back(item);
}

void ScreenPainter::Text(std::string_view text, const TextLook& look, Vec at) {
  const Screen& screen = TheScreen();
  if (!screen.canvas.open()) return;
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
  if (!TheScreen().canvas.open() || item.tint.a == 0 || !(item.size.x > 0 && item.size.y > 0))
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

// Returns the part of the screen on which nothing shines through the stamp. `solid` is that part in
// the picture's own pixels.
static SDL_Rect Solid(const Stamp& stamp, SDL_Rect solid) {
  if (stamp.turn != 0 || stamp.tint.a < 255) return {};
  if (!stamp.sheet || (solid.w == stamp.part.w && solid.h == stamp.part.h)) return stamp.touches;
  solid.x += stamp.where.x;
  solid.y += stamp.where.y;
  return stamp.Plain() && SDL_IntersectRect(&solid, &stamp.touches, &solid) ? solid : SDL_Rect{};
}

void ScreenPainter::Add(const Item& item) {
  if (OutOfSight(item)) return;  // a long list orders no pictures for rows that nobody sees
  Stamp stamp;
  SDL_Rect solid{};
  Vec middle = item.middle, size = item.size;
  if (item.drawing) {
    const auto* version = item.drawing->Show(item.look, item.at_rest, item.steady);
    incomplete_ |= !version;
    if (!version || !version->spot.sheet) return;
    stamp.sheet = version->spot.sheet.get();
    stamp.part = version->spot.part;
    stamp.id = version->id;
    solid = version->solid;
    if (item.text) {
      const float grow = float(item.look.h) / float(version->look.h);
      size = Vec{float(stamp.part.w), float(stamp.part.h)} * grow * item.size;
      const Vec from_anchor{size.x * (.5f - item.lean), size.y / 2 - version->level * grow};
      const Vec mirror{item.mirrored ? -1.f : 1.f, item.upside_down ? -1.f : 1.f};
      middle = Placement{middle, mirror, item.turn}.Of(from_anchor);
    }
  }
  const int w = std::max(1, Round(size.x)), h = std::max(1, Round(size.y));
  stamp.where = {Round(middle.x - float(w) / 2), Round(middle.y - float(h) / 2), w, h};
  stamp.turn = item.turn;
  stamp.mirrored = item.mirrored && item.drawing;
  stamp.upside_down = item.upside_down && item.drawing;
  stamp.tint = item.tint;
  stamp.lit = item.lit && item.drawing;
  const SDL_Rect bounds = Bounds(stamp.where, stamp.turn);
  if (!SDL_IntersectRect(&bounds, &item.clip, &stamp.touches)) return;
  stamp.solid = Solid(stamp, solid);
  damage.Add(stamp.touches, stamp.solid, Looks(stamp));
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
  if (screen.workers) TakeArrived(kMaxNewPixels);
}

void ScreenPainter::Show() {
  Screen& screen = TheScreen();
  if (!screen.canvas.open()) return;
  screen.orders.clear();
  const bool may_hold = SDL_GetTicks64() < screen.held;
  screen.unfinished = incomplete_ = screen.awaited && may_hold;
  stamps_.clear();
  // A graphics card may lose its picture while the computer sleeps, and not every driver says so.
  if (screen.canvas.renderer() && screen.pictures % 120 == 0)
    damage.Resize(screen.at.w, screen.at.h);
  for (const Item& item : items_) Add(item);
  std::erase_if(ahead, [&](const auto& wish) {
    const Look look = Sized({}, wish.second * screen.scale);
    const auto* version = wish.first->Show(look, look, true);
    return version && version->look == look;
  });
  screen.workers->ReplaceJobs(std::move(screen.orders));
  if (incomplete_ && may_hold) {
    screen.holding = true;
    // A window without any picture would show what lies behind it.
    if (std::exchange(screen.lost, false)) screen.canvas.Present(screen.at, {}, true);
    return damage.Resize(screen.at.w, screen.at.h);  // the next picture is compared with none
  }
  // Once the new view is seen, it moves. Only what joins it at once is still waited for.
  if (std::exchange(screen.holding, false))
    screen.held = std::min(screen.held, screen.begun + kUnnoticed);
  const std::vector<SDL_Rect> changed = damage.Take();
  for (const SDL_Rect& part : changed) screen.canvas.Draw(stamps_, part);
  if (screen.lost || !changed.empty()) screen.canvas.Present(screen.at, changed, screen.lost);
  screen.lost = false;
  screen.sheets.Tidy(screen.pictures);
  if (!screen.unfinished) KeepSpareMemory();
}

void ScreenPainter::Wait() {
  Screen& screen = TheScreen();
  while (PicturesPending()) {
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
  ahead.clear();
  art_.clear();
}

}  // namespace

void PictureResized() {
  const Screen& screen = TheScreen();
  ThePainter().damage.Resize(screen.at.w, screen.at.h);
  TheScreen().lost = true;
  for (const std::string& name : ArtWithCuts()) ThePainter().Find(name).Prepare();
  TheScreen().workers->ReplaceJobs(std::exchange(TheScreen().orders, {}));
}

void ForgetDrawings() {
  ThePainter().Forget();
  ForgetTexts();
  ForgetArt();
}

void DrawAhead(std::string_view art, Vec size) {
  if (!TheScreen().canvas.open()) return;
  ThePainter().ahead.emplace_back(&ThePainter().Find(art), size);
  TheScreen().unfinished = true;
}

void HoldPicture(int most) {
  Screen& screen = TheScreen();
  screen.begun = SDL_GetTicks64();
  screen.held = std::max(screen.held, screen.begun + static_cast<uint64_t>(most));
  screen.awaited = false;
}

void AwaitView() {
  HoldPicture(kUnnoticed);
  TheScreen().awaited = true;
}

bool PictureIsLate() {
  const Screen& screen = TheScreen();
  return screen.holding && SDL_GetTicks64() > screen.begun + kUnnoticed;
}

float PixelsPerUnit() { return TheScreen().scale; }

Painter& BeginPicture() {
  ThePainter().Begin();
  return ThePainter();
}

void ShowPicture() { ThePainter().Show(); }

bool PicturesPending() {
  const Screen& screen = TheScreen();
  return screen.canvas.open() && (screen.lost || screen.unfinished || ThePainter().behind());
}

void WaitForPictures() { ThePainter().Wait(); }

}  // namespace engine
