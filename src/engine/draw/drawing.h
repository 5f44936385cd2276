// One thing that is drawn, such as a picture or a line of text, in all sizes made so far.
#pragma once
#include <map>
#include <vector>

#include "engine/draw/art.h"
#include "engine/draw/picture_workers.h"
#include "engine/draw/sheets.h"

namespace engine {

class Drawing {
 public:
  struct Version {
    Look look{};
    Spot spot{};
    uint64_t id = 0;   // unique among all versions
    SDL_Rect solid{};  // the part of its pixels where nothing shines through
    float level = 0;   // of text: pixels from its top to the middle of its capitals
  };

  virtual ~Drawing() = default;

  // Returns the best version that there is so far, if any. While its size keeps changing, the
  // drawing is stretched instead of being made anew at each step, unless it is `steady`.
  // `at_rest`: the size that it will probably end up with.
  const Version* Show(const Look& look, const Look& at_rest, bool steady);
  virtual void Arrived(PictureWorkers::Done done);

 protected:
  virtual void Make(const Look& look) = 0;  // draws it at once, or orders it from the workers
  virtual bool IsMadeAtOnce() const { return false; }
  void Keep(Version version, Surface picture, bool shared = false);

 private:
  const Version* Nearest(const Look& look);

  bool WasWanted(const Look& look);  // whether this look was wanted in the last frame too

  std::vector<Version> versions_;
  std::vector<std::pair<Look, uint64_t>> wishes_;  // each look, and the last frame that wanted it
  uint64_t last_shown_ = 0;
};

// A picture by name: SVG art, a frame put together from its parts, or the plate of a broken one.
class ArtDrawing : public Drawing {
 public:
  explicit ArtDrawing(const Art& of) : art(of) {}
  void Prepare();  // orders cut art before it is first needed
  void Arrived(PictureWorkers::Done done) override;
  const Art& art;

 protected:
  void Make(const Look& look) override;

 private:
  void OrderUncut(int whole);
  Surface Placeholder(const Look& look) const;

  bool broken_ = false;
  std::map<int, Surface> uncut_;  // cut art before it is stretched, by pixels per unit
};

}  // namespace engine
