#pragma once

#include "config/tables/event_tables.h"
#include "protocol/events.h"
#include "server/core/game.h"
#include "server/core/page.h"

// The events' rounds, scores and rewards. An event is known by its number in the schedule; how long
// it takes and how well the other rulers do stands in kEventPlans (events.cpp). At a round's end
// the player is sent what his place and his guild's have earned, and after a pause it begins again.
//
//   AnswerEvent<SERVER_EVENT_TYPE::CAMPAIGNSHIP>(game, kChampionshipMessages);   // status, boards
//   AddScore(game, SERVER_EVENT_TYPE::CAMPAIGNSHIP, kPlayerId, 40);
//   game.Listen(RaiseCities);                     // void RaiseCities(Game&, const RoundBegan&)
namespace server {

const ServerEventInfo& ScheduleOf(Game& game, uint32_t event);  // its row in the tables
const std::string& TitleOf(Game& game, uint32_t event);

bool EventRuns(Game& game, uint32_t event);
uint32_t EventSecondsLeft(Game& game, uint32_t event);  // 0 between two rounds
uint32_t SecondsToTurn(Game& game, uint32_t event);     // until the round ends or the next begins
std::vector<ActivityStatus> EventStatuses(Game& game);

// Nothing counts between two rounds, and no score falls below 0. The player is told his new one,
// and sent the reward of each mark that he passes. False: the event does not run.
bool AddScore(Game& game, uint32_t event, uint64_t ruler, int64_t points);
uint32_t ScoreOf(Game& game, uint32_t event, uint64_t ruler);

// Of a ruler or a guild. A board holds those who have scored, the best first.
struct Standing {
  uint64_t id = 0;
  uint32_t score = 0;
};
inline uint32_t AsScore(int64_t points) {
  return static_cast<uint32_t>(std::clamp<int64_t>(points, 0, INT32_MAX));
}
template <class Points>
std::vector<Standing> BestFirst(const std::map<uint64_t, Points>& points) {
  std::vector<Standing> board;
  for (const auto& [id, sum] : points) {
    if (sum > 0) board.push_back({id, AsScore(sum)});
  }
  std::ranges::stable_sort(board, std::greater(), &Standing::score);
  return board;
}
enum class Board { kPlayers, kLastPlayers, kGuilds, kLastGuilds };
std::vector<Standing> Standings(Game& game, uint32_t event, Board board);

// Told to those who listen. The first rounds are under way when the player comes, and not told.
struct RoundBegan {
  uint32_t event = 0;
};
struct RoundEnded {
  uint32_t event = 0;
};

EventStatusReply EventStatusOf(Game& game, uint32_t event);  // the player's
void TellBoard(Game& game, uint32_t event, Board board, const EventPageRequest<>& request);

template <uint32_t kEvent, Board kBoard>
void AnswerBoard(Game& game, uint32_t number) {
  if (number == 0) return;
  game.On(
      +[](Game& in, const EventPageRequest<>& page) { TellBoard(in, kEvent, kBoard, page); },
      number);
}

struct EventStatusNumbers {
  std::map<uint32_t, uint32_t> of{};  // by event
};

template <uint32_t kEvent>
void AnswerEvent(Game& game, const EventMessages& messages) {
  game.Registry<EventStatusNumbers>().of[kEvent] = messages.status;
  game.On(
      +[](Game& in, const EventStatusRequest<>&) { in.Reply(EventStatusOf(in, kEvent)); },
      messages.status);
  AnswerBoard<kEvent, Board::kPlayers>(game, messages.players);
  AnswerBoard<kEvent, Board::kLastPlayers>(game, messages.last_players);
  AnswerBoard<kEvent, Board::kGuilds>(game, messages.guilds);
  AnswerBoard<kEvent, Board::kLastGuilds>(game, messages.last_guilds);
}

// Two that the client knows only by their kind.
constexpr uint32_t kStarsEvent = 20, kFeastEvent = 21;

void AddEventRounds(Game& game);

}  // namespace server
