#include "server/features/modes/arena.h"

#include "config/tables/tables.h"
#include "config/text_format.h"
#include "server/core/dice.h"
#include "server/core/page.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/world/events.h"
#include "server/world/fight.h"
#include "server/world/first_people.h"

namespace server {

namespace {

constexpr uint32_t kArenaOpponents = 5, kArenaLogLength = 20;

struct ArenaChallenger {};  // somebody below the player sends a challenge

ArenaUnit LadderRow(Game& game, uint64_t id) {
  const Ruler ruler = GetRuler(game, id);
  return {.nRank1 = ArenaRank(game, id),
          .nAccountID2 = id,
          .szName4 = ruler.name,
          .nLevel5 = ruler.level,
          .nHeadID6 = ruler.head,
          .nTotalArmyForce7 = ruler.total_force};
}

std::vector<ArenaUnit> LadderRows(Game& game, std::span<const uint64_t> ids) {
  std::vector<ArenaUnit> rows;
  for (const uint64_t id : ids) rows.push_back(LadderRow(game, id));
  return rows;
}

// The opponents on offer, from a big leap up the ladder to a single step. Near the top they are the
// best five others.
std::vector<uint64_t> OpponentsOfPlayer(Game& game) {
  const std::vector<uint64_t>& ladder = ArenaLadder(game);
  const uint32_t own = ArenaRank(game, kPlayerId);
  std::vector<uint64_t> opponents;
  if (own <= kArenaOpponents) {
    std::remove_copy(ladder.begin(), ladder.begin() + kArenaOpponents + 1,
                     std::back_inserter(opponents), kPlayerId);
    return opponents;
  }
  for (uint32_t steps = kArenaOpponents; const uint32_t percent : {30, 20, 10, 5, 0}) {
    opponents.push_back(ladder[own - 1 - std::max(steps--, own * percent / 100)]);
  }
  return opponents;
}

void TellArena(Game& game, const CTS_GAMECMD_GET_ARENA_INFO_T&) {
  using Reply = STC_GAMECMD_GET_ARENA_INFO_T;
  Arena& arena = game.Get<Arena>();
  if (arena.defence.empty()) return game.Reply(Reply{Reply::NOT_UPLOAD});
  arena.offered = OpponentsOfPlayer(game);
  const ArenaInfo& rules = GameTables().Arena_Info;
  const Tries& tries = ArenaTries(game);
  game.Reply(Reply{.nRank2 = ArenaRank(game, kPlayerId),
                   .nTotalFightTimes3 = rules.ChallengeNum,
                   .nLeftFightTimes4 = tries.left,
                   .nBuyFightTimes5 = tries.refills,
                   .nFightLeftTime6 = SecondsLeft(game, arena.cooldown),
                   .nFightCD7 = rules.ChallengeCD,
                   .EventOpen8 = EventRuns(game, SERVER_EVENT_TYPE::ARENAEVENT),
                   .Multiple9 = 1},
             LadderRows(game, arena.offered));
}

void TellLadder(Game& game, const CTS_GAMECMD_GET_ARENA_LIST_T& request) {
  const std::vector<uint64_t>& ladder = ArenaLadder(game);
  const auto page = PageOf(ladder, request.nPage3, request.nPageSize4);
  game.Reply(STC_GAMECMD_GET_ARENA_LIST_T{.TotalNum2 = static_cast<uint32_t>(ladder.size())},
             LadderRows(game, page));
}

void TellArenaDefence(Game& game, const CTS_GAMECMD_GET_ARENA_ARMY_DEPLOY_T&) {
  using Reply = STC_GAMECMD_GET_ARENA_ARMY_DEPLOY_T;
  const std::vector<ArmyDeploy>& defence = game.Get<Arena>().defence;
  if (defence.empty()) return game.Reply(Reply{Reply::NOT_UPLOAD});
  game.Reply(Reply{}, defence);
}

void TellArenaLog(Game& game, const CTS_GAMECMD_GET_ARENA_COMBAT_LOG_ALL_T&) {
  const std::vector<ArenaCombatLog>& log = game.Get<Arena>().log;
  game.Reply(STC_GAMECMD_GET_ARENA_COMBAT_LOG_ALL_T{}, log);
}

void SetArenaDefence(Game& game, const CTS_GAMECMD_UPLOAD_ARENA_T& request) {
  using Reply = STC_GAMECMD_UPLOAD_ARENA_T;
  const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData4);
  if (const Fault fault = CheckFormation(game, army); fault != Fault::kNone) {
    // RST_ERR_POSITION is for an empty formation, too: on this code the client asks for troops.
    return game.Reply(
        Reply{fault == Fault::kTooFew ? Reply::RST_ARMY_NOT_ENOUGH : Reply::RST_ERR_POSITION});
  }
  game.Get<Arena>().defence = army;
  if (ArenaRank(game, kPlayerId) == 0) {
    game.Get<Arena>().ladder.push_back(kPlayerId);
    game.At(game.Now() + 20 * 60, ArenaChallenger{});
  }
  game.Reply(Reply{});
}

void BuyArenaTry(Game& game, const CTS_GAMECMD_BUY_ARENA_FIGHT_T&) {
  using Reply = STC_GAMECMD_BUY_ARENA_FIGHT_T;
  if (game.Get<Arena>().defence.empty()) return game.Reply(Reply{Reply::NOT_UPLOAD});
  Tries& tries = ArenaTries(game);
  if (tries.left != 0) return game.Reply(Reply{Reply::FREE_FIGHT_LEFT});
  const ArenaInfo& rules = GameTables().Arena_Info;
  const uint32_t price = rules.BasicPrice + tries.refills * rules.AddPrice;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});
  ++tries.left;
  ++tries.refills;
  game.Reply(Reply{.nDiamond2 = price});
}

// Moves a winner up the ladder, and writes the fight into the player's log.
void RecordArenaFight(Game& game, const Battle& battle) {
  const CombatData& data = battle.data;
  Arena& arena = game.Get<Arena>();
  const uint32_t from = ArenaRank(game, data.AttackerAccountID);
  const uint32_t to = ArenaRank(game, data.DefenderAccountID);
  // A damaged save may hold a ladder without the player.
  const bool climbs = battle.Won() && to != 0 && to < from;
  if (climbs) std::swap(arena.ladder[from - 1], arena.ladder[to - 1]);

  const bool own = data.AttackerAccountID == kPlayerId;
  const char* words = battle.Won() ? "{0} challenged you and won." : "You fought off {0}.";
  if (own) words = battle.Won() ? "You beat {0}." : "You challenged {0} and lost.";
  std::string text = FormatText(words, own ? data.DefenderName : data.AttackerName);
  if (climbs) {
    text += FormatText(own ? " You rose to rank {0}." : " You fell to rank {0}.", own ? to : from);
  }
  ArenaCombatLog entry{arena.log.empty() ? 1 : arena.log.front().nID1 + 1, game.Now()};
  DataConvert::SetArray(entry.nTextLen3, entry.Text4, text);
  DataConvert::SetArray(entry.nCombatLogSize5, entry.CombatLog6, battle.Log());
  arena.log.insert(arena.log.begin(), entry);
  if (arena.log.size() > kArenaLogLength) arena.log.pop_back();
}

// Like the player's defence, a rival's is complete even when its troops march or have fallen.
Side Rival(Game& game, uint64_t ruler) {
  Ruler rival = GetRuler(game, ruler);
  rival.army = FirstRulers().at(ruler).army;
  return RulerSide(game, rival, Losses::kNone);
}

void ChallengeInArena(Game& game, const CTS_GAMECMD_START_COMBAT_ARENA_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_ARENA_T;
  Arena& arena = game.Get<Arena>();
  if (arena.defence.empty()) return game.Reply(Reply{Reply::RST_NOT_UPLOAD});
  if (ArenaTries(game).left == 0) return game.Reply(Reply{Reply::RST_NO_LEFT_NUM});
  if (SecondsLeft(game, arena.cooldown) != 0) return game.Reply(Reply{Reply::RST_IN_CD});
  if (std::ranges::count(arena.offered, request.nObjID3) == 0) {
    return game.Reply(Reply{Reply::RST_NOT_IN_FIGHT_LIST});
  }
  --ArenaTries(game).left;
  arena.cooldown = BeginWork(game, te_type_arena, GameTables().Arena_Info.ChallengeCD, kPlayerId);
  game.Reply(Reply{});

  const Side opponent = Rival(game, request.nObjID3);
  Battle battle =
      Fight(game, kArenaFight, PlayerSide(game, arena.defence, Losses::kNone), opponent);
  const Reward purse{.goods = {.gold = battle.Won() ? 500 + 100 * opponent.level : 100}};
  Give(game, purse);
  battle.Show(purse);
  RecordArenaFight(game, battle);
  STC_GAMECMD_COMBAT_RESULT_ARENA_T result;
  DataConvert::SetArray(result.nCombatLogSize1, result.Data2, battle.Log());
  game.Push(GAMECMD_COMBAT_RESULT_ARENA, result);
}

void ChallengePlayerInArena(Game& game, const ArenaChallenger& again) {
  game.At(game.Now() + Luck(game).Between(3 * 3600, 6 * 3600), again);
  const auto below = std::span(ArenaLadder(game)).subspan(ArenaRank(game, kPlayerId));
  if (below.empty()) return;
  const auto near = below.first(std::min<size_t>(below.size(), kArenaOpponents));
  const Side challenger = Rival(game, Luck(game).OneOf(near));
  // The defence fights as nobody's army, so that the player gains nothing from being challenged.
  Side defence = PlayerSide(game, game.Get<Arena>().defence, Losses::kNone);
  defence.id = 0;
  Battle battle = Fight(game, kArenaFight, challenger, defence);
  battle.data.DefenderAccountID = kPlayerId;
  RecordArenaFight(game, battle);
}

}  // namespace

const std::vector<uint64_t>& ArenaLadder(Game& game) {
  std::vector<uint64_t>& ladder = game.Get<Arena>().ladder;
  if (ladder.empty()) {
    std::vector<const Ruler*> rulers = Others(game);
    std::ranges::stable_sort(rulers, std::greater(), &Ruler::force);
    for (const Ruler* each : rulers) ladder.push_back(each->id);
  }
  return ladder;
}

uint32_t ArenaRank(Game& game, uint64_t ruler) {
  const std::vector<uint64_t>& ladder = ArenaLadder(game);
  const auto place = std::ranges::find(ladder, ruler);
  return place == ladder.end() ? 0 : static_cast<uint32_t>(place - ladder.begin()) + 1;
}

Tries& ArenaTries(Game& game) {
  return game.Get<Arena>().tries.Today(game, GameTables().Arena_Info.ChallengeNum);
}

void AddArena(Game& game) {
  game.Keep<Arena>("arena");
  game.On(TellArena);
  game.On(TellLadder);
  game.On(TellArenaDefence);
  game.On(TellArenaLog);
  game.On(SetArenaDefence);
  game.On(BuyArenaTry);
  game.On(ChallengeInArena);
  game.OnTime("arena_challenger", ChallengePlayerInArena);
  OnWorkDone(game, te_type_arena, [](Game&, uint64_t) {});  // no push: the client asks by itself
}

}  // namespace server
