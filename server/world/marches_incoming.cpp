// Other rulers' marches towards the player.
#include "config/find.h"
#include "protocol/siege.h"
#include "server/world/map.h"
#include "server/world/marches.h"
#include "server/world/people.h"

namespace server {

namespace {

using Arrivals = std::map<uint32_t, void (*)(Game&, const Incoming&)>;  // by combat type

struct IncomingMarches {
  uint64_t last_id = 1'000'000'000;  // far from the ids of the player's marches: results name both
  std::map<uint64_t, Incoming> marches{};
};
struct Arrival {
  uint64_t id = 0;
};

// The push that warns of the march; 0 if it comes to help.
uint32_t WarningPush(const Incoming& march) {
  switch (march.combat_type) {
    case combat_type_assist_defender:
      return 0;
    case combat_type_rescue:
      return march.to_free == 0 ? 0 : uint32_t{GAMECMD_COMBAT_NOTIFY_RESCUE_DEFEND};
    case combat_type_worldres:
    case combat_type_worldres_pvp:
      return GAMECMD_COMBAT_NOTIFY_WORLDRES;
    case combat_type_diamond_ore:
    case combat_type_diamond_ore_pvp:
      return GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE;
  }
  return GAMECMD_COMBAT_NOTIFY_PVP;
}

// A march whose arrival no feature handles turns back at the gate.
void Reach(Game& game, const Arrival& arrival) {
  auto& marches = game.Get<IncomingMarches>().marches;
  const auto arrive = Find(game.Registry<Arrivals>(), marches.at(arrival.id).combat_type);
  if (!arrive) return CallOff(game, arrival.id);
  const Incoming march = marches.extract(arrival.id).mapped();
  arrive(game, march);
  game.Tell(WarNews{{march.x, march.y}});
}

void CallOffOnCityMove(Game& game, const CityMoved& moved) {
  CallOffAllTo(game, moved.from.x, moved.from.y);
}

void ListAttacks(Game& game, const CTS_GAMECMD_GET_DEFEND_MARCH_STATUS_T&) {
  std::vector<DefendMarchStatus> rows;
  for (const auto& [id, march] : Incomings(game)) {
    if (!IsAttack(march)) continue;
    const Ruler ruler = GetRuler(game, march.ruler);
    rows.push_back({.nEventID1 = id,
                    .nCombatType2 = march.combat_type,
                    .nMarchType3 = march_type_advance,
                    .nMarchTime4 = march.end - game.Now(),
                    .nTotalTime5 = march.seconds,
                    .nPeerPosX6 = ruler.x,
                    .nPeerPosY7 = ruler.y,
                    .nCombatPosX8 = march.x,
                    .nCombatPosY9 = march.y,
                    .szName11 = ruler.name,
                    .szDstName13 = march.name,
                    .nGuildID14 = ruler.guild});
  }
  game.Reply(STC_GAMECMD_GET_DEFEND_MARCH_STATUS_T{}, rows);
}

void ListAttackers(Game& game, const CTS_GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH_T& request) {
  const Incoming& march = Find(Incomings(game), request.nEventID3);
  game.Reply(
      STC_GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH_T{march.id == 0 ? -1 : 0, request.nEventID3},
      march.army);
}

}  // namespace

void OnIncoming(Game& game, uint32_t combat_type, void (*arrive)(Game&, const Incoming&)) {
  game.Registry<Arrivals>()[combat_type] = arrive;
}

uint64_t SendIncoming(Game& game, Incoming march) {
  IncomingMarches& all = game.Get<IncomingMarches>();
  march.id = ++all.last_id;
  march.end = game.Now() + march.seconds;
  all.marches[march.id] = march;
  game.At(march.end, Arrival{march.id});
  // All warnings have the same layout; a rescue's names the city's ruler instead of the march.
  const uint64_t named = march.to_free != 0 ? march.to_free : march.id;
  if (IsAttack(march)) game.Push(WarningPush(march), STC_GAMECMD_COMBAT_NOTIFY_PVP_T{named});
  game.Tell(WarNews{{march.x, march.y}});
  return march.id;
}

bool IsAttack(const Incoming& march) { return WarningPush(march) != 0; }

void CallOff(Game& game, uint64_t id) {
  const auto march = game.Get<IncomingMarches>().marches.extract(id);
  if (march.empty()) return;
  game.Cancel(Arrival{id});
  game.Push(GAMECMD_RECALL_ARMY_NOTIFY,
            STC_GAMECMD_RECALL_ARMY_NOTIFY_T{id, march.mapped().combat_type});
  game.Tell(WarNews{{march.mapped().x, march.mapped().y}});
}

void CallOffAllTo(Game& game, uint32_t x, uint32_t y) {
  for (const auto& [id, march] : std::map(Incomings(game))) {
    if (march.x == x && march.y == y) CallOff(game, id);
  }
}

const std::map<uint64_t, Incoming>& Incomings(Game& game) {
  return game.Get<IncomingMarches>().marches;
}

void AddIncoming(Game& game) {
  game.Keep<IncomingMarches>("incoming");
  game.On(ListAttacks);
  game.On(ListAttackers);
  game.Listen(CallOffOnCityMove);
  game.OnTime("incoming arrives", Reach);
}

}  // namespace server
