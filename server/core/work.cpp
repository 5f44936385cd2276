#include "server/core/work.h"

#include "config/find.h"

namespace server {

namespace {

using Finishers = std::map<uint32_t, WorkDone>;  // by kind

struct Works {
  uint64_t last_event = 0;
  std::map<uint64_t, Work> running{};
};
struct Due {
  uint64_t event = 0;
};

void Finish(Game& game, const Due& due) {
  const auto work = game.Get<Works>().running.extract(due.event);
  if (work.empty()) return;
  game.Registry<Finishers>().at(work.mapped().kind)(game, due.event);
}

}  // namespace

void OnWorkDone(Game& game, uint32_t kind, WorkDone done) {
  if (!game.Registry<Finishers>().emplace(kind, done).second) {
    throw std::logic_error("The local server has work of kind " + std::to_string(kind) + " twice.");
  }
}

uint64_t BeginWork(Game& game, uint32_t kind, uint32_t seconds, uint64_t name) {
  Works& works = game.Get<Works>();
  const uint64_t event = ++works.last_event;
  works.running[event] = {kind, seconds, game.Now() + seconds, name};
  game.At(game.Now() + seconds, Due{event});
  return event;
}

void CancelWork(Game& game, uint64_t event) {
  game.Get<Works>().running.erase(event);
  game.Cancel(Due{event});
}

const Work& GetWork(Game& game, uint64_t event) { return game.Get<Works>().running.at(event); }

uint64_t FindWork(Game& game, uint32_t kind, uint64_t name) {
  for (const auto& [event, work] : game.Get<Works>().running) {
    if (work.kind == kind && (work.name != 0 ? work.name : event) == name) return event;
  }
  return 0;
}

void ShortenWork(Game& game, uint64_t event, uint32_t seconds) {
  Work& work = game.Get<Works>().running.at(event);
  game.Cancel(Due{event});
  work.end = std::max(game.Now(), work.end - std::min(work.end, seconds));
  game.At(work.end, Due{event});
}

uint32_t SecondsLeft(Game& game, uint64_t event) {
  return std::max(Find(game.Get<Works>().running, event).end, game.Now()) - game.Now();
}

void AddWork(Game& game) {
  game.Keep<Works>("works");
  game.OnTime("work", Finish);
}

}  // namespace server
