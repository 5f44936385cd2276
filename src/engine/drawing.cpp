#include "engine/drawing.h"

#include <algorithm>

#include "engine/screen.h"
#include "engine/text.h"

namespace engine {

// A fixed colour goes into the pixels: the software renderer then copies eight times as fast. That
// is worth a picture of its own only for what is drawn again and again.
static constexpr uint64_t kOften = 8;
static constexpr size_t kMany = 100;  // sizes of one drawing, before old ones go

uint64_t Drawing::WantedSince(const Look& look) {
  const uint64_t now = TheScreen().pictures;
  std::erase_if(wishes_, [&](const Wish& wish) { return wish.last + 1 < now; });
  for (auto& wish : wishes_) {
    if (wish.look != look) continue;
    wish.last = now;
    return wish.first;
  }
  wishes_.push_back({look, now, now});
  return now;
}

const Drawing::Version* Drawing::Nearest(const Look& look) {
  std::erase_if(versions_, [](const Version& version) {
    return version.spot.sheet && !version.spot.sheet->texture;
  });
  const auto distance = [&](const Version& version) {  // smaller ones get blurred
    const auto one = [](int have, int want) {
      return have >= want ? have - want : (want - have) * 4;
    };
    return one(version.look.w, look.w) + one(version.look.h, look.h);
  };
  const Version* best = nullptr;
  for (const auto& version : versions_) {
    if (version.look == look) return &version;
    if (version.look.Plain() && (!best || distance(version) < distance(*best))) best = &version;
  }
  return best;
}

const Drawing::Version* Drawing::Show(const Look& look, const Look& at_rest, bool steady) {
  Screen& screen = TheScreen();
  const uint64_t now = screen.pictures;
  const bool moving = last_shown_ + 1 == now;
  const Version* best = Nearest(look);
  if (!best || best->look != look) {
    const uint64_t since = WantedSince(look);
    if (best && best->look == look.Untouched()) {
      if (now - since >= kOften) Make(look);
    } else if (steady || since < now) {
      Make(look.Untouched());
    } else if (!best && moving) {
      Make(at_rest.Untouched());
    }
    best = Nearest(look);
    screen.unfinished |= !best || (best->look != look && best->look != look.Untouched());
  }
  last_shown_ = now;
  if (best && best->spot.sheet) best->spot.sheet->used = now;
  return best;
}

void Drawing::Arrived(PictureWorkers::Done done) {
  // Opaque pictures are ground that must meet its neighbour: nothing may bleed in at its edges.
  Keep({.look = done.job.look, .opaque = done.opaque}, done.picture, !done.opaque);
}

void Drawing::Keep(Version version, const Surface& picture, bool shared) {
  static uint64_t ids = 0;
  version.id = ++ids;
  if (picture) version.spot = TheScreen().sheets.Add(*picture, shared);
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
  if (!art.known || broken_) return Keep({.look = look}, Plate(look));
  if (!art.cut) return TheScreen().orders.push_back({this, art.file, look});
  if (auto uncut = uncut_.find(look.whole); uncut != uncut_.end())
    return Keep({.look = look}, PutTogether(*uncut->second, look));
  OrderUncut(look.whole);
}

void ArtDrawing::Prepare() {
  if (art.known) OrderUncut(TheScreen().Whole(1));
}

void ArtDrawing::OrderUncut(int whole) {
  const Vec size = art.size * float(whole);
  TheScreen().orders.push_back(
      {this, art.file, {.w = Round(size.x), .h = Round(size.y), .whole = whole}});
}

Surface ArtDrawing::PutTogether(const SDL_Surface& uncut, const Look& look) const {
  std::array<int, 4> edges = art.cuts.edges;
  for (int& edge : edges) edge *= look.whole;
  Surface out = Stretched(uncut, look.w, look.h, edges);
  if (out) Tint(*out, look.tint);
  if (out) Mirror(*out, look.mirrored, look.upside_down);
  return out;
}

Surface ArtDrawing::Plate(const Look& look) const {
  Surface plate = NewSurface(look.w, look.h);
  if (!plate) return plate;
  SDL_FillRect(plate.get(), nullptr, 0xffff806a);
  const SDL_Rect inside{1, 1, look.w - 2, look.h - 2};
  if (inside.w > 0 && inside.h > 0) SDL_FillRect(plate.get(), &inside, 0xff3a1722);
  const Surface name = WriteInto(art.name, inside.w - 2, inside.h);
  if (name) LayOver(*plate, *name, (look.w - name->w) / 2, (look.h - name->h) / 2);
  Tint(*plate, look.tint);
  Mirror(*plate, look.mirrored, look.upside_down);
  return plate;
}

}  // namespace engine
