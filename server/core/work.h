#pragma once

#include "protocol/enums.h"
#include "server/core/game.h"

// Whatever takes time and can be sped up: building, research, training ... A feature registers once
// what happens when its kind of work is done, and then begins each piece of work here.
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

// Returns the work's event, by which the client's speed-ups refer to it. Where they use another
// number, such as the account's id, pass that as `name`.
uint64_t BeginWork(Game& game, uint32_t kind, uint32_t seconds, uint64_t name = 0);
void CancelWork(Game& game, uint64_t event);
// Makes the work end `seconds` earlier, or at once if no more than that is left.
void ShortenWork(Game& game, uint64_t event, uint32_t seconds);
// The event of the running work that the client refers to by `name`; 0 if there is none.
uint64_t FindWork(Game& game, uint32_t kind, uint64_t name);
const Work& GetWork(Game& game, uint64_t event);   // must be running
uint32_t SecondsLeft(Game& game, uint64_t event);  // 0 if it isn't running

void AddWork(Game& game);

}  // namespace server
