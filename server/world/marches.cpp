#include "server/world/marches.h"

#include <cmath>

#include "config/find.h"
#include "config/numbers.h"
#include "config/switches.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/map.h"
#include "server/world/status.h"

namespace server {

namespace {

constexpr uint32_t kEnergyOfAMarch = 1;

using Courses = std::map<uint32_t, Course>;  // by combat type

struct Field {
  uint64_t last_id = 0;
  std::map<uint64_t, March> marches{};
};
struct StayOver {
  uint64_t id = 0;
};

const Course& CourseOf(Game& game, const March& march) {
  return Find(game.Registry<Courses>(), march.combat_type);
}

// Makes the client ask for its marches anew.
void PushChange(Game& game, const March& march) {
  game.Push(GAMECMD_AUTO_RECALL_ARMY_NOTIFY,
            STC_GAMECMD_AUTO_RECALL_ARMY_NOTIFY_T{march.id, march.combat_type});
}

// ---- gathering

bool Gathers(const March& march) { return march.leg == March::kStayingLeg && march.rate > 0; }
bool Mines(const March& march) { return march.combat_type == combat_type_diamond_ore; }

uint32_t Capacity(const March& march) {
  const uint32_t load = LoadOf(march.army);
  return march.yield.most == 0 ? load : std::min(load, march.yield.most);
}

// Seconds from one yield to the next. Crystals come once a minute, and no bonus adds to them.
uint32_t Beat(const March& march) { return Mines(march) ? 60 : 1; }
float RateNow(Game& game, const March& march) {
  return Mines(march) ? std::max(1.f, std::floor(march.yield.rate))
                      : march.yield.rate * Bonus(game, Boon::kGathering);
}

uint32_t Gathered(Game& game, const March& march) {
  const auto beats = static_cast<float>(SecondsSince(game, march.since) / Beat(march));
  return std::min(Capacity(march), march.gathered + ToInteger<uint32_t>(beats * march.rate));
}

void ContinueGathering(Game& game, March& march) {
  march.rate = RateNow(game, march);
  const auto lacking = static_cast<float>(Capacity(march) - march.gathered);
  Stay(game, march,
       std::max(1u, ToInteger<uint32_t>(std::ceil(lacking / march.rate))) * Beat(march));
}

void LoadUp(Game& game, March& march) {
  const uint32_t amount = Gathered(game, march), type = march.yield.type;
  if (Mines(march)) {
    if (amount != 0) march.loot.items.push_back({ItemExcelID::CRYSTAL, amount});
  } else if (type >= 1 && type <= std::size(kGoods)) {
    march.loot.goods.*kGoods[type - 1] += amount;
  }
}

std::vector<CollectMarchStatus> Collections(Game& game) {
  std::vector<CollectMarchStatus> rows;
  for (const auto& [id, march] : Marches(game)) {
    if (!Gathers(march)) continue;
    // The client counts a mine's yield from the last whole minute, a site's from the start.
    rows.push_back({.nEventID1 = id,
                    .nType2 = march.yield.type,
                    .nLevel3 = march.yield.level,
                    .nPosX4 = march.x,
                    .nPosY5 = march.y,
                    .nLeftTime6 = march.until - game.Now(),
                    .nTotalTime7 = march.until - march.since,
                    .fProduction8 = march.rate,
                    .nLootResNum9 = Mines(march) ? Gathered(game, march) : march.gathered,
                    .nLoad10 = Capacity(march),
                    .nCombatType11 = march.combat_type});
  }
  return rows;
}

void PushCollections(Game& game) {
  const auto rows = Collections(game);
  game.Push(GAMECMD_GET_COLLECT_MARCH_STATUS, STC_GAMECMD_GET_COLLECT_MARCH_STATUS_T{}, rows);
}

// Called when a boost has begun or ended, or a technology may have been researched.
template <class News>
void UpdateGatherRates(Game& game, const News&) {
  bool changed = false;
  for (auto& [id, march] : Marches(game)) {
    if (!Gathers(march) || march.rate == RateNow(game, march)) continue;
    march.gathered = Gathered(game, march);
    ContinueGathering(game, march);
    changed = true;
  }
  if (changed) PushCollections(game);
}

// ---- the course

uint32_t TravelSeconds(Game& game, const March& march) {
  return static_cast<uint32_t>(std::max(1, MarchSecondsTo(game, {march.x, march.y})));
}

void Walk(Game& game, March& march, uint32_t seconds) {
  march.work = BeginWork(game, te_type_combat, seconds, march.id);
}

void RemoveFallenMarches(Game& game) {
  std::erase_if(Marches(game), [](const auto& each) { return each.second.army.empty(); });
}

void TurnHome(Game& game, March& march, uint32_t leg, uint32_t seconds) {
  march.leg = leg;
  std::erase_if(march.army, [](const ArmyDeploy& row) { return row.nNum5 == 0; });
  march.army.empty() ? game.Afterwards(RemoveFallenMarches) : Walk(game, march, seconds);
}

void Arrive(Game& game, March& march) {
  march.leg = march_type_back_no_combat;  // unless it fights there
  const auto arrive = CourseOf(game, march).arrive;
  arrive ? arrive(game, march) : PushChange(game, march);
  if (march.leg != March::kStayingLeg) TurnHome(game, march, march.leg, march.way);
}

void ComeHome(Game& game, const March& march) {
  ReturnArmy(game, march.army);
  Give(game, march.loot);
  if (march.yield.rate > 0) {
    for (const LootUnit& loot : LootOf({.goods = march.loot.goods})) {
      ReportDeed(game, {Deed::kGathered, static_cast<uint32_t>(loot.nNum3), loot.nType1});
    }
  }
  const auto home = CourseOf(game, march).home;
  home ? home(game, march) : PushChange(game, march);
}

void EndLeg(Game& game, uint64_t work) {
  for (auto& [id, march] : Marches(game)) {
    if (march.work != work) continue;
    if (march.leg == march_type_advance) return Arrive(game, march);
    return ComeHome(game, Marches(game).extract(id).mapped());
  }
}

void EndStay(Game& game, const StayOver& over) {
  const March march = Marches(game).at(over.id);
  SendHome(game, march.id);
  if (!Gathers(march)) {
    PushChange(game, march);
  } else if (Mines(march)) {
    game.Push(GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL,
              STC_GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL_T{march.id, march.x, march.y});
  } else {  // resource sites have no such push: the client gets the reply to a recall
    game.Push(GAMECMD_RECALL_ARMY_COLLECT,
              STC_GAMECMD_RECALL_ARMY_COLLECT_T{0, march.x, march.y, march.id, march.way});
  }
}

// All marches return to the city's new place. Those already on the way back have the same share of
// the way left as before.
void RedirectMarches(Game& game, const CityMoved&) {
  for (auto& [id, march] : Marches(game)) {
    const uint32_t before = std::exchange(march.way, TravelSeconds(game, march));
    if (march.leg == march_type_advance || march.leg == March::kStayingLeg) continue;
    const uint64_t left = uint64_t{SecondsLeft(game, march.work)} * march.way / before;
    CancelWork(game, march.work);
    Walk(game, march, static_cast<uint32_t>(left));
    PushChange(game, march);
  }
}

void CountMarchers(Game& game, const RollCall& call) {
  for (const auto& [id, march] : Marches(game)) {
    call.away.insert(call.away.end(), march.army.begin(), march.army.end());
  }
}

// ---- what the client asks

void ListMarches(Game& game, const CTS_GAMECMD_GET_ATTACK_MARCH_STATUS_T&) {
  std::vector<AttackMarchStatus> rows;
  for (const auto& [id, march] : Marches(game)) {
    if (march.leg == March::kStayingLeg) continue;
    rows.push_back({.nEventID1 = id,
                    .nCombatType2 = march.combat_type,
                    .nMarchType3 = march.leg,
                    .nMarchTime4 = SecondsLeft(game, march.work),
                    .nTotalTime5 = GetWork(game, march.work).total,
                    .nPosX6 = march.x,
                    .nPosY7 = march.y,
                    .szName9 = march.name});
  }
  game.Reply(STC_GAMECMD_GET_ATTACK_MARCH_STATUS_T{}, rows);
}

void ListCollections(Game& game, const CTS_GAMECMD_GET_COLLECT_MARCH_STATUS_T&) {
  const auto rows = Collections(game);
  game.Reply(STC_GAMECMD_GET_COLLECT_MARCH_STATUS_T{}, rows);
}

void ListMarchers(Game& game, const CTS_GAMECMD_GET_ARMY_DEPLOY_IN_MARCH_T& request) {
  const March& march = Find(Marches(game), request.nEventID3);
  game.Reply(STC_GAMECMD_GET_ARMY_DEPLOY_IN_MARCH_T{march.id == 0 ? -1 : 0, request.nEventID3},
             march.army);
}

March GatherersAt(Game& game, uint32_t x, uint32_t y) {  // the result's id is 0 if there are none
  const March* const march = StayingAt(game, x, y);
  return march && Gathers(*march) ? *march : March{};
}

void ListGatherers(Game& game, const CTS_GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT_T& request) {
  const March march = GatherersAt(game, request.nPosX3, request.nPosY4);
  game.Reply(STC_GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT_T{march.id == 0 ? -1 : 0, march.x, march.y},
             march.army);
}

void RecallMarch(Game& game, const CTS_GAMECMD_RECALL_ARMY_T& request) {
  STC_GAMECMD_RECALL_ARMY_T reply{.nEventID2 = request.nEventID3};
  const March& march = Find(Marches(game), request.nEventID3);
  if (march.id == 0) {
    reply.nRst1 = reply.RST_NO_EVENT;
  } else if (march.leg != march_type_advance) {
    reply.nRst1 = reply.RST_NOT_ADVANCE;
  } else if (!Charge(game, {.diamonds = RecallPrice()})) {
    reply.nRst1 = reply.RST_DIAMOND_NOT_ENOUGH;
  } else {
    reply.nDiamond4 = RecallPrice();
    reply.nMarchTime3 = SendHome(game, march.id);
  }
  game.Reply(reply);
}

template <class Request, class Reply>
void RecallGatherers(Game& game, const Request& request) {
  const uint64_t id = GatherersAt(game, request.nPosX3, request.nPosY4).id;
  game.Reply(Reply{id == 0 ? Reply::RST_NO_EVENT : Reply::RST_OK, request.nPosX3, request.nPosY4,
                   id, SendHome(game, id)});
}

Departure::Result Refusal(Game& game, const March& march) {
  switch (CheckFormation(game, march.army)) {
    case Fault::kEmpty:
      return Departure::kNoArmy;
    case Fault::kBadPlace:
      return Departure::kBadPlace;
    case Fault::kTooFew:
      return Departure::kTooFew;
    case Fault::kNone:
      break;
  }
  return MayMarch(game) ? Departure::kOk : Departure::kQueueFull;
}

}  // namespace

void OnMarch(Game& game, uint32_t combat_type, const Course& course) {
  game.Registry<Courses>()[combat_type] = course;
}

bool MayMarch(Game& game) {
  const auto counts = [](const auto& each) {  // an occupation doesn't count towards the limit
    return each.second.leg != March::kStayingLeg || each.second.combat_type != combat_type_occupy;
  };
  return std::ranges::count_if(Marches(game), counts) < VipRights(game).MarchNum;
}

Departure SendMarch(Game& game, March march) {
  if (const int32_t refusal = Refusal(game, march)) return {refusal};
  if (!ChargeEnergy(game, kEnergyOfAMarch)) return {Departure::kNoEnergy};
  TakeArmy(game, march.army, /*push=*/false);

  march.way = TravelSeconds(game, march);
  march.id = ++game.Get<Field>().last_id;
  Walk(game, march, march.way);
  Marches(game)[march.id] = march;
  return {Departure::kOk, march.id, march.way};
}

Battle Assault(Game& game, March& march, uint32_t combat_type, Side defender) {
  defender.x = march.x;
  defender.y = march.y;
  Battle battle = Fight(game, combat_type, PlayerSide(game, march.army, Losses::kAway), defender);
  march.army = ToArmyDeploy(battle.Attackers());
  march.leg = march_type_back;
  return battle;
}

void Stay(Game& game, March& march, uint32_t seconds) {
  game.Cancel(StayOver{march.id});
  march.leg = March::kStayingLeg;
  march.since = game.Now();
  march.until = seconds == 0 ? 0 : game.Now() + seconds;
  if (seconds != 0) game.At(march.until, StayOver{march.id});
}

void Gather(Game& game, March& march, const Yield& yield) {
  if (!(yield.rate > 0)) return;
  march.yield = yield;
  ContinueGathering(game, march);
}

void GatherWithFewer(Game& game, March& march) {
  march.gathered = Gathered(game, march);
  ContinueGathering(game, march);
  PushCollections(game);
}

uint32_t SendHome(Game& game, uint64_t id) {
  if (!Marches(game).contains(id)) return 0;
  March& march = Marches(game).at(id);
  if (march.leg == march_type_advance) {
    const uint32_t total = GetWork(game, march.work).total;
    const uint64_t gone = total - std::min(total, SecondsLeft(game, march.work));
    const auto come = std::max(1u, static_cast<uint32_t>(march.way * gone / total));
    CancelWork(game, march.work);
    TurnHome(game, march, march_type_back_no_combat, come);
    return come;
  }
  if (march.leg != March::kStayingLeg) return SecondsLeft(game, march.work);

  game.Cancel(StayOver{id});
  CallOffAllTo(game, march.x, march.y);
  if (Gathers(march)) LoadUp(game, march);
  march.leg = march_type_back;
  if (const auto leave = CourseOf(game, march).leave) leave(game, march);
  TurnHome(game, march, march_type_back, march.way);
  return march.way;
}

uint32_t RecallPrice() {
  return static_cast<uint32_t>(PelmCmn::GetCmnDefNum(CMN_DEF::RECALL_TROOPS_GEM, GameTables()));
}

std::map<uint64_t, March>& Marches(Game& game) { return game.Get<Field>().marches; }

March* StayingAt(Game& game, uint32_t x, uint32_t y) {
  for (auto& [id, march] : Marches(game)) {
    if (march.leg == March::kStayingLeg && march.x == x && march.y == y) return &march;
  }
  return nullptr;
}

void AddMarches(Game& game) {
  game.Keep<Field>("marches");
  game.On(ListMarches);
  game.On(ListCollections);
  game.On(ListMarchers);
  game.On(ListGatherers);
  game.On(RecallMarch);
  game.On(RecallGatherers<CTS_GAMECMD_RECALL_ARMY_COLLECT_T, STC_GAMECMD_RECALL_ARMY_COLLECT_T>);
  game.On(RecallGatherers<CTS_GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE_T,
                          STC_GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE_T>);
  game.OnTime("stay over", EndStay);
  game.Listen(CountMarchers);
  game.Listen(RedirectMarches);
  game.Listen(UpdateGatherRates<Done>);
  game.Listen(UpdateGatherRates<StatusGiven>);
  game.Listen(UpdateGatherRates<StatusEnded>);
  OnWorkDone(game, te_type_combat, EndLeg);
}

}  // namespace server
