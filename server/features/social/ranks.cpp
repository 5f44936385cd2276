#include "server/features/social/ranks.h"

#include "config/combat_rules.h"
#include "config/find.h"
#include "protocol/ranks.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/page.h"
#include "server/core/tables.h"
#include "server/features/modes/arena.h"
#include "server/features/modes/campaign.h"
#include "server/world/deeds.h"
#include "server/world/people.h"

namespace server {

namespace {

using RankBoard = RankChampion::type;

// Days are counted from a Monday, so that weeks begin with one.
uint32_t RankDay(const Game& game) { return DayNumber(game.Now()) + 3; }
uint32_t RankWeek(const Game& game) { return RankDay(game) / 7; }

// Another ruler fights on about one day in three.
uint64_t KillsOfOther(const Ruler& ruler, uint32_t first_day, uint32_t last_day) {
  uint64_t kills = 0;
  for (uint32_t day = first_day; day <= last_day; ++day) {
    Dice dice{ruler.id << 20 | day};
    if (dice.Below(3) == 0) kills += uint64_t{ruler.force} * dice.Between(5, 40) / 100;
  }
  return kills;
}

uint64_t KillsInWeek(Game& game, const Ruler& ruler, uint32_t week) {
  if (ruler.id == kPlayerId) return Find(game.Get<Kills>().by_week, week);
  return KillsOfOther(ruler, 7 * week, std::min(7 * week + 6, RankDay(game)));
}

uint64_t RankValue(Game& game, RankBoard board, const Ruler& ruler) {
  const bool own = ruler.id == kPlayerId;
  switch (board) {
    case RankChampion::rank_total_army_force:
      return ruler.total_force;
    case RankChampion::rank_army_force:
      return ruler.force;
    case RankChampion::rank_victor_path_star:
      return own ? CampaignStars(game) : ruler.level * Dice{ruler.id}.Between(70, 150) / 10;
    case RankChampion::rank_killed_force_all:
      return own ? game.Get<Kills>().all
                 : KillsOfOther(ruler, game.Get<Kills>().first_day, RankDay(game));
    case RankChampion::rank_killed_force_this_week:
      return KillsInWeek(game, ruler, RankWeek(game));
    case RankChampion::rank_killed_force_last_week:
      return KillsInWeek(game, ruler, RankWeek(game) - 1);
  }
  return 0;
}

struct RankedRuler {
  Ruler ruler;
  uint64_t value = 0;
  uint32_t rank = 0;
};

// The boards of kills list only rulers who have some.
std::vector<RankedRuler> RankRulers(Game& game, RankBoard board) {
  std::vector<RankedRuler> all;
  for (Ruler& ruler : Rulers(game)) {
    const uint64_t value = RankValue(game, board, ruler);
    if (value != 0 || board < RankChampion::rank_killed_force_all)
      all.push_back({std::move(ruler), value});
  }
  std::ranges::stable_sort(all, std::greater(), &RankedRuler::value);
  for (uint32_t rank = 0; RankedRuler & each : all) each.rank = ++rank;
  return all;
}

template <RankBoard kBoard, uint32_t kNumber, class Row, class Value>
void ListRanks(Game& game, const RankPageRequest<kNumber>& request) {
  const std::vector<RankedRuler> all = RankRulers(game, kBoard);
  std::vector<Row> rows;
  const auto add = [&](const RankedRuler& each) {
    rows.push_back({each.rank, each.ruler.name, GetGuild(game, each.ruler.guild).name,
                    each.ruler.level, static_cast<Value>(each.value), each.ruler.id});
  };
  for (const RankedRuler& each : all) {
    if (each.ruler.id == kPlayerId) add(each);
  }
  for (const RankedRuler& each : PageOf(all, request.nPage3, request.nPageSize4)) add(each);
  game.Reply(RankPageReply{0, static_cast<uint32_t>(all.size())}, rows);
}

void ListRankChampions(Game& game, const CTS_GAMECMD_GET_RANK_ALL_CHAMPION_T&) {
  std::vector<RankChampion> rows;
  for (uint32_t type = RankChampion::rank_total_army_force;
       type <= RankChampion::rank_killed_force_last_week; ++type) {
    const auto all = RankRulers(game, static_cast<RankBoard>(type));
    if (!all.empty()) rows.push_back({type, all[0].ruler.id, all[0].ruler.name, all[0].value});
  }
  game.Reply(STC_GAMECMD_GET_RANK_ALL_CHAMPION_T{}, rows);
}

void CountKills(Game& game, const Done& done) {
  if (done.deed != Deed::kBeat || done.combat_type == kArenaFight)
    return;  // in the arena only copies of troops fall
  const uint32_t power =
      PelmCmn::CalcBaseForce(done.what, done.level, done.count, PlayerFacts{}, GameTables());
  Kills& kills = game.Get<Kills>();
  kills.all += power;
  kills.by_week[RankWeek(game)] += power;
  if (kills.by_week.size() > 2) kills.by_week.erase(kills.by_week.begin());
}

void BeginCountingKills(Game& game) {
  Kills& kills = game.Get<Kills>();
  kills.first_day = RankDay(game) - 60;
  if (!game.StartsGrown()) return;
  kills.all += 48200;
  kills.by_week[RankWeek(game) - 1] += 6400;
}

}  // namespace

void AddRanks(Game& game) {
  using enum RankChampion::type;
  using Force = RankArmyForceUnit;
  using Stars = RankVictorPathStarUnit;
  using Killed = RankKilledArmyForceUnit;
  game.Keep<Kills>("kills");
  game.Once("first_kills", BeginCountingKills);
  game.On(ListRanks<rank_total_army_force, GAMECMD_GET_RANK_TOTAL_ARMY_FORCE, Force, uint32_t>);
  game.On(ListRanks<rank_army_force, GAMECMD_GET_RANK_ARMY_FORCE, Force, uint32_t>);
  game.On(ListRanks<rank_victor_path_star, GAMECMD_GET_RANK_VICTOR_PATH_STAR, Stars, uint32_t>);
  game.On(ListRanks<rank_killed_force_all, GAMECMD_GET_RANK_KILLED_FORCE_ALL, Killed, uint64_t>);
  game.On(ListRanks<rank_killed_force_this_week, GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK, Killed,
                    uint64_t>);
  game.On(ListRanks<rank_killed_force_last_week, GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK, Killed,
                    uint64_t>);
  game.On(ListRankChampions);
  game.Listen(CountKills);
}

}  // namespace server
