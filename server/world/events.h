#pragma once

#include "config/tables/event_tables.h"
#include "protocol/events.h"
#include "server/core/game.h"
#include "server/core/page.h"

// The rounds, scores and rewards of the events. An event is identified by its number in the
// schedule; kEventPlans (events.cpp) sets how long it lasts and how well the other rulers do. At
// the end of a round the player is sent the rewards for their own rank and their guild's, and after
// a pause the next round begins.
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

// Adds points to a ruler's score, which never falls below 0. If it is the player's, they are told,
// and sent the reward of each mark that it passes. False between two rounds, when nothing counts.
bool AddScore(Game& game, uint32_t event, uint64_t ruler, int64_t points);
uint32_t ScoreOf(Game& game, uint32_t event, uint64_t ruler);

// A ruler's or a guild's score. A board lists only those who have scored, the best first.
struct Standing {
  uint64_t id = 0;
  uint32_t score = 0;
};
inline uint32_t ClampScore(int64_t points) {
  return static_cast<uint32_t>(std::clamp<int64_t>(points, 0, INT32_MAX));
}
template <class Points>
std::vector<Standing> BestFirst(const std::map<uint64_t, Points>& points) {
  std::vector<Standing> board;
  for (const auto& [id, sum] : points) {
    if (sum > 0) board.push_back({id, ClampScore(sum)});
  }
  std::ranges::stable_sort(board, std::greater(), &Standing::score);
  return board;
}
enum class Board { kPlayers, kLastPlayers, kGuilds, kLastGuilds };
std::vector<Standing> Standings(Game& game, uint32_t event, Board board);

// Told to listeners, except for the beginning of rounds that already ran when the player came.
struct RoundBegan {
  uint32_t event = 0;
};
struct RoundEnded {
  uint32_t event = 0;
};

EventStatusReply EventStatusOf(Game& game, uint32_t event);  // the player's score and time left
void TellBoard(Game& game, uint32_t event, Board board, const EventPageRequest<>& request);

template <uint32_t kEvent, Board kBoard>
void AnswerBoard(Game& game, uint32_t number) {
  if (number == 0) return;
  game.On(
      +[](Game& in, const EventPageRequest<>& page) { TellBoard(in, kEvent, kBoard, page); },
      number);
}

struct EventStatusNumbers {
  std::map<uint32_t, uint32_t> of{};  // the number of the status message, by event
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

// Two events that SERVER_EVENT_TYPE lacks: the client knows them only by their EVENT_TYPE.
constexpr uint32_t kStarsEvent = 20, kFeastEvent = 21;

void AddEventRounds(Game& game);

}  // namespace server
