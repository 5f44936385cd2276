// Short animations by name: pictures shown one after another, which may also move, grow and fade.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/geometry.h"

namespace engine {

struct Pose {
  float time = 0;  // seconds from the clip's start
  Vec at;          // how far the picture is moved, in units
  float scale = 1, alpha = 1;
};

struct Clip {
  std::string name;
  std::vector<std::string> art;       // the pictures, one after the other; never empty
  std::map<int, std::string> events;  // by the number of the picture with which they are reported
  std::vector<Pose> poses;            // between two poses, the picture moves evenly
  float rate = 12;                    // pictures per second
  bool loops = false;

  float Length() const;  // seconds
  Pose At(float seconds) const;
};

// "tank/hit" is made of the pictures "tank/hit/0", "tank/hit/1" and so on, or is one picture of
// that name. resources/art/clips.txt says what is special about it. Returns null if there are no
// such pictures.
std::shared_ptr<const Clip> FindClip(std::string_view name);

}  // namespace engine
