// The client's requests about the caves.
#include "server/features/modes/caves/caves.h"

#include "server/features/modes/caves/holding.h"
#include "server/world/bonus.h"
#include "server/world/events.h"
#include "server/world/formations.h"

namespace server {

namespace {

// Ids are places in the list counted from 1, so 0 and anything past the end give null, and so does
// every id while no caves are open. OpenCaves may clear the list and lay it out anew, so a Cave
// pointer fetched before this call must not be used after it.
Cave* FindCave(Game& game, uint32_t id) {
  std::vector<Cave>& all = OpenCaves(game).all;
  return id >= 1 && id <= all.size() ? &all[id - 1] : nullptr;
}

// Both numbers come from the client and have to match the post the player really holds. A player
// who is in no cave fails at the null check.
bool PlayerStandsAt(Game& game, uint32_t cave, uint32_t position) {
  const CavePost post = PostOf(game, kPlayerId);
  return post.cave && post.cave->id == cave && post.position == position;
}

// Each reply type declares its own RST codes under the same names, so one template serves them
// all. Faults other than kEmpty and kTooFew end up as a position error, kNone included, so callers
// must rule out kNone first.
template <class Reply>
int32_t CaveRefusal(Fault fault) {
  if (fault == Fault::kEmpty) return Reply::RST_NO_ARMY;
  return fault == Fault::kTooFew ? Reply::RST_ARMY_NOT_ENOUGH : Reply::RST_ERR_ARMY_POSITION;
}

void TellCaveStatus(Game& game, const CTS_GAMECMD_GLOBAL_MINE_GET_STATUS_T&) {
  // Asks PostOf directly, so a status request never lays out new caves.
  const Cave* const cave = PostOf(game, kPlayerId).cave;
  game.Reply(STC_GAMECMD_GLOBAL_MINE_GET_STATUS_T{
      .nLeftTime2 = EventSecondsLeft(game, SERVER_EVENT_TYPE::ALLIANCE_CRYSTAL),
      .nID3 = cave ? cave->id : 0});
}

void ListCaves(Game& game, const CTS_GAMECMD_GLOBAL_MINE_GET_LIST_T&) {
  using Reply = STC_GAMECMD_GLOBAL_MINE_GET_LIST_T;
  const Caves& caves = OpenCaves(game);
  // A layout with caves in it has an end later than now, so past this check the subtraction for
  // the time left below cannot wrap around.
  if (caves.all.empty()) return game.Reply(Reply{Reply::RST_ACTIVITY_CLOSED});
  // One bonus holds for the whole layout. It is read after OpenCaves because its periods count
  // from the layout's `begin`.
  const GarrisonBonus bonus = GarrisonBonusNow(game);
  std::vector<GlobalMine> rows;
  for (const Cave& cave : caves.all) {
    rows.push_back({.nID1 = cave.id,
                    .nLevel2 = cave.id,
                    .nGuildID3 = cave.guild,
                    .fAtkBuf5 = bonus.attack,
                    .fDefBuf6 = bonus.defence,
                    .szGuildName8 = GetGuild(game, cave.guild).name});
  }
  game.Reply(Reply{.nRegenMineLeftTime2 = caves.end - game.Now(),
                   .nRefreshBufLeftTime3 = bonus.seconds_left},
             rows);
}

void ListCaveDefenders(Game& game, const CTS_GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST_T& request) {
  using Reply = STC_GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST_T;
  const Cave* const cave = FindCave(game, request.nID3);
  if (!cave) return game.Reply(Reply{Reply::RST_ACTIVITY_CLOSED});
  std::vector<GlobalMinePlayer> rows;
  // The map is sorted by position, so the rows go out from the lowest position up, while attackers
  // meet the defenders from the highest down.
  for (const auto& [position, defender] : cave->defenders) {
    const Ruler ruler = GetRuler(game, defender.ruler);
    rows.push_back({.nCharID1 = ruler.id,
                    .szName3 = ruler.name,
                    .nHeadID4 = ruler.head,
                    .nPosition5 = position,
                    .nArmyForce6 = ForceOf(game, defender.ruler, defender.army),
                    .nAwardItemNum7 = CrystalsOf(game, *cave, defender)});
  }
  game.Reply(Reply{.nID2 = static_cast<int32_t>(cave->id),
                   .nAwardLeftTime3 = SecondsToCaveReward(game),
                   .nGuildID4 = cave->guild,
                   .szGuildName6 = GetGuild(game, cave->guild).name,
                   .nMineLevel7 = cave->id},
             rows);
}

void TellCaveArmy(Game& game, const CTS_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_T& request) {
  using Reply = STC_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_T;
  const Cave* const cave = FindCave(game, request.nID3);
  // A free cave has no defenders, so this refuses it as well as an empty or impossible position.
  // The at() below would throw without the check.
  if (!cave || !cave->defenders.contains(request.nPosition4)) {
    return game.Reply(Reply{Reply::RST_ACTIVITY_CLOSED});  // the reply's only refusal
  }
  const CaveDefender& defender = cave->defenders.at(request.nPosition4);
  game.Reply(Reply{.nID2 = cave->id,
                   .nPosition3 = request.nPosition4,
                   .nCharID4 = defender.ruler,
                   .nArmyForce5 = ForceOf(game, defender.ruler, defender.army),
                   .szName7 = GetRuler(game, defender.ruler).name},
             defender.army);
}

void TellCaveGarrison(Game& game, const CTS_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC_T& request) {
  using Reply = STC_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC_T;
  const Cave* const cave = FindCave(game, request.nID3);
  // The garrison counts only while the cave is free. In a held cave the field may still have the
  // remains of the garrison that was beaten.
  if (!cave || cave->guild != 0) return game.Reply(Reply{Reply::RST_ACTIVITY_CLOSED});
  game.Reply(Reply{.nID2 = cave->id, .nArmyForce3 = ForceOf(game, 0, cave->garrison)},
             cave->garrison);
}

// The refusals run from the cave to the guild to the army, and nothing changes until all have
// passed. One request fights one battle: against a cave with three defenders the player has to win
// three times, and only the last win brings the cave.
void AttackCave(Game& game, const CTS_GAMECMD_START_COMBAT_GLOBAL_MINE_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_GLOBAL_MINE_T;
  Cave* const cave = FindCave(game, request.nID3);
  const uint64_t guild = game.Get<Player>().guild;
  if (!cave) return game.Reply(Reply{Reply::RST_ACTIVITY_CLOSED});
  if (guild == 0) return game.Reply(Reply{Reply::RST_NO_GUILD});
  if (cave->guild == guild) return game.Reply(Reply{Reply::RST_IN_SAME_GUILD});
  if (HoldsCave(game, guild)) return game.Reply(Reply{Reply::RST_GUILD_HAVE_MINE});
  const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData5);
  if (const Fault fault = CheckFormation(game, army); fault != Fault::kNone) {
    return game.Reply(Reply{CaveRefusal<Reply>(fault)});
  }
  // The acceptance goes out before the fight, so the client has its answer before the result is
  // pushed.
  game.Reply(Reply{});
  // The troops leave the stock before the fight because StormCave puts the survivors back. Send
  // 100 and lose 30: 100 go out and 70 return. If that win empties the cave, TakePost takes the 70
  // out again.
  TakeArmy(game, army);
  const Battle battle = StormCave(game, *cave, PlayerSide(game, army, Losses::kAway));
  game.Push(GAMECMD_COMBAT_RESULT_GLOBAL_MINE, STC_GAMECMD_COMBAT_RESULT_GLOBAL_MINE_T{},
            battle.Log());
}

void DefendCave(Game& game, const CTS_GAMECMD_DEFEND_GLOBAL_MINE_T& request) {
  using Reply = STC_GAMECMD_DEFEND_GLOBAL_MINE_T;
  Cave* const cave = FindCave(game, request.nID3);
  const uint32_t position = request.nPosition4;
  if (position < 1 || position > kCavePositions) return game.Reply(Reply{Reply::RST_ERR_POSITION});
  // A player without a guild has guild 0, just like a free cave, so comparing the two alone would
  // let that player into a free cave without a fight.
  if (!cave || cave->guild == 0 || cave->guild != game.Get<Player>().guild) {
    return game.Reply(Reply{Reply::RST_NOT_SELF_GUILD});
  }
  // A ruler has one post at most. PostOf returns the first it finds, so troops at a second one
  // would be out of reach.
  if (PostOf(game, kPlayerId).cave) return game.Reply(Reply{Reply::RST_OCCUPIED_ONE});
  if (cave->defenders.contains(position)) return game.Reply(Reply{Reply::RST_POSITION_OCCUPIED});
  const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData6);
  if (const Fault fault = CheckFormation(game, army); fault != Fault::kNone) {
    return game.Reply(Reply{CaveRefusal<Reply>(fault)});
  }
  // TakePost also takes the army out of the stock and plans the rewards and visitors, so nothing
  // else is needed here.
  TakePost(game, {cave, position}, kPlayerId, army);
  game.Reply(Reply{.nID2 = cave->id, .nPosition3 = position});
}

void ChangeCaveArmy(Game& game, const CTS_GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE_T& request) {
  using Reply = STC_GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE_T;
  if (!PlayerStandsAt(game, request.nID3, request.nPosition4)) {
    return game.Reply(Reply{Reply::RST_NOT_SELF});
  }
  // A reference into the cave's own map, so the exchange below changes the real defender. It stays
  // valid after the temporary CavePost is gone.
  std::vector<ArmyDeploy>& standing = PostOf(game, kPlayerId).defender().army;
  const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData6);
  // The standing army is passed along because those troops are not in the stock, yet may be used
  // again in the new formation.
  if (const Fault fault = CheckFormation(game, army, standing); fault != Fault::kNone) {
    return game.Reply(Reply{CaveRefusal<Reply>(fault)});
  }
  // The old troops go home before the new ones leave. With 30 in stock, 100 standing and 120
  // wanted, 30 + 100 - 120 leaves 10, while the other order would take 120 from 30. The defender's
  // `since` stays as it is, so earnings run on.
  ReturnArmy(game, std::exchange(standing, army));
  TakeArmy(game, army);
  game.Reply(Reply{.nID2 = request.nID3, .nPosition3 = request.nPosition4});
}

void RecallCaveArmy(Game& game, const CTS_GAMECMD_RECALL_ARMY_GLOBAL_MINE_T& request) {
  using Reply = STC_GAMECMD_RECALL_ARMY_GLOBAL_MINE_T;
  if (!PlayerStandsAt(game, request.nID3, request.nPosition4)) {
    return game.Reply(Reply{Reply::RST_NOT_EXISTS});
  }
  // Brings the survivors back to the stock, cancels the planned visits and frees the cave if
  // nobody else stands there. The post is gone afterwards, so the reply repeats the request's
  // numbers.
  LeavePost(game, PostOf(game, kPlayerId));
  game.Reply(Reply{.nID2 = request.nID3, .nPosition3 = request.nPosition4});
}

}  // namespace

void AddCaves(Game& game) {
  // Registers the stored caves and the timed events that the handlers below depend on.
  AddCaveHolding(game);
  game.On(TellCaveStatus);
  game.On(ListCaves);
  game.On(ListCaveDefenders);
  game.On(TellCaveArmy);
  game.On(TellCaveGarrison);
  game.On(AttackCave);
  game.On(DefendCave);
  game.On(ChangeCaveArmy);
  game.On(RecallCaveArmy);
}

}  // namespace server
