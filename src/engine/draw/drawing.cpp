#include "engine/draw/drawing.h"

#include <algorithm>
#include <utility>

#include "engine/draw/screen.h"
#include "engine/draw/spare_memory.h"
#include "engine/draw/text.h"

namespace engine {

static constexpr size_t kMany = 100;  // versions of one drawing, before old ones are dropped

bool Drawing::WasWanted(const Look& look) {
  const uint64_t now = TheScreen().pictures;
  std::erase_if(wishes_, [&](const auto& wish) { return wish.second + 1 < now; });
  const auto wish = std::ranges::find(wishes_, look, &std::pair<Look, uint64_t>::first);
  if (wish != wishes_.end()) return std::exchange(wish->second, now) < now;
  wishes_.emplace_back(look, now);
  return false;
}

const Drawing::Version* Drawing::Nearest(const Look& look) {
  std::erase_if(versions_, [](const Version& version) {
    return version.spot.sheet && !version.spot.sheet->there();
  });
  // A version that is too small counts as farther away, because stretching blurs it.
  const auto distance = [&](const Version& version) {
    const auto one = [](int have, int want) {
      return have >= want ? have - want : (want - have) * 4;
    };
    return one(version.look.w, look.w) + one(version.look.h, look.h);
  };
  const Version* best = nullptr;
  for (const auto& version : versions_) {
    if (version.look == look) return &version;
    if (!best || distance(version) < distance(*best)) best = &version;
  }
  return best;
}

const Drawing::Version* Drawing::Show(const Look& look, const Look& at_rest, bool steady) {
  Screen& screen = TheScreen();
  const uint64_t now = screen.pictures;
  const bool moving = last_shown_ + 1 == now;
  const Version* best = Nearest(look);
  if (!best || best->look != look) {
    if (WasWanted(look) || steady)
      Make(look);
    else if (!best && (moving || IsMadeAtOnce()))
      Make(at_rest);
    best = Nearest(look);
    screen.unfinished |= !best || best->look != look;
  }
  last_shown_ = now;
  if (best && best->spot.sheet) best->spot.sheet->used = now;
  return best;
}

void Drawing::Arrived(PictureWorkers::Done done) {
  // Opaque pictures are ground that must meet its neighbours without a gap. They share no sheet, so
  // that nothing bleeds in at their edges.
  const Look& look = done.job.look;
  const SDL_Rect solid = done.opaque ? SDL_Rect{0, 0, look.w, look.h} : SDL_Rect{};
  Keep({.look = look, .solid = solid}, std::move(done.picture), !done.opaque);
}

void Drawing::Keep(Version version, Surface picture, bool shared) {
  static uint64_t ids = 0;
  version.id = ++ids;
  if (picture) UseSpareMemory(size_t(picture->pitch) * size_t(picture->h));
  if (picture) version.spot = TheScreen().sheets.Add(std::move(picture), shared);
  if (versions_.size() >= kMany)
    std::erase_if(versions_, [](const Version& old) {
      return !old.spot.sheet || old.spot.sheet->used + 1 < TheScreen().pictures;
    });
  versions_.push_back(std::move(version));
}

void ArtDrawing::Arrived(PictureWorkers::Done done) {
  if (!done.picture)
    broken_ = true;
  else if (art.cut)
    uncut_[done.job.look.whole] = std::move(done.picture);
  else
    Drawing::Arrived(std::move(done));
}

void ArtDrawing::Make(const Look& look) {
  if (broken_) return Keep({.look = look}, Placeholder(look));
  if (!art.cut) {
    // While the window is being resized, no pictures are ordered for the sizes in between.
    Screen& screen = TheScreen();
    if (SDL_GetTicks64() >= screen.settled) screen.orders.push_back({this, art.file, look});
    return;
  }
  const auto uncut = uncut_.find(look.whole);
  if (uncut == uncut_.end()) return OrderUncut(look.whole);
  std::array<int, 4> edges = art.cuts.edges;
  for (int& edge : edges) edge *= look.whole;
  const SDL_Surface& from = *uncut->second;
  const auto middle = [&](int w, int h) {
    const auto& [left, top, right, bottom] = edges;
    return SDL_Rect{left, top, w - left - right, h - top - bottom};
  };
  const SDL_Rect stretched = middle(from.w, from.h);
  const bool opaque = !SDL_RectEmpty(&stretched) && Opaque(from, stretched);
  Keep({.look = look, .solid = opaque ? middle(look.w, look.h) : SDL_Rect{}},
       Stretched(from, look.w, look.h, edges));
}

void ArtDrawing::Prepare() {
  if (art.known) OrderUncut(TheScreen().Whole(1));
}

void ArtDrawing::OrderUncut(int whole) {
  const Vec size = art.size * float(whole);
  TheScreen().orders.push_back(
      {this, art.file, {.w = Round(size.x), .h = Round(size.y), .whole = whole}});
}

Surface ArtDrawing::Placeholder(const Look& look) const {
  Surface plate = NewSurface(look.w, look.h);
  if (!plate) return plate;
  SDL_FillRect(plate.get(), nullptr, 0xffff806a);
  const SDL_Rect inside{1, 1, look.w - 2, look.h - 2};
  if (inside.w > 0 && inside.h > 0) SDL_FillRect(plate.get(), &inside, 0xff3a1722);
  const Surface name = WriteInto(art.name, inside.w - 2, inside.h);
  if (name) BlendOver(*plate, *name, (look.w - name->w) / 2, (look.h - name->h) / 2);
  return plate;
}

}  // namespace engine
