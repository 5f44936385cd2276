#pragma once

#include "server/features/city/research.h"

// Special technology: the missile and the artillery ship. One research runs at a time.
namespace server {

struct Warships {
  std::map<uint32_t, uint32_t> levels{};
  std::map<uint64_t, Study> running{};  // by event
};

void AddWarships(Game& game);

}  // namespace server
