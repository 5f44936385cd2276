// Occupied cities, the player's among them, and how they are freed.
#include "config/find.h"
#include "protocol/siege.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/features/attacks/attacks.h"
#include "server/features/attacks/war.h"
#include "server/features/events/championship.h"
#include "server/features/social/friends/friends.h"
#include "server/world/bonus.h"
#include "server/world/status.h"

namespace server {

namespace {

constexpr uint32_t kSecondsOfAnHour = 3600, kSiegeHours = kSiegeSeconds / kSecondsOfAnHour;
constexpr uint32_t kRescueSeconds = 600;

struct Sieges {
  std::map<uint64_t, uint32_t> hourly{};  // amount taken of each resource, by march
};
struct SiegeOver {
  uint64_t owner = 0;
};

March* OccupiersOf(Game& game, uint64_t owner) {
  const Ruler ruler = GetRuler(game, owner);
  March* const march = StayingAt(game, ruler.x, ruler.y);
  return march && march->combat_type == combat_type_occupy ? march : nullptr;
}

void OccupierLeaves(Game& game) {
  Occupy(game, kPlayerId, {});
  game.PushBytes(GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY, {});
}

void EndSiege(Game& game, const SiegeOver& over) {
  if (over.owner == kPlayerId) return OccupierLeaves(game);
  const March* const march = OccupiersOf(game, over.owner);
  if (!march) return Occupy(game, over.owner, {});
  SendHome(game, march->id);
  game.Push(GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL,
            STC_GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL_T{over.owner});
}

void EndSiegeOnShield(Game& game, const StatusGiven& given) {
  if (given.status == STATUS_DETAIL_TYPE::PROTECT_SHIELD && OccupierAtHome(game).ruler != 0)
    OccupierLeaves(game);
}

// ---- what the client asks

STC_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T OccupierNow(Game& game) {
  const Garrison occupier = OccupierAtHome(game);
  if (occupier.ruler == 0) return {};
  const Ruler ruler = GetRuler(game, occupier.ruler);
  return {.nOccupierID2 = ruler.id,
          .szName4 = ruler.name,
          .nPosX5 = ruler.x,
          .nPosY6 = ruler.y,
          .nArmyForce7 = ForceOf(game, occupier.ruler, occupier.troops),
          .szGuildName9 = GetGuild(game, ruler.guild).name,
          .LeftTime10 = occupier.since + kSiegeSeconds - game.Now()};
}

void TellOccupier(Game& game, const CTS_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T&) {
  game.Reply(OccupierNow(game));
}

void ListOccupations(Game& game, const CTS_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T&) {
  std::vector<SelfOccupy> rows;
  for (const auto& [id, each] : game.Get<Sieges>().hourly) {
    const March& march = Find(Marches(game), id);
    rows.push_back({.nCharID1 = march.target,
                    .szName3 = march.name,
                    .nPosX4 = march.x,
                    .nPosY5 = march.y,
                    .nLoad6 = each * 4 * kSiegeHours,
                    .nIronProduce7 = each,
                    .nOilProduce8 = each,
                    .nSiliconProduce9 = each,
                    .nGoldProduce10 = each,
                    .nLeftTime11 = march.since + kSiegeSeconds - game.Now(),
                    .nTotalTime12 = kSiegeSeconds});
  }
  game.Reply(STC_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T{0, kSecondsOfAnHour}, rows);
}

void ListOccupiers(Game& game, const CTS_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T& request) {
  Garrison occupier;
  if (request.nObjID3 == kPlayerId) occupier = OccupierAtHome(game);
  if (const March* const march = OccupiersOf(game, request.nObjID3))
    occupier = {kPlayerId, march->army};
  const auto& [ruler, army, since] = occupier;
  game.Reply(
      STC_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T{army.empty() ? -1 : 0, ForceOf(game, ruler, army)},
      army);
}

// The price is the one that the client has asked the player to confirm. The reply has no code for a
// lack of diamonds, so a player who has fewer pays fewer.
void RecallOccupiers(Game& game, const CTS_GAMECMD_CITY_OCCUPY_RECALL_ARMY_T& request) {
  using Reply = STC_GAMECMD_CITY_OCCUPY_RECALL_ARMY_T;
  const March* const march = OccupiersOf(game, request.nObjID3);
  game.Reply(Reply{march ? Reply::RST_OK : Reply::RST_NOT_OCCUPY, request.nObjID3});
  if (!march) return;
  SendHome(game, march->id);
  Charge(game, {.diamonds = std::min(RecallPrice(), game.Get<Player>().owned.diamonds)});
}

// ---- freeing the player's city

Battle StrikeOccupier(Game& game, uint32_t combat_type, const Side& attacker) {
  const Battle battle = Fight(game, combat_type, attacker, SideOf(game, OccupierAtHome(game)));
  battle.Won() ? Occupy(game, kPlayerId, {})
               : ReduceHolder(game, PlayerHome(game), ToArmyDeploy(battle.Defenders()));
  // A reinforcement's strike isn't mailed: the player watches it at once, and in a mail the client
  // would reverse its verdict. The mail about the player's own strike names no owner, or the client
  // would hide the points.
  if (combat_type != combat_type_counter_assist_defender)
    Report(game, battle, combat_type == combat_type_counter ? 0 : kPlayerId);
  return battle;
}

void CounterSiege(Game& game, const CTS_GAMECMD_START_COMBAT_COUNTER_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_COUNTER_T;
  const Reinforcement help = Find(game.Get<Reinforcements>().arrived, request.nID3);
  const std::vector<ArmyDeploy> own = ParseFormation(request.ArmyData6);
  if (OccupierAtHome(game).ruler == 0) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (help.ruler != request.nAssistID4) return game.Reply(Reply{Reply::RST_ASSIT_NOT_EXISTS});
  switch (help.ruler == 0 ? CheckFormation(game, own) : Fault::kNone) {
    case Fault::kEmpty:
      return game.Reply(Reply{Reply::RST_NO_ARMY});
    case Fault::kBadPlace:
      return game.Reply(Reply{Reply::RST_ERR_ARMY_POSITION});
    case Fault::kTooFew:
      return game.Reply(Reply{Reply::RST_ARMY_NOT_ENOUGH});
    case Fault::kNone:
      break;
  }
  // The fight costs no energy: the client wouldn't tell a player without any why nothing happens.
  game.Reply(Reply{});
  const Battle battle = help.ruler == 0 ? StrikeOccupier(game, combat_type_counter,
                                                         PlayerSide(game, own, Losses::kAtHome))
                                        : StrikeOccupier(game, combat_type_counter_assist_defender,
                                                         SideOf(game, {help.ruler, help.army}));
  if (help.ruler != 0) ReduceReinforcement(game, request.nID3, ToArmyDeploy(battle.Attackers()));
  game.Push(GAMECMD_COMBAT_RESULT_COUNTER, STC_GAMECMD_COMBAT_RESULT_COUNTER_T{0, help.ruler},
            battle.Log());
  // The occupier loses troops in any case, but the client asks for them only after a victory.
  if (!battle.Won()) game.Push(GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS, OccupierNow(game));
}

// The other way round: the rescuers attack the player's troops that occupy a city.
void RescuersAttack(Game& game, const Incoming& march) {
  March* const post = OccupiersOf(game, march.to_free);
  const Side rescuers = SideOf(game, {march.ruler, march.army});
  if (post && DefendPost(game, *post, combat_type_rescue, rescuers).Won()) {
    game.Push(GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_DEFEND,
              STC_GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_DEFEND_T{march.id});
  } else {  // the push above would tell the player of a defeat
    game.Push(GAMECMD_RECALL_ARMY_NOTIFY,
              STC_GAMECMD_RECALL_ARMY_NOTIFY_T{march.id, march.combat_type});
  }
}

void RescuersArrive(Game& game, const Incoming& march) {
  if (march.to_free != 0) return RescuersAttack(game, march);
  if (OccupierAtHome(game).ruler != 0)
    StrikeOccupier(game, combat_type_rescue, SideOf(game, {march.ruler, march.army}));
  game.Push(GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE,
            STC_GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_T{march.id});
}

// ---- freeing a guild mate's

void StartRescue(Game& game, const CTS_GAMECMD_START_COMBAT_RESCUE_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_RESCUE_T;
  const Ruler mate = GetRuler(game, request.nObjID5);
  const uint64_t occupier = HolderOf(game, {mate.x, mate.y}).ruler;
  if (OccupierAtHome(game).ruler != 0) return game.Reply(Reply{Reply::RST_CITY_BESIEGE});
  if (mate.id == 0) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (!IsAlly(game, mate.id) && !IsFriend(game, mate.id))
    return game.Reply(Reply{Reply::RST_OBJ_NOT_SAME_GUILD});
  if (occupier == 0 || occupier == kPlayerId)
    return game.Reply(Reply{Reply::RST_OCCUPIER_NOT_EXISTS});
  Departure left = SendMarch(game, {combat_type_rescue, mate.x, mate.y, mate.name, mate.id,
                                    ParseFormation(request.nArmyData7)});
  if (left.result == Departure::kQueueFull) left.result = Reply::RST_MARCH_QUEUE_FULL;
  if (left.result == Departure::kBadPlace) left.result = Reply::RST_ERR_ARMY_POSITION;
  game.Reply(Reply{left.result, left.seconds});
  if (left.result == Departure::kOk) EndStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD);
}

void Rescue(Game& game, March& march) {
  STC_GAMECMD_COMBAT_RESULT_RESCUE_T result{march.id};
  const Garrison occupier = HolderOf(game, {march.x, march.y});
  if (occupier.ruler == 0 || occupier.ruler == kPlayerId) {
    result.nNoCombatReason3 = 1;
  } else {
    const Battle battle = Assault(game, march, combat_type_rescue, SideOf(game, occupier));
    battle.Won() ? Occupy(game, march.target, {})
                 : ReduceHolder(game, {march.x, march.y}, ToArmyDeploy(battle.Defenders()));
    result.nCombatResult2 = battle.Result();
    Report(game, battle, march.target);
  }
  game.Push(GAMECMD_COMBAT_RESULT_RESCUE, result);
}

}  // namespace

Garrison OccupierAtHome(Game& game) { return HolderOf(game, PlayerHome(game)); }

uint32_t LeftByOccupier(Game& game, uint32_t made) {
  if (OccupierAtHome(game).ruler == 0) return made;
  return static_cast<uint32_t>(static_cast<float>(made) * (1 - GameTables().SiegeDebuff));
}

void Occupy(Game& game, uint64_t owner, const Garrison& occupier) {
  const Ruler ruler = GetRuler(game, owner);
  game.Cancel(SiegeOver{owner});
  Hold(game, {ruler.x, ruler.y}, occupier);
  if (occupier.ruler != 0) game.At(occupier.since + kSiegeSeconds, SiegeOver{owner});
  if (owner != kPlayerId) return;
  if (occupier.ruler == 0) return TellWhoDefends(game);
  DeductSiegePoints(game);
  game.Get<Reinforcements>().defender = 0;
  CallForHelp(game, combat_type_rescue, kRescueSeconds);
}

void ReduceHolder(Game& game, MapPlace place, std::vector<ArmyDeploy> left) {
  Garrison holder = HolderOf(game, place);
  holder.troops = std::move(left);
  Hold(game, place, holder);
}

// The occupiers take what they can carry, evenly over the siege and the same amount of each
// resource, but never more than half of a store.
void OccupyCity(Game& game, March& march) {
  const Goods owned = GetRuler(game, march.target).owned;
  const uint32_t each = std::min(
      {LoadOf(march.army) / 4, owned.iron / 2, owned.oil / 2, owned.silicon / 2, owned.gold / 2});
  game.Get<Sieges>().hourly[march.id] = each / kSiegeHours;
  Occupy(game, march.target, {kPlayerId, march.army, game.Now()});
  Stay(game, march);
}

// Loads what the occupiers have taken by now: `each` is the amount of each of the four resources.
void LeaveCity(Game& game, March& march) {
  auto& hourly = game.Get<Sieges>().hourly;
  const uint64_t each = std::min<uint64_t>(
      uint64_t{hourly[march.id]} * SecondsSince(game, march.since) / kSecondsOfAnHour,
      LoadOf(march.army) / 4);
  hourly.erase(march.id);
  Occupy(game, march.target, {});
  if (march.army.empty()) return;
  Goods& owned = MutableRuler(game, march.target).owned;
  for (const auto kind : std::span(kGoods).first(4)) {
    march.loot.goods.*kind = static_cast<uint32_t>(std::min<uint64_t>(each, owned.*kind));
    owned.*kind -= march.loot.goods.*kind;
  }
}

void AddSieges(Game& game) {
  game.Keep<Sieges>("sieges");
  game.On(TellOccupier);
  game.On(ListOccupations);
  game.On(ListOccupiers);
  game.On(RecallOccupiers);
  game.On(CounterSiege);
  game.On(StartRescue);
  game.OnTime("siege over", EndSiege);
  game.Listen(EndSiegeOnShield);
  OnMarch(game, combat_type_rescue,
          {.arrive = Rescue, .home = TellReturn<GAMECMD_MARCH_BACK_RESCUE>});
  OnIncoming(game, combat_type_rescue, RescuersArrive);
}

}  // namespace server
