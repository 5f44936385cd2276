// What pictures there are, how large they are and how they stretch.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/geometry.h"
#include "engine/scene/name_hash.h"

namespace engine {

struct Cuts {                    // left top right bottom, in units
  std::array<int, 4> edges{};    // the borders that keep their size
  std::array<int, 4> touches{};  // the distance to the edges of the frame that it touches
};

struct Art {
  std::string name{}, file{};
  Vec size{};
  bool known = false;
  bool stretches = false;  // as a whole, or by its cuts
  bool cut = false;
  Cuts cuts{};
};

const Art& FindArt(std::string_view name);  // valid until ForgetArt
Vec SvgSize(const std::string& svg);        // of its viewBox, in units
std::vector<std::string> ArtWithCuts();     // the names of all frames
void ForgetArt();                           // so that files are looked up again

}  // namespace engine
