#pragma once

#include "protocol/enums.h"
#include "server/core/game.h"

// Whatever takes time and can be sped up: building, research, training ... A feature says once
// what happens when work of its kind is done, and begins it here.
//
//   OnWorkDone(game, te_type_building, FinishBuilding);
//   const uint64_t event = BeginWork(game, te_type_building, seconds);
namespace server {

struct Work {
  uint32_t kind = 0;  // a TIME_EVENT
  uint32_t total = 0;
  uint32_t end = 0;
  uint64_t name = 0;
};

using WorkDone = void (*)(Game&, uint64_t event);
void OnWorkDone(Game& game, uint32_t kind, WorkDone done);

// Returns its event. `name` is for work that the client's speed-ups call by something else than
// that, such as the account.
uint64_t BeginWork(Game& game, uint32_t kind, uint32_t seconds, uint64_t name = 0);
void CancelWork(Game& game, uint64_t event);
// Ends it that much earlier, at once if that leaves nothing.
void ShortenWork(Game& game, uint64_t event, uint32_t seconds);
// The event of the work that the client means; 0: none runs.
uint64_t FindWork(Game& game, uint32_t kind, uint64_t name);
const Work& GetWork(Game& game, uint64_t event);   // one that runs
uint32_t SecondsLeft(Game& game, uint64_t event);  // 0 when it does not run

void AddWork(Game& game);

}  // namespace server
