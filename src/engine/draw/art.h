// What pictures there are, how large they are and how they stretch.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/geometry.h"
#include "engine/scene/name_hash.h"

namespace engine {

struct Cuts {                    // all in units, in the order left, top, right, bottom
  std::array<int, 4> edges{};    // the widths of the borders that keep their size
  std::array<int, 4> touches{};  // how far outside the picture an adjoining frame's edges are
};

struct Art {
  std::string name{}, file{};
  Vec size{};
  bool known = false;      // false: no such file, so a question mark is drawn instead
  bool stretches = false;  // fills any box, as a whole or by its cuts
  bool cut = false;
  Cuts cuts{};
};

const Art& FindArt(std::string_view name);  // valid until ForgetArt
Vec SvgSize(const std::string& svg);        // the size of the picture's viewBox, in units
std::vector<std::string> ArtWithCuts();     // the names of all frames
void ForgetArt();                           // has all files looked up again

}  // namespace engine
