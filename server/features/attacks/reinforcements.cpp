// The player's troops in the cities of guild mates and friends, and guild mates' in the player's.
#include <cmath>

#include "config/find.h"
#include "protocol/assist.h"
#include "protocol/siege.h"
#include "server/features/army/defense.h"
#include "server/features/attacks/war.h"
#include "server/features/social/friends/friends.h"
#include "server/world/bonus.h"

namespace server {

namespace {

constexpr size_t kMaxReinforcements = 3;

struct AlliesLeave {};

// ---- sent. The player can have one reinforcement in each city, and its id is that of the march.

bool MayHelp(Game& game, uint64_t host) { return IsAlly(game, host) || IsFriend(game, host); }

// Whether the march guards an ally's city or is on its way there.
bool Helps(const March& march) {
  return march.combat_type == combat_type_assist_defender &&
         (march.leg == march_type_advance || march.leg == March::kStayingLeg);
}

void SendReinforcement(Game& game, const CTS_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T;
  const Ruler host = GetRuler(game, request.nObjID3);
  if (OccupierAtHome(game).ruler != 0) return game.Reply(Reply{Reply::RST_CITY_OCCUPIED});
  if (host.id == 0) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (host.id == kPlayerId) return game.Reply(Reply{Reply::RST_SELF});
  if (!MayHelp(game, host.id)) return game.Reply(Reply{Reply::RST_OBJ_NOT_SAME_GUILD});
  const auto helps_host = [&](const auto& each) {
    return Helps(each.second) && each.second.target == host.id;
  };
  // Not RST_DEFENDER_FULL, about which the client would say nothing. Occupiers may also stay there.
  if (StayingAt(game, host.x, host.y) || std::ranges::any_of(Marches(game), helps_host))
    return game.Reply(Reply{Reply::RST_OBJ_CANNOT_ASSIST});
  game.Reply(Reply{SendMarch(game, {combat_type_assist_defender, host.x, host.y, host.name, host.id,
                                    ParseFormation(request.nArmyData5)})
                       .result});
}

void TakePost(Game& game, March& march) {
  const bool stays =
      !StayingAt(game, march.x, march.y) && HolderOf(game, {march.x, march.y}).ruler == 0;
  if (stays) Stay(game, march);
  game.Push(GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER,
            STC_GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER_T{march.id, !stays});
}

bool IsPosted(const March& march) {
  return march.combat_type == combat_type_assist_defender && march.leg == March::kStayingLeg;
}

March PostedWith(Game& game, uint64_t host, uint32_t id) {  // the result's id is 0 if there is none
  const March& march = Find(Marches(game), uint64_t{id});
  return IsPosted(march) && march.target == host ? march : March{};
}

void ListSent(Game& game, const CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_T&) {
  std::vector<SentAssistDefender> rows;
  for (const auto& [id, march] : Marches(game)) {
    if (IsPosted(march))
      rows.push_back({march.target, static_cast<uint32_t>(id), march.name, march.x, march.y});
  }
  game.Reply(STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_T{}, rows);
}

void ListSentTroops(Game& game, const CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T& request) {
  const auto army = PostedWith(game, request.nObjID3, request.nID4).army;
  game.Reply(STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T{army.empty() ? -1 : 0}, army);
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
  game.Push(GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER,
            STC_GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER_T{march.id});
}

std::vector<ReceivedAssistDefender> Received(Game& game) {
  using Row = ReceivedAssistDefender;
  const uint32_t defender = DefendingAlly(game);
  std::vector<Row> rows;
  for (const auto& [id, help] : game.Get<Reinforcements>().arrived) {
    const Ruler from = GetRuler(game, help.ruler);
    rows.push_back({.nAccountID1 = from.id,
                    .nID2 = id,
                    .szName4 = from.name,
                    .nArmyForce5 = ForceOf(game, help.ruler, help.army),
                    .nPosX8 = from.x,
                    .nPosY9 = from.y,
                    .nStatus10 = id == defender,
                    .nType11 = Row::type_assist_defender});
  }
  for (const auto& [id, march] : Incomings(game)) {
    if (IsAttack(march)) continue;
    const Ruler from = GetRuler(game, march.ruler);
    rows.push_back({.nAccountID1 = from.id,
                    .szName4 = from.name,
                    .nArmyForce5 = ForceOf(game, march.ruler, march.army),
                    .nLeftTime6 = march.end - game.Now(),
                    .nTotalTime7 = march.seconds,
                    .nPosX8 = from.x,
                    .nPosY9 = from.y,
                    .nType11 = march.combat_type == combat_type_rescue ? Row::type_resuce
                                                                       : Row::type_assist_defender,
                    .nEventID12 = id});
  }
  return rows;
}

void ListReceived(Game& game, const CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T&) {
  const auto rows = Received(game);
  game.Reply(STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T{}, rows);
}

std::vector<ArmyDeploy> GuestsFrom(Game& game, uint64_t ruler, uint32_t id) {
  const Reinforcement& help = Find(game.Get<Reinforcements>().arrived, id);
  return help.ruler == ruler ? help.army : std::vector<ArmyDeploy>();
}

void ListReceivedTroops(Game& game,
                        const CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T& request) {
  const auto army = GuestsFrom(game, request.nDefenderID3, request.nID4);
  game.Reply(STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T{army.empty() ? -1 : 0}, army);
}

void ChooseDefender(Game& game, const CTS_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T& request) {
  using Reply = STC_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T;
  Reinforcements& all = game.Get<Reinforcements>();
  if (!all.arrived.contains(request.nID3)) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (OccupierAtHome(game).ruler != 0) return game.Reply(Reply{Reply::RST_SELF_OCCUPIED});
  const bool defends = request.nStatus4 == 1;
  all.defender = defends ? request.nID3 : 0;
  all.arrived[request.nID3].stands_down = !defends;
  game.Reply(Reply{Reply::RST_OK, request.nID3, defends});
  TellWhoDefends(game);  // another ally may defend the city now
}

void SendGuestsHome(Game& game, const CTS_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T& request) {
  using Reply = STC_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T;
  const bool there = !GuestsFrom(game, request.nDefenderID3, request.nID4).empty();
  if (there) ReduceReinforcement(game, request.nID4, {});
  game.Reply(
      Reply{there ? Reply::RST_OK : Reply::RST_OBJ_NOT_EXIST, request.nDefenderID3, request.nID4});
  TellWhoDefends(game);
}

// Sends the allies home at midnight, unless an attack is coming or they can still free the city.
void LetAlliesGo(Game& game, const AlliesLeave&) {
  if (OccupierAtHome(game).ruler != 0) return;
  for (const auto& [id, march] : Incomings(game)) {
    if (IsAttack(march)) return;
  }
  TellWhoDefends(game);  // before the allies go: without any it sends nothing
  Reinforcements& all = game.Get<Reinforcements>();
  all.arrived.clear();
  all.defender = 0;
}

// After somebody has left the guild: reinforcements that were sent only for its sake go home.
void SendNonAlliesHome(Game& game, const ChangedGuild&) {
  for (const auto& [id, march] : Marches(game)) {
    if (!Helps(march) || MayHelp(game, march.target)) continue;
    SendHome(game, id);
    game.Push(GAMECMD_AUTO_RECALL_ARMY_NOTIFY,
              STC_GAMECMD_AUTO_RECALL_ARMY_NOTIFY_T{id, march.combat_type});
    game.PushBytes(GAMECMD_COMBAT_NOTIFY_COUNTER_ASSIST, {});  // makes the client ask who helps
  }
  const auto goes_home = [&](uint64_t ruler) {
    if (IsAlly(game, ruler)) return false;
    game.PushBytes(GAMECMD_NOTIFY_ASSIST_DEFENDER, {});
    return true;
  };
  for (const auto& [id, help] : std::map(game.Get<Reinforcements>().arrived)) {
    if (goes_home(help.ruler)) ReduceReinforcement(game, id, {});
  }
  for (const auto& [id, march] : std::map(Incomings(game))) {
    if (!IsAttack(march) && goes_home(march.ruler)) CallOff(game, id);
  }
}

// For cities from earlier versions, in which auto_assist let the first ally defend, however weak.
// That ally gives up the post, as the strongest defends now. On North Gate auto_assist was off at
// first and is turned on here. On Ironhold it was on, so where it is off, the player wants that.
void LetTheStrongestDefend(Game& game) {
  bool& strongest = game.Get<Wall>().auto_assist;
  if (strongest) game.Get<Reinforcements>().defender = 0;
  if (!game.StartsGrown()) strongest = true;
}

}  // namespace

uint32_t DefendingAlly(Game& game) {
  const Reinforcements& all = game.Get<Reinforcements>();
  const Wall& wall = game.Get<Wall>();
  if (all.defender != 0 || !wall.auto_assist || OccupierAtHome(game).ruler != 0)
    return all.defender;
  uint32_t strongest = 0, most = ForceOf(game, kPlayerId, wall.guards);
  for (const auto& [id, help] : all.arrived) {
    const uint32_t force = ForceOf(game, help.ruler, help.army);
    if (help.stands_down || force <= most) continue;
    strongest = id;
    most = force;
  }
  return strongest;
}

void TellWhoDefends(Game& game) {
  if (!game.Get<Reinforcements>().arrived.empty())
    game.PushBytes(GAMECMD_NOTIFY_ASSIST_DEFENDER, {});
}

void ReduceReinforcement(Game& game, uint32_t id, std::vector<ArmyDeploy> left) {
  Reinforcements& all = game.Get<Reinforcements>();
  all.arrived[id].army = std::move(left);
  if (!all.arrived[id].army.empty()) return;
  all.arrived.erase(id);
  if (all.defender == id) all.defender = 0;
}

std::vector<Ruler> MatesByDistance(Game& game, uint64_t ruler) {
  const Ruler self = GetRuler(game, ruler);
  std::vector<Ruler> mates = Members(game, self.guild);
  std::erase_if(mates, [=](const Ruler& each) { return each.guild == 0 || each.id == ruler; });
  std::ranges::stable_sort(mates, {}, [&](const Ruler& each) {
    return std::hypot(int64_t{each.x} - self.x, int64_t{each.y} - self.y);
  });
  return mates;
}

void CallForHelp(Game& game, uint32_t combat_type, uint32_t seconds) {
  const bool rescue = combat_type == combat_type_rescue;
  if (!rescue && Received(game).size() >= kMaxReinforcements) return;
  const MapPlace home = PlayerHome(game);
  for (const Ruler& mate : MatesByDistance(game, kPlayerId)) {
    const bool helps =
        std::ranges::count(Received(game), mate.id, &ReceivedAssistDefender::nAccountID1) != 0;
    if (helps || mate.army.empty() || HolderOf(game, {mate.x, mate.y}).ruler != 0) continue;
    // Rescuers bring the whole army, defenders only two tenths of it: too few for some enemies.
    SendIncoming(game, {.combat_type = combat_type,
                        .ruler = mate.id,
                        .x = home.x,
                        .y = home.y,
                        .army = ShareOf(mate.army, rescue ? 10 : 2),
                        .seconds = seconds});
    if (rescue) return game.PushBytes(GAMECMD_COMBAT_NOTIFY_RESCUE, {});
    return game.PushBytes(GAMECMD_NOTIFY_ASSIST_DEFENDER, {});
  }
}

void AddReinforcements(Game& game) {
  game.Keep<Reinforcements>("reinforcements");
  game.Once("the_strongest_defends", LetTheStrongestDefend);
  game.On(SendReinforcement);
  game.On(ListSent);
  game.On(ListSentTroops);
  game.On(RecallSent);
  game.On(ListReceived);
  game.On(ListReceivedTroops);
  game.On(ChooseDefender);
  game.On(SendGuestsHome);
  game.Daily("allies leave", LetAlliesGo);
  game.Listen(SendNonAlliesHome);
  OnMarch(game, combat_type_assist_defender,
          {.arrive = TakePost, .home = TellReturn<GAMECMD_MARCH_BACK_ASSIST_DEFENDER>});
  OnIncoming(game, combat_type_assist_defender, Welcome);
}

}  // namespace server
