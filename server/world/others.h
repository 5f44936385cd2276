#pragma once

#include <string>
#include <vector>

namespace server {

// The other players of this world. There is nobody behind them.
struct Other {
  uint64_t id = 0;
  std::string name{};
  uint32_t level = 1, head = 1, vip = 0, force = 0;
  uint64_t guild = 0;
  std::string guild_name{};
};

const std::vector<Other>& Others();

}  // namespace server
