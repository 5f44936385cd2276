// The list of events, what the world hears of them, and those without a board.
#include "server/features/events/events.h"

#include "config/text_format.h"
#include "protocol/player.h"
#include "server/core/tables.h"
#include "server/features/modes/campaign.h"
#include "server/features/social/chat.h"
#include "server/features/social/mail.h"
#include "server/world/deeds.h"
#include "server/world/events.h"
#include "server/world/people.h"

namespace server {

namespace {

constexpr uint32_t kProductionEvent = KINGDOM_EVENT_TYPE::RESOURCE_RATE_ADD;

void ListEvents(Game& game, const CTS_GAMECMD_ACTIVITY_GET_STATUS_T&) {
  const std::vector<ActivityStatus> statuses = EventStatuses(game);
  game.Reply(STC_GAMECMD_ACTIVITY_GET_STATUS_T{.nNum2 = static_cast<int32_t>(statuses.size())},
             statuses);
}

void ListWinners(Game& game, const CTS_GAMECMD_ACTIVITY_GET_CHAMPION_T& request) {
  std::vector<ActivityChampion> winners;
  for (const Standing& each :
       PageOf(Standings(game, request.nExcelID3, Board::kLastPlayers), 0, 3)) {
    const Ruler ruler = GetRuler(game, each.id);
    winners.push_back({ruler.id, ruler.name, ruler.level});
  }
  game.Reply(STC_GAMECMD_ACTIVITY_GET_CHAMPION_T{.nExcelID2 = request.nExcelID3,
                                                 .nNum3 = static_cast<int32_t>(winners.size())},
             winners);
}

// ---- more production for everyone

std::vector<SystemStatus> SystemStatuses(Game& game) {
  if (!EventRuns(game, kProductionEvent)) return {};
  return {{kProductionEvent, static_cast<int32_t>(EventSecondsLeft(game, kProductionEvent))}};
}

void ListSystemStatuses(Game& game, const CTS_GAMECMD_GET_SYSTEM_STATUS_T&) {
  const std::vector<SystemStatus> statuses = SystemStatuses(game);
  game.Reply(STC_GAMECMD_GET_SYSTEM_STATUS_T{.nNum2 = static_cast<int32_t>(statuses.size())},
             statuses);
}

// ---- first to the stars

struct StarsPrize {
  bool won = false;
};

void CheckStars(Game& game, const Done& done) {
  constexpr int64_t kAheadOfAll = 1000;
  if (done.deed != Deed::kWonStage || game.Get<StarsPrize>().won) return;
  if (CampaignStars(game) < 3 * GameTables().VictorPathInfo_Map.size()) return;
  if (!AddScore(game, kStarsEvent, kPlayerId, kAheadOfAll)) return;
  game.Get<StarsPrize>().won = true;
  SendAward(game, TitleOf(game, kStarsEvent), "Every star of the campaign is yours.",
            RewardIn(ScheduleOf(game, kStarsEvent).RewardStr));
}

// ---- what the world hears

void HailRound(Game& game, const RoundBegan& round) {
  if (round.event != kProductionEvent) {
    return NotifyWorld(game, FormatText("{0} has begun.", TitleOf(game, round.event)));
  }
  game.Push(GAMECMD_GET_SYSTEM_STATUS, STC_GAMECMD_GET_SYSTEM_STATUS_T{.nNum2 = 1},
            SystemStatuses(game));
  NotifyWorld(game, "A rich day has begun: all cities produce more.");
}

void CloseRound(Game& game, const RoundEnded& round) {
  const std::string& title = TitleOf(game, round.event);
  const ServerEventInfo& schedule = ScheduleOf(game, round.event);
  if (round.event == kFeastEvent) {
    SendAward(game, title, "Thank you for feasting with us.", RewardIn(schedule.RewardStr));
  }
  const auto players = Standings(game, round.event, Board::kLastPlayers);
  const auto guilds = Standings(game, round.event, Board::kLastGuilds);
  if (players.empty()) return;
  const std::string news =
      FormatText("{0} is over. {1} has won.", title, GetRuler(game, players.front().id).name);
  NotifyWorld(game, news);

  // A contest of guilds is worth a window to him who has fought in it.
  if (schedule.AllianceRewardID == 0 || guilds.empty()) return;
  if (ScoreOf(game, round.event, kPlayerId) == 0) return;
  Announce(game, title,
           FormatText("{0} The best guild is {1}.\n\nThe rewards have been sent by mail.", news,
                      GetGuild(game, guilds.front().id).name));
}

}  // namespace

float ProductionEventBonus(Game& game) {
  return EventRuns(game, kProductionEvent) ? 1 + ScheduleOf(game, kProductionEvent).FloatNum : 1;
}

void AddEvents(Game& game) {
  game.Keep<StarsPrize>("stars_prize");
  game.On(ListEvents);
  game.On(ListWinners);
  game.On(ListSystemStatuses);
  game.Listen(CheckStars);
  game.Listen(HailRound);
  game.Listen(CloseRound);
  AddDevelopment(game);
  AddArenaEvent(game);
}

}  // namespace server
