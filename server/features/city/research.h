#pragma once

#include "server/core/game.h"

// The university's research: one runs, and as many as the VIP level allows wait.
namespace server {

struct Study {
  uint32_t tech = 0;
  uint32_t level = 0;  // the level after the research
};

struct Research {
  std::map<uint32_t, uint32_t> levels{};
  std::map<uint64_t, Study> running{};  // by event
  std::map<uint32_t, Study> waiting{};  // by place in the queue
  uint32_t last_place = 0;
};

void AddResearch(Game& game);

}  // namespace server
