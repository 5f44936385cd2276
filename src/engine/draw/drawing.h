// One thing that is drawn, in the sizes that it was drawn in so far.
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
    uint64_t id = 0;   // no other version ever has it
    SDL_Rect solid{};  // of its pixels: nothing shines through there
    float level = 0;   // of text: pixels from its top to the middle of its capitals
  };

  virtual ~Drawing() = default;

  // The best there is for now; none: nothing yet. What still changes its size is not drawn anew
  // for each step but stretched, unless it is `steady`. `at_rest`: the likely size afterwards.
  const Version* Show(const Look& look, const Look& at_rest, bool steady);
  virtual void Arrived(PictureWorkers::Done done);

 protected:
  virtual void Make(const Look& look) = 0;  // now, or ordered from the workers
  void Keep(Version version, Surface picture, bool shared = false);

 private:
  const Version* Nearest(const Look& look);

  bool Rests(const Look& look);  // it was wanted for the last picture of the screen too

  std::vector<Version> versions_;
  std::vector<std::pair<Look, uint64_t>> wishes_;  // and the last picture that wanted it
  uint64_t last_shown_ = 0;
};

// A picture by name: SVG art, a frame put together from its parts, or the plate of a broken one.
class ArtDrawing : public Drawing {
 public:
  explicit ArtDrawing(const Art& of) : art(of) {}
  void Prepare();  // so that a frame is there when it is first needed
  void Arrived(PictureWorkers::Done done) override;
  const Art& art;

 protected:
  void Make(const Look& look) override;

 private:
  void OrderUncut(int whole);
  Surface Plate(const Look& look) const;

  bool broken_ = false;
  std::map<int, Surface> uncut_;  // of cut art, by its pixels per unit
};

}  // namespace engine
