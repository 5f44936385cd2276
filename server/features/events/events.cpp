// The list of events, what the world hears about them, and those without a board.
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
constexpr uint32_t kAllStars = 100;  // the score of a ruler who has all stars of the campaign

struct StarsPrize {
  bool won = false;
};

// The best first. The race for the stars is only won by having all of them.
std::vector<Standing> Winners(Game& game, uint32_t event) {
  std::vector<Standing> players = Standings(game, event, Board::kLastPlayers);
  if (event == kStarsEvent)
    std::erase_if(players, [](const Standing& each) { return each.score < kAllStars; });
  return players;
}

void ListEvents(Game& game, const CTS_GAMECMD_ACTIVITY_GET_STATUS_T&) {
  std::vector<ActivityStatus> statuses = EventStatuses(game);
  // The prize for the stars can be won only once. The winner isn't offered that event again once
  // the next round has begun, in which the score is 0.
  if (game.Get<StarsPrize>().won && ScoreOf(game, kStarsEvent, kPlayerId) == 0)
    std::erase_if(statuses, [](const auto& each) { return each.nExcelID1 == kStarsEvent; });
  game.Reply(STC_GAMECMD_ACTIVITY_GET_STATUS_T{}, statuses);
}

void ListWinners(Game& game, const CTS_GAMECMD_ACTIVITY_GET_CHAMPION_T& request) {
  std::vector<ActivityChampion> winners;
  for (const Standing& each : PageOf(Winners(game, request.nExcelID3), 0, 3)) {
    const Ruler ruler = GetRuler(game, each.id);
    winners.push_back({ruler.id, ruler.name, ruler.level});
  }
  game.Reply(STC_GAMECMD_ACTIVITY_GET_CHAMPION_T{.nExcelID2 = request.nExcelID3}, winners);
}

// ---- more production for everyone

std::vector<SystemStatus> SystemStatuses(Game& game) {
  if (!EventRuns(game, kProductionEvent)) return {};
  return {{kProductionEvent, static_cast<int32_t>(EventSecondsLeft(game, kProductionEvent))}};
}

void ListSystemStatuses(Game& game, const CTS_GAMECMD_GET_SYSTEM_STATUS_T&) {
  const std::vector<SystemStatus> statuses = SystemStatuses(game);
  game.Reply(STC_GAMECMD_GET_SYSTEM_STATUS_T{}, statuses);
}

// ---- first to the stars

void CheckStars(Game& game) {
  constexpr int64_t kAheadOfAll = 10 * kAllStars;
  if (game.Get<StarsPrize>().won) return;
  if (CampaignStars(game) < 3 * GameTables().VictorPathInfo_Map.size()) return;
  if (!AddScore(game, kStarsEvent, kPlayerId, kAheadOfAll)) return;
  game.Get<StarsPrize>().won = true;
  SendAward(game, TitleOf(game, kStarsEvent), "Every star in the campaign is yours.",
            ParseReward(ScheduleOf(game, kStarsEvent).RewardStr));
}

void CountStars(Game& game, const Done& done) {
  if (done.deed == Deed::kWonStage) CheckStars(game);
}

// ---- what the world hears

void AnnounceRound(Game& game, const RoundBegan& round) {
  if (round.event == kStarsEvent) CheckStars(game);  // the last star may have come between rounds
  if (round.event != kProductionEvent) {
    return NotifyWorld(game, FormatText("{0}: a new round has begun.", TitleOf(game, round.event)));
  }
  game.Push(GAMECMD_GET_SYSTEM_STATUS, STC_GAMECMD_GET_SYSTEM_STATUS_T{}, SystemStatuses(game));
  NotifyWorld(game, "A day of plenty has begun: all cities produce more.");
}

void CloseRound(Game& game, const RoundEnded& round) {
  const std::string& title = TitleOf(game, round.event);
  const ServerEventInfo& schedule = ScheduleOf(game, round.event);
  if (round.event == kFeastEvent) {
    SendAward(game, title, "Thank you for feasting with us.", ParseReward(schedule.RewardStr));
  }
  const auto players = Winners(game, round.event);
  const auto guilds = Standings(game, round.event, Board::kLastGuilds);
  if (players.empty()) return;
  const std::string news = FormatText("{0}: the round is over, and {1} has won.", title,
                                      GetRuler(game, players.front().id).name);
  NotifyWorld(game, news);

  // After a contest of guilds, a player who has fought in it gets a window, too.
  if (schedule.AllianceRewardID == 0 || guilds.empty()) return;
  if (ScoreOf(game, round.event, kPlayerId) == 0) return;
  Announce(
      game, title,
      FormatText("{0} The best guild is {1}.\n\nIf you have earned a reward, it is in your mail.",
                 news, GetGuild(game, guilds.front().id).name));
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
  game.Listen(CountStars);
  game.Listen(AnnounceRound);
  game.Listen(CloseRound);
  AddDevelopment(game);
  AddArenaEvent(game);
}

}  // namespace server
