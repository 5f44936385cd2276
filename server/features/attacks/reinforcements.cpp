// The player's troops in his guild mates' cities, and theirs in his.
#include <cmath>

#include "config/find.h"
#include "protocol/assist.h"
#include "server/features/attacks/war.h"
#include "server/features/defense.h"

namespace server {

namespace {

constexpr size_t kMostReinforcements = 3;

// ---- sent. A city takes one; their number there is that of their march.

void SendReinforcement(Game& game, const CTS_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T;
  const Ruler host = GetRuler(game, request.nObjID3);
  if (OccupierAtHome(game).ruler != 0) return game.Reply(Reply{Reply::RST_CITY_OCCUPIED});
  if (host.id == 0) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (host.id == kPlayerId) return game.Reply(Reply{Reply::RST_SELF});
  // TODO(friends): a friend may be reinforced too
  if (!IsAlly(game, host.id)) return game.Reply(Reply{Reply::RST_OBJ_NOT_SAME_GUILD});
  if (HelperOf(game, host.id).ruler != 0) return game.Reply(Reply{Reply::RST_DEFENDER_FULL});
  game.Reply(Reply{SendMarch(game, {combat_type_assist_defender, host.x, host.y, host.name, host.id,
                                    FormationIn(request.nArmyData5)})
                       .result});
}

void TakePost(Game& game, March& march) {
  const bool stays = DefendersAt(game, {march.x, march.y}).ruler == march.target;
  if (stays) {
    SetHelper(game, march.target, {kPlayerId, march.army, game.Now()});
    Stay(game, march);
  } else {
    march.leg = march_type_back_no_combat;
  }
  game.Push(GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER,
            STC_GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER_T{march.id, !stays});
}

void LeavePost(Game& game, March& march) { SetHelper(game, march.target, {}); }

bool IsPosted(const March& march) {
  return march.combat_type == combat_type_assist_defender && march.leg == March::kStaying;
}

March PostedWith(Game& game, uint64_t host, uint32_t id) {  // id 0: none
  const March& march = Find(Marches(game), uint64_t{id});
  return IsPosted(march) && march.target == host ? march : March{};
}

void ListSent(Game& game, const CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_T&) {
  std::vector<SentAssistDefender> rows;
  for (const auto& [id, march] : Marches(game)) {
    if (IsPosted(march))
      rows.push_back({march.target, static_cast<uint32_t>(id), march.name, march.x, march.y});
  }
  game.Reply(STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_T{0, static_cast<uint32_t>(rows.size())}, rows);
}

void ListSentTroops(Game& game, const CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T& request) {
  const auto army = PostedWith(game, request.nObjID3, request.nID4).army;
  game.Reply(STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T{army.empty() ? -1 : 0,
                                                                static_cast<uint32_t>(army.size())},
             army);
}

void RecallSent(Game& game, const CTS_GAMECMD_RECALL_ARMY_ASSIST_DEFENDER_T& request) {
  using Reply = STC_GAMECMD_RECALL_ARMY_ASSIST_DEFENDER_T;
  const uint64_t id = PostedWith(game, request.nObjID3, request.nID4).id;
  SendHome(game, id);
  game.Reply(
      Reply{id == 0 ? Reply::RST_OBJ_NOT_EXIST : Reply::RST_OK, request.nObjID3, request.nID4});
}

// ---- received

void Welcome(Game& game, const Incoming& march) {
  Reinforcements& all = game.Get<Reinforcements>();
  all.arrived[++all.last_id] = {march.ruler, march.army};
  if (game.Get<Wall>().auto_assist && all.defender == 0 && OccupierAtHome(game).ruler == 0)
    all.defender = all.last_id;
  game.Push(GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER,
            STC_GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER_T{march.id});
}

std::vector<ReceivedAssistDefender> Received(Game& game) {
  using Row = ReceivedAssistDefender;
  const Reinforcements& all = game.Get<Reinforcements>();
  std::vector<Row> rows;
  for (const auto& [id, help] : all.arrived) {
    const Ruler from = GetRuler(game, help.ruler);
    rows.push_back({from.id, id, from.name, ForceOf(game, help.army), 0, 0, from.x, from.y,
                    id == all.defender, Row::type_assist_defender});
  }
  for (const auto& [id, march] : Incomings(game)) {
    if (IsAttack(march)) continue;
    const Ruler from = GetRuler(game, march.ruler);
    rows.push_back(
        {from.id, 0, from.name, ForceOf(game, march.army), march.end - game.Now(), march.seconds,
         from.x, from.y, 0,
         march.combat_type == combat_type_rescue ? Row::type_resuce : Row::type_assist_defender,
         id});
  }
  return rows;
}

void ListReceived(Game& game, const CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T&) {
  const auto rows = Received(game);
  game.Reply(STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T{0, static_cast<uint32_t>(rows.size())},
             rows);
}

std::vector<ArmyDeploy> GuestsFrom(Game& game, uint64_t ruler, uint32_t id) {
  const Reinforcement& help = Find(game.Get<Reinforcements>().arrived, id);
  return help.ruler == ruler ? help.army : std::vector<ArmyDeploy>();
}

void ListReceivedTroops(Game& game,
                        const CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T& request) {
  const auto army = GuestsFrom(game, request.nDefenderID3, request.nID4);
  game.Reply(
      STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T{army.empty() ? -1 : 0,
                                                             static_cast<uint32_t>(army.size())},
      army);
}

void ChooseDefender(Game& game, const CTS_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T& request) {
  using Reply = STC_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T;
  Reinforcements& all = game.Get<Reinforcements>();
  if (!all.arrived.contains(request.nID3)) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (OccupierAtHome(game).ruler != 0) return game.Reply(Reply{Reply::RST_SELF_OCCUPIED});
  all.defender = request.nStatus4 == 1 ? request.nID3 : 0;
  game.Reply(Reply{Reply::RST_OK, request.nID3, all.defender != 0});
}

void SendGuestsHome(Game& game, const CTS_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T& request) {
  using Reply = STC_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T;
  const bool there = !GuestsFrom(game, request.nDefenderID3, request.nID4).empty();
  if (there) WearReinforcement(game, request.nID4, {});
  game.Reply(
      Reply{there ? Reply::RST_OK : Reply::RST_OBJ_NOT_EXIST, request.nDefenderID3, request.nID4});
}

}  // namespace

void WearReinforcement(Game& game, uint32_t id, std::vector<ArmyDeploy> left) {
  Reinforcements& all = game.Get<Reinforcements>();
  all.arrived[id].army = std::move(left);
  if (!all.arrived[id].army.empty()) return;
  all.arrived.erase(id);
  if (all.defender == id) all.defender = 0;
}

std::vector<Ruler> AlliesByDistance(Game& game) {
  std::vector<Ruler> allies = Members(game, game.Get<Player>().guild);
  std::erase_if(allies, [](const Ruler& each) { return each.guild == 0 || each.id == kPlayerId; });
  std::ranges::stable_sort(allies, {}, [home = PlayerHome(game)](const Ruler& each) {
    return std::hypot(int64_t{each.x} - home.x, int64_t{each.y} - home.y);
  });
  return allies;
}

void CallForHelp(Game& game, uint32_t combat_type, uint32_t seconds) {
  const bool rescue = combat_type == combat_type_rescue;
  const auto helping = Received(game);
  if (!rescue && helping.size() >= kMostReinforcements) return;
  const MapPlace home = PlayerHome(game);
  for (const Ruler& mate : AlliesByDistance(game)) {
    const bool busy =
        std::ranges::count(helping, mate.id, &ReceivedAssistDefender::nAccountID1) != 0;
    if (busy || mate.army.empty() || HolderOf(game, {mate.x, mate.y}).ruler != 0) continue;
    SendIncoming(game, {combat_type, mate.id, home.x, home.y, "",
                        ShareOf(mate.army, rescue ? 10 : 5), seconds});
    return game.PushBytes(rescue ? GAMECMD_COMBAT_NOTIFY_RESCUE : GAMECMD_NOTIFY_ASSIST_DEFENDER,
                          {});
  }
}

void AddReinforcements(Game& game) {
  game.Keep<Reinforcements>("reinforcements");
  game.On(SendReinforcement);
  game.On(ListSent);
  game.On(ListSentTroops);
  game.On(RecallSent);
  game.On(ListReceived);
  game.On(ListReceivedTroops);
  game.On(ChooseDefender);
  game.On(SendGuestsHome);
  OnMarch(game, combat_type_assist_defender,
          {TakePost, LeavePost, TellReturn<GAMECMD_MARCH_BACK_ASSIST_DEFENDER>});
  OnIncoming(game, combat_type_assist_defender, Welcome);
}

}  // namespace server
