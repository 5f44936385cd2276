#include "shell/windows/depth.h"

#include <algorithm>
#include <vector>

namespace CommonData {

static std::vector<float> depths;

float GetMaxDepth() { return depths.empty() ? 0 : *std::ranges::min_element(depths); }

float GetDepth() {
  constexpr float kFirst = -2, kNearest = -10;
  const float depth = depths.empty() ? kFirst : GetMaxDepth() - 1;
  if (depth < kNearest) {
    depths.clear();
    return kFirst;
  }
  depths.push_back(depth);
  return depth;
}

void SubDepth(float depth) {
  if (auto i = std::ranges::find(depths, depth); i != depths.end()) depths.erase(i);
}

void ClearDepths() { depths.clear(); }

}  // namespace CommonData
