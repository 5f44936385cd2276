#include "server/world/events.h"

#include "config/find.h"
#include "config/text_format.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/world/mail.h"
#include "server/world/people.h"

namespace server {

namespace {

struct EventPlan {
  uint32_t event = 0;
  uint32_t hours = 0;  // of a round
  // Roughly what the best of the other rulers scores in a round unaided, while the player is new.
  // 0: they score only through AddScore.
  uint32_t pace = 0;
  // Seconds between two rounds. Long enough that a player who comes once or twice a day usually
  // sees how the last one ended.
  uint32_t pause = 16 * 3600;
  bool begins_with_pause = false;
};

constexpr uint32_t kShortPause = 15 * 60;  // of events without a ranking

constexpr EventPlan kEventPlans[] = {
    {KINGDOM_EVENT_TYPE::RESOURCE_RATE_ADD, 24, 0, 6 * kSecondsADay, true},
    {SERVER_EVENT_TYPE::CAMPAIGNSHIP, 120, 24000},
    {SERVER_EVENT_TYPE::ARENAEVENT, 168},
    {SERVER_EVENT_TYPE::HOLYGRAILWAR, 96, 900},
    {SERVER_EVENT_TYPE::VEVURUZOVIVI, 72, 15000},
    {SERVER_EVENT_TYPE::ALLIANCE_CRYSTAL, 144, 0, kShortPause},
    {SERVER_EVENT_TYPE::DRAGON_TAMER, 84, 1200},
    {SERVER_EVENT_TYPE::DRAGON_SUMMON, 108, 2400},
    {kStarsEvent, 336, 100},
    {kFeastEvent, 168, 0, kShortPause},
};

constexpr double kLevelsToDouble = 20;  // player level at which the others score twice as much

struct EventRound {
  uint32_t number = 0;
  uint32_t begin = 0, end = 0;  // Unix time; between two rounds, the next round's
  bool runs = false;
  uint32_t level = 0;  // the player's when the round was planned, for the others to keep up with
};

// Three states, since any state that is looked at is serialized and compared with the save.
struct EventRounds {
  std::map<uint32_t, EventRound> of{};
};
struct EventScores {
  std::map<uint32_t, std::map<uint64_t, int64_t>> added{};  // by event and ruler
  std::map<uint32_t, uint32_t> best{};                      // the player's highest, for the marks
};
struct LastBoards {
  std::map<uint32_t, std::vector<Standing>> players{}, guilds{};
};

struct RoundTurns {
  uint32_t event = 0;
};

template <class Row>
const Row& RowOf(const Game& game, uint32_t event, const std::vector<Row>& table) {
  return FindFirst(table, [&](const Row& row) {
    return row.ExcelID == event && row.ServerID == static_cast<int32_t>(game.world());
  });
}

const EventPlan* PlanOf(uint32_t event) {
  const auto found = std::ranges::find(kEventPlans, event, &EventPlan::event);
  return found == std::end(kEventPlans) ? nullptr : found;
}

EventRound RoundOf(Game& game, uint32_t event) { return Find(game.Get<EventRounds>().of, event); }

// What another ruler has scored unaided so far, at a steady pace through the round. One in three
// doesn't take part.
int64_t SimulatedScore(uint32_t event, const EventRound& round, uint32_t now, const Ruler& ruler) {
  Dice dice{ruler.id * 7919 + event * 104729 + uint64_t{round.number} * 1299709};
  if (ruler.id == kPlayerId || dice.Below(3) == 0) return 0;
  const double zeal = dice.Between(10, 100) / 100., strength = std::min(ruler.level, 40u) / 40.;
  const double gone = 1. * (std::clamp(now, round.begin, round.end) - round.begin) /
                      std::max(round.end - round.begin, 1u);
  const double pace = PlanOf(event)->pace * (1 + round.level / kLevelsToDouble);
  return static_cast<int64_t>(pace * zeal * zeal * strength * gone);
}

std::vector<Standing> PlayersOf(Game& game, uint32_t event, const EventRound& round) {
  std::map<uint64_t, int64_t> points = game.Get<EventScores>().added[event];
  for (const Ruler* other : Others(game)) {
    points[other->id] += SimulatedScore(event, round, game.Now(), *other);
  }
  return BestFirst(points);
}

std::vector<Standing> GuildsOf(Game& game, const std::vector<Standing>& players) {
  std::map<uint64_t, uint64_t> guild_of{{kPlayerId, game.Get<Player>().guild}};
  for (const Ruler* other : Others(game)) guild_of[other->id] = other->guild;
  std::map<uint64_t, int64_t> points;
  for (const auto& [ruler, score] : players) points[guild_of[ruler]] += score;
  points.erase(0);
  return BestFirst(points);
}

uint32_t RankIn(const std::vector<Standing>& board, uint64_t id) {  // from 1; 0: not on the board
  const auto found = std::ranges::find(board, id, &Standing::id);
  return found == board.end() ? 0 : static_cast<uint32_t>(found - board.begin() + 1);
}

void KeepLastBoards(Game& game, uint32_t event, const EventRound& round) {
  LastBoards& last = game.Get<LastBoards>();
  last.players[event] = PlayersOf(game, event, round);
  last.guilds[event] = GuildsOf(game, last.players[event]);
}

template <class Bracket>
void AwardRank(Game& game, uint32_t event, const std::vector<Bracket>& brackets, uint32_t rank,
               const char* who) {
  for (const Bracket& bracket : brackets) {
    if (rank == 0 || rank < bracket.RankBegin || rank > bracket.RankEnd) continue;
    SendAward(game, FormatText("{0}: {1} rank {2}", TitleOf(game, event), who, rank),
              "The round is over. This is what that rank has earned you.",
              ParseReward(bracket.RewardStr));
  }
}

// A guild's reward goes to those members who have scored for it.
void AwardRanks(Game& game, uint32_t event) {
  const ServerEventInfo& schedule = ScheduleOf(game, event);
  const uint32_t rank = RankIn(Standings(game, event, Board::kLastPlayers), kPlayerId);
  if (rank == 0) return;
  AwardRank(game, event,
            PelmCmn::GetUniversalPersonalRewardList(schedule.PersonalRewardID, GameTables()), rank,
            "you took");
  AwardRank(game, event,
            PelmCmn::GetUniversalAllianceRewardList(schedule.AllianceRewardID, GameTables()),
            RankIn(Standings(game, event, Board::kLastGuilds), game.Get<Player>().guild),
            "your guild took");
}

void AwardMarks(Game& game, uint32_t event) {
  const uint32_t score = ScoreOf(game, event, kPlayerId);
  uint32_t& best = game.Get<EventScores>().best[event];
  const uint32_t before = std::exchange(best, std::max(best, score));
  for (const AchieveReward& mark :
       PelmCmn::GetAchieveRewardList(ScheduleOf(game, event).AchieveRewardID, GameTables())) {
    if (mark.Points <= before || mark.Points > score) continue;
    SendAward(game, FormatText("{0}: {1} reached", TitleOf(game, event), mark.Points),
              "You have reached a milestone. Keep going!", ParseReward(mark.RewardStr));
  }
}

void SetRound(Game& game, const EventPlan& plan, uint32_t number, uint32_t begin) {
  const EventRound round{.number = number,
                         .begin = begin,
                         .end = begin + plan.hours * 3600,
                         .runs = begin <= game.Now(),
                         .level = game.Get<Player>().level};
  game.Get<EventRounds>().of[plan.event] = round;
  game.At(round.runs ? round.end : round.begin, RoundTurns{plan.event});
}

// The player may be looking at the event.
void TellStatus(Game& game, uint32_t event) {
  const uint32_t status = Find(game.Registry<EventStatusNumbers>().of, event);
  if (status != 0) game.Push(status, EventStatusOf(game, event));
}

void AdvanceRound(Game& game, const RoundTurns& turn) {
  const EventPlan* const plan = PlanOf(turn.event);
  if (!plan) return;
  const EventRound round = RoundOf(game, turn.event);
  if (!round.runs) {
    game.Get<EventScores>().added.erase(turn.event);
    game.Get<EventScores>().best.erase(turn.event);
    SetRound(game, *plan, round.number, game.Now());
    TellStatus(game, turn.event);
    return game.Tell(RoundBegan{turn.event});
  }
  KeepLastBoards(game, turn.event, round);
  SetRound(game, *plan, round.number + 1, game.Now() + plan->pause);
  AwardRanks(game, turn.event);
  game.Tell(RoundEnded{turn.event});
}

// The world was there before the player: a quarter of each round has already passed.
void FirstRounds(Game& game) {
  for (const EventPlan& plan : kEventPlans) {
    SetRound(game, plan, 1,
             plan.begins_with_pause ? game.Now() + plan.pause : game.Now() - plan.hours * 900);
  }
}

EventRankRow RankRowOf(Game& game, bool guilds, const Standing& standing, uint32_t rank) {
  if (!guilds) {
    const Ruler ruler = GetRuler(game, standing.id);
    return {rank, ruler.id, standing.score, ruler.name, GetGuild(game, ruler.guild).name};
  }
  const std::string& name = GetGuild(game, standing.id).name;
  EventRankRow row{rank, standing.id, standing.score, name.empty() ? "(dissolved)" : name};
  for (const Ruler& member : Members(game, standing.id)) {
    if (member.post == guild_position_chief) row.szGuildName7 = member.name;
  }
  return row;
}

}  // namespace

const ServerEventInfo& ScheduleOf(Game& game, uint32_t event) {
  return RowOf(game, event, GameTables().ServerEventInfo_List);
}

const std::string& TitleOf(Game& game, uint32_t event) {
  return RowOf(game, event, GameTables().EventInfo_List).EventTitle;
}

bool EventRuns(Game& game, uint32_t event) { return RoundOf(game, event).runs; }

uint32_t EventSecondsLeft(Game& game, uint32_t event) {
  return EventRuns(game, event) ? SecondsToTurn(game, event) : 0;
}

uint32_t SecondsToTurn(Game& game, uint32_t event) {
  const EventRound round = RoundOf(game, event);
  return std::max(round.runs ? round.end : round.begin, game.Now()) - game.Now();
}

std::vector<ActivityStatus> EventStatuses(Game& game) {
  std::vector<ActivityStatus> statuses;
  for (const auto& [event, round] : game.Get<EventRounds>().of) {
    statuses.push_back({event, round.runs ? activity_status_start : activity_status_wait_start,
                        SecondsToTurn(game, event)});
  }
  return statuses;
}

bool AddScore(Game& game, uint32_t event, uint64_t ruler, int64_t points) {
  if (!EventRuns(game, event)) return false;
  if (points < 0) points = std::max(points, -int64_t{ScoreOf(game, event, ruler)});
  game.Get<EventScores>().added[event][ruler] += points;
  if (ruler != kPlayerId) return true;
  AwardMarks(game, event);
  TellStatus(game, event);
  return true;
}

uint32_t ScoreOf(Game& game, uint32_t event, uint64_t ruler) {
  const int64_t added = Find(Find(game.Get<EventScores>().added, event), ruler);
  if (ruler == kPlayerId) return ClampScore(added);  // the last score stays through the pause
  if (!EventRuns(game, event)) return 0;
  return ClampScore(added +
                    SimulatedScore(event, RoundOf(game, event), game.Now(), GetRuler(game, ruler)));
}

std::vector<Standing> Standings(Game& game, uint32_t event, Board board) {
  if (board == Board::kLastPlayers) return Find(game.Get<LastBoards>().players, event);
  if (board == Board::kLastGuilds) return Find(game.Get<LastBoards>().guilds, event);
  if (!EventRuns(game, event)) return {};
  const std::vector<Standing> players = PlayersOf(game, event, RoundOf(game, event));
  return board == Board::kPlayers ? players : GuildsOf(game, players);
}

EventStatusReply EventStatusOf(Game& game, uint32_t event) {
  return {.nScore2 = ScoreOf(game, event, kPlayerId),
          .nEndLeftTime3 = EventSecondsLeft(game, event)};
}

void TellBoard(Game& game, uint32_t event, Board board, const EventPageRequest<>& request) {
  const bool guilds = board == Board::kGuilds || board == Board::kLastGuilds;
  const std::vector<Standing> all = Standings(game, event, board);
  std::vector<EventRankRow> rows;
  if (const uint32_t own = RankIn(all, guilds ? game.Get<Player>().guild : kPlayerId)) {
    rows.push_back(RankRowOf(game, guilds, all[own - 1], own));
  }
  for (const Standing& standing : PageOf(all, request.nPage3, request.nPageSize4)) {
    rows.push_back(RankRowOf(game, guilds, standing, RankIn(all, standing.id)));
  }
  game.Reply(EventPageReply{.nTotalNum2 = static_cast<uint32_t>(all.size())}, rows);
}

void AddEventRounds(Game& game) {
  game.Keep<EventRounds>("event_rounds");
  game.Keep<EventScores>("event_scores");
  game.Keep<LastBoards>("event_last_boards");
  game.Once("first_rounds", FirstRounds);
  game.OnTime("round_turns", AdvanceRound);
}

}  // namespace server
