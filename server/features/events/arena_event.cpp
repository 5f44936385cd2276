// The arena's event: every hour, each place on the ladder earns its points.
#include "config/tiers.h"
#include "server/core/tables.h"
#include "server/features/events/events.h"
#include "server/features/modes/arena.h"
#include "server/world/events.h"

namespace server {

namespace {

struct ArenaHour {};

void ScoreLadder(Game& game, uint32_t hours) {
  uint32_t rank = 0;
  for (const uint64_t ruler : ArenaLadder(game)) {
    const uint32_t points = PelmCmn::GetArenaEventScore(++rank, GameTables());
    if (points != 0) AddScore(game, SERVER_EVENT_TYPE::ARENAEVENT, ruler, points * hours);
  }
  game.At(game.Now() + 3600, ArenaHour{});
}

void CountArenaHour(Game& game, const ArenaHour&) { ScoreLadder(game, 1); }
// The event is already under way when the player first arrives, so the ladder has a day's points.
void ScoreFirstDay(Game& game) { ScoreLadder(game, 24); }

}  // namespace

void AddArenaEvent(Game& game) {
  AnswerEvent<SERVER_EVENT_TYPE::ARENAEVENT>(game, kArenaEventMessages);
  game.Once("first_arena_scores", ScoreFirstDay);
  game.OnTime("arena_hour", CountArenaHour);
}

}  // namespace server
