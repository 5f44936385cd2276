#pragma once

#include "protocol/enums.h"
#include "server/core/game.h"

// Whatever takes time and can be sped up: building, research, training ... A feature begins it here
// and says in the table of work.cpp what happens when it is done.
//
//   const uint64_t event = BeginWork(game, te_type_building, seconds);
namespace server {

struct Work {
  uint32_t kind = 0;  // a TIME_EVENT
  uint32_t total = 0;
  uint32_t end = 0;
};

uint64_t BeginWork(Game& game, uint32_t kind, uint32_t seconds);
void CancelWork(Game& game, uint64_t event);
const Work& GetWork(Game& game, uint64_t event);  // one that runs

void AddWork(Game& game);

}  // namespace server
