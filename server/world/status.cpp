#include "server/world/status.h"

#include <algorithm>

#include "protocol/enums.h"
#include "protocol/player.h"
#include "server/core/days.h"
#include "server/core/tables.h"

namespace server {

namespace {

struct Status {
  uint64_t event = 0;
  uint32_t id = 0;
  uint32_t end = 0;  // Unix time
};

struct Statuses {
  std::vector<Status> running{};
  uint64_t next_event = 1;
  bool welcomed = false;
};

StatusUnit Unit(const Game& game, const Status& status) {
  return {.nEventID1 = status.event, .nExcelID2 = status.id, .nLeftTime3 = status.end - game.Now()};
}

void End(Game& game, const Status& status) {
  std::erase_if(game.Get<Statuses>().running,
                [&](const Status& each) { return each.event == status.event; });
  game.Push(GAMECMD_STATUS_TE,
            STC_GAMECMD_STATUS_TE_T{.nEventID1 = status.event, .nExcelID2 = status.id});
  game.Tell(StatusEnded{status.id});
}

void ListStatuses(Game& game, const CTS_GAMECMD_GET_STATUS_T&) {
  Statuses& statuses = game.Get<Statuses>();
  std::vector<StatusUnit> units;
  for (const Status& status : statuses.running) units.push_back(Unit(game, status));
  game.Reply(STC_GAMECMD_GET_STATUS_T{}, units);
  if (std::exchange(statuses.welcomed, true)) return;
  GiveStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD, 3 * kSecondsADay);
  // On North Gate the guide shows how to get this one.
  if (game.StartsGrown()) GiveStatus(game, STATUS_DETAIL_TYPE::IRON_STATUS, kSecondsADay);
}

}  // namespace

void GiveStatus(Game& game, uint32_t id, uint32_t seconds) {
  Statuses& statuses = game.Get<Statuses>();
  auto status = std::find_if(statuses.running.begin(), statuses.running.end(),
                             [id](const Status& each) { return each.id == id; });
  if (status == statuses.running.end()) {
    status = statuses.running.insert(status, {statuses.next_event++, id, game.Now()});
  } else {
    game.Cancel(*status);
  }
  status->end += seconds;
  game.At(status->end, *status);
  game.Push(GAMECMD_NEW_STATUS, STC_GAMECMD_NEW_STATUS_T{}, std::vector{Unit(game, *status)});
  game.Tell(StatusGiven{id});
}

void EndStatus(Game& game, uint32_t id) {
  for (const Status& status : std::vector(game.Get<Statuses>().running)) {
    if (status.id == id && game.Cancel(status)) End(game, status);
  }
}

float StatusRate(Game& game, uint32_t id) {
  const bool runs = std::ranges::count(game.Get<Statuses>().running, id, &Status::id) != 0;
  return runs ? PelmCmn::GetStatusInfo(id, GameTables()).Effect : 0;
}

void AddStatus(Game& game) {
  game.Keep<Statuses>("statuses");
  game.On(ListStatuses);
  game.OnTime("status", End);
}

}  // namespace server
