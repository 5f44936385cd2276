#include "server/features/army/army.h"

#include <cmath>

#include "config/find.h"
#include "config/numbers.h"
#include "config/tables/army_tables.h"
#include "config/tables/city_tables.h"
#include "config/tables/player_tables.h"
#include "protocol/army.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/features/city/city.h"
#include "server/world/army.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/formations.h"
#include "server/world/player.h"

namespace server {

namespace {

using Training = STC_GAMECMD_CONSCRIPT_ARMY_T;
using Cancelled = STC_GAMECMD_CANCEL_TE_TRAIN_ARMY_T;

const SoldierMBInfo& Row(uint32_t type, uint32_t level) {
  return PelmCmn::GetSoldierInfoFromMb(type, level, GameTables());
}

uint32_t RoundedUp(uint32_t num, float each) {
  return ToInteger<uint32_t>(std::ceil(static_cast<float>(num) * each));
}

// ---- the stock

STC_GAMECMD_GET_ARMY_T StockHead(const Army& army) {
  return {0, static_cast<int32_t>(army.troops.size()), static_cast<int32_t>(army.hurt.size())};
}

void ListTroops(Game& game, const CTS_GAMECMD_GET_ARMY_T&) {
  const Army& army = game.Get<Army>();
  game.Reply(StockHead(army), army.troops, army.hurt);
}

void Heal(Game& game, const CTS_GAMECMD_HEAL_ARMY_T& request) {
  Army& army = game.Get<Army>();
  const auto& [cmd, number, type, level, num, for_diamonds] = request;
  STC_GAMECMD_HEAL_ARMY_T reply{.nExcelID2 = type, .nLevel3 = level, .nNum4 = num};
  HurtArmyUnit* const hurt = FindStack(army.hurt, type, level);
  if (!hurt || num == 0 || num > hurt->nNum3) {
    reply.nRst1 = reply.RST_NO_HURT_ARMY;
  } else if (for_diamonds == 1) {
    reply.nDiamond5 = RoundedUp(num, Row(type, level).TreatDiamond);
    if (!Charge(game, {.diamonds = reply.nDiamond5})) reply.nRst1 = reply.RST_DIAMOND;
  } else {
    reply.nGold6 = Times(Row(type, level).TreatGold, num);
    if (!Charge(game, {.gold = reply.nGold6})) reply.nRst1 = reply.RST_GOLD;
  }
  if (reply.nRst1 == 0) {
    hurt->nNum3 -= num;
    std::erase_if(army.hurt, [](const HurtArmyUnit& each) { return each.nNum3 == 0; });
    AddTroops(game, type, level, num);
  }
  game.Reply(reply);
}

STC_GAMECMD_UPLOAD_SHADOW_T CountForce(Game& game) {
  const Power power = PowerOf(game, AllTroops(game));
  game.Get<Player>().force = power.formation;
  game.Get<Player>().total_force = power.total;
  return {0, power.formation, power.total};
}

void TellForce(Game& game, const CTS_GAMECMD_UPLOAD_SHADOW_T&) { game.Reply(CountForce(game)); }

// The client doesn't ask for the new power after a gift of troops, a fight in the campaign, or when
// troops leave to be upgraded or come back from it.
void PushNewForce(Game& game) {
  const auto before = game.Get<Player>().total_force;
  if (const auto force = CountForce(game); force.nNewTotalForce3 != before)
    game.Push(GAMECMD_UPLOAD_SHADOW, force);
}

void PushStock(Game& game, const StockChanged&) {
  game.Afterwards([](Game& then) {
    const Army& army = then.Get<Army>();
    then.Push(GAMECMD_GET_ARMY, StockHead(army), army.troops, army.hurt);
    PushNewForce(then);
  });
}

// ---- the barracks

bool IsBusy(const Army& army, uint32_t barracks) {
  return std::ranges::any_of(
      army.running, [barracks](const auto& each) { return each.second.barracks == barracks; });
}

uint64_t Run(Game& game, const TrainingOrder& order) {
  const uint64_t event = BeginWork(game, te_type_train_army, order.seconds);
  game.Get<Army>().running[event] = order;
  return event;
}

struct Next {  // the order whose turn has come; event 0: none waits
  uint64_t event = 0;
  uint32_t queue = 0;
  TrainingOrder order{};
};
Next RunNext(Game& game, uint32_t barracks) {
  auto& waiting = game.Get<Army>().waiting;
  const auto next = std::ranges::find_if(
      waiting, [barracks](const auto& each) { return each.second.barracks == barracks; });
  if (next == waiting.end()) return {.order = {.barracks = barracks}};
  const auto [queue, order] = *next;
  waiting.erase(next);
  return {Run(game, order), queue, order};
}

// An upgrade costs the difference between the prices of the two levels.
Goods CostOf(const TrainingOrder& order) {
  const Goods before = PriceOfOne(order.type, order.from_level);
  Goods cost = PriceOfOne(order.type, order.level);
  for (const auto kind : kGoods) {
    cost.*kind = Times(std::max(cost.*kind, before.*kind) - before.*kind, order.num);
  }
  return cost;
}

uint32_t KindOf(const TrainingOrder& order) {
  return order.from_level == 0 ? Cancelled::tarin_army : Cancelled::upgrade_army;
}

// Why these barracks cannot train such soldiers at all; 0 if they can.
int32_t CheckSoldiers(Game& game, const TrainingOrder& order) {
  const SoldierMBInfo& soldier = Row(order.type, order.level);
  const Building barracks = Find(game.Get<City>().buildings, order.barracks);
  const bool machine = PelmCmn::GetMechInfo(order.type, order.level, GameTables()).ExcelID != 0;
  if (soldier.ExcelID == 0 || machine || order.num == 0) {
    return Training::RST_ARMY_LEVEL_ERR;
  }
  if (barracks.type != BuildingSort::BARRACK ||
      barracks.level < static_cast<uint32_t>(soldier.BarrackLevel)) {
    return Training::RST_BARRACK_LEVEL;
  }
  return 0;
}

// Why the order cannot be taken, apart from its price; 0 if it can.
int32_t Check(Game& game, const TrainingOrder& order) {
  if (const int32_t fault = CheckSoldiers(game, order)) return fault;
  const Army& army = game.Get<Army>();
  const auto waiting = std::ranges::count_if(
      army.waiting, [&](const auto& each) { return each.second.barracks == order.barracks; });
  const bool full = waiting >= VipRights(game).TrainSoldierWaitNum;
  return IsBusy(army, order.barracks) && full ? int32_t{Training::RST_WAIT_QUEUE_FULL} : 0;
}

struct Taken {
  int32_t result = 0;
  uint64_t event = 0;
  uint32_t queue = 0;
};
Taken Take(Game& game, const TrainingOrder& order) {
  Army& army = game.Get<Army>();
  if (const int32_t fault = Check(game, order)) return {fault};
  if (order.from_level != 0) {
    const ArmyUnit* const stack = FindStack(army.troops, order.type, order.from_level);
    if (!stack || stack->nNum3 < order.num) return {Training::RST_SRC_ARMY_NUM};
  }
  if (!Charge(game, CostOf(order))) return {Training::RST_RES};
  if (order.from_level != 0) TakeTroops(game, order.type, order.from_level, order.num);
  if (!IsBusy(army, order.barracks)) return {0, Run(game, order)};
  army.waiting[++army.last_waiting] = order;
  return {0, 0, army.last_waiting};
}

uint32_t Seconds(Game& game, uint32_t barracks, uint32_t num, int32_t each) {
  const uint32_t level = Find(game.Get<City>().buildings, barracks).level;
  const float faster =
      (1 + PelmCmn::GetBarrackInfo(level, GameTables()).TrainAcc) * Bonus(game, Boon::kTraining);
  return RoundedUp(num, static_cast<float>(each) / faster);
}

void Train(Game& game, const CTS_GAMECMD_CONSCRIPT_ARMY_T& request) {
  const auto& [cmd, number, type, level, num, barracks] = request;
  const uint32_t seconds = Seconds(game, barracks, num, Row(type, level).TrainTime);
  const TrainingOrder order{
      .type = type, .level = level, .num = num, .seconds = seconds, .barracks = barracks};
  const Goods cost = CostOf(order);
  const Taken taken = Take(game, order);
  game.Reply(Training{.nRst1 = taken.result,
                      .nExcelID2 = type,
                      .nLevel3 = level,
                      .nNum4 = num,
                      .nEventID5 = taken.event,
                      .nQueueID6 = taken.queue,
                      .nUseTime7 = seconds,
                      .nIron8 = cost.iron,
                      .nOil9 = cost.oil,
                      .nSilicon10 = cost.silicon,
                      .nGold11 = cost.gold,
                      .nAutoID12 = barracks});
}

void Upgrade(Game& game, const CTS_GAMECMD_UPGRADE_ARMY_T& request) {
  const auto& [cmd, number, type, from_level, to_level, num, barracks] = request;
  const SoldierMBInfo &from = Row(type, from_level), &to = Row(type, to_level);
  const uint32_t seconds = Seconds(game, barracks, num, to.TrainTime - from.TrainTime);
  const TrainingOrder order{.type = type,
                            .level = to_level,
                            .num = num,
                            .from_level = from_level,
                            .seconds = seconds,
                            .barracks = barracks};
  const Goods cost = CostOf(order);
  Taken taken{Training::RST_ARMY_LEVEL_ERR};
  if (from.ExcelID != 0 && to_level == from_level + 1) taken = Take(game, order);
  game.Reply(STC_GAMECMD_UPGRADE_ARMY_T{.nRst1 = taken.result,
                                        .nExcelID2 = type,
                                        .nFromLevel3 = from_level,
                                        .nToLevel4 = to_level,
                                        .nNum5 = num,
                                        .nEventID6 = taken.event,
                                        .nQueueID7 = taken.queue,
                                        .nUseTime8 = seconds,
                                        .nIron9 = cost.iron,
                                        .nOil10 = cost.oil,
                                        .nSilicon11 = cost.silicon,
                                        .nGold12 = cost.gold,
                                        .nAutoID13 = barracks});
  PushNewForce(game);
}

void TrainAtOnce(Game& game, const CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T& request) {
  const auto& [cmd, number, type, level, num, barracks] = request;
  STC_GAMECMD_DIRECT_CONSCRIPT_ARMY_T reply{
      .nDiamond2 = RoundedUp(num, Row(type, level).InstantTrainDiamond),
      .nExcelID3 = type,
      .nLevel4 = level,
      .nNum5 = num,
      .nAutoID6 = barracks};
  if (CheckSoldiers(game, {.type = type, .level = level, .num = num, .barracks = barracks}) != 0) {
    reply.nRst1 = reply.RST_ARMY_NOT_EXISTS;
  } else if (!Charge(game, {.diamonds = reply.nDiamond2})) {
    reply.nRst1 = reply.RST_DIAMOND;
  } else {
    AddTroops(game, type, level, num);
    ReportDeed(game, {Deed::kTrained, num, type, level});
  }
  game.Reply(reply);
}

void UpgradeAtOnce(Game& game, const CTS_GAMECMD_DIRECT_UPGRADE_ARMY_T& request) {
  const auto& [cmd, number, type, level, num, barracks] = request;
  const SoldierMBInfo &from = Row(type, level), &to = Row(type, level + 1);
  STC_GAMECMD_DIRECT_UPGRADE_ARMY_T reply{
      .nDiamond2 = RoundedUp(num, to.InstantTrainDiamond - from.InstantTrainDiamond),
      .nExcelID3 = type,
      .nLevel4 = level,
      .nNum5 = num,
      .nAutoID6 = barracks};
  const ArmyUnit* const stack = FindStack(game.Get<Army>().troops, type, level);
  if (from.ExcelID == 0 || CheckSoldiers(game, {.type = type,
                                                .level = level + 1,
                                                .num = num,
                                                .from_level = level,
                                                .barracks = barracks}) != 0) {
    reply.nRst1 = reply.RST_ARMY_NOT_EXISTS;
  } else if (!stack || stack->nNum3 < num) {
    reply.nRst1 = reply.RST_SRC_AMRY_NOT_ENOUGH;
  } else if (!Charge(game, {.diamonds = reply.nDiamond2})) {
    reply.nRst1 = reply.RST_DIAMOND;
  } else {
    TakeTroops(game, type, level, num);
    AddTroops(game, type, level + 1, num);
    ReportDeed(game, {.deed = Deed::kTrained,
                      .count = num,
                      .what = type,
                      .level = level + 1,
                      .from_level = level});
  }
  game.Reply(reply);
}

void ListOrders(Game& game, const CTS_GAMECMD_GET_TRAIN_ARMY_TE_T&) {
  const Army& army = game.Get<Army>();
  std::vector<ArmyTrainingUnit> running;
  for (const auto& [event, order] : army.running) {
    const Work& work = GetWork(game, event);
    running.push_back({.nEventID1 = event,
                       .nType2 = KindOf(order),
                       .nLeftTime3 = work.end - game.Now(),
                       .nTotalTime4 = work.total,
                       .nExcelID5 = order.type,
                       .nLevel6 = order.level,
                       .nNum7 = order.num,
                       .nAutoID8 = order.barracks});
  }
  std::vector<ArmyWaitUnit> waiting;
  for (const auto& [queue, order] : army.waiting) {
    waiting.push_back({.nID1 = queue,
                       .nType2 = KindOf(order),
                       .nExcelID3 = order.type,
                       .nLevel4 = order.level,
                       .nNum5 = order.num,
                       .nAutoID6 = order.barracks});
  }
  game.Reply(STC_GAMECMD_GET_TRAIN_ARMY_TE_T{0, static_cast<int32_t>(running.size()),
                                             static_cast<int32_t>(waiting.size())},
             running, waiting);
}

void Cancel(Game& game, const CTS_GAMECMD_CANCEL_TE_TRAIN_ARMY_T& request) {
  const auto found = game.Get<Army>().running.extract(request.nEventID3);
  if (found.empty()) return game.Reply(Cancelled{.nRst1 = Cancelled::RST_NO_EVENT});
  const TrainingOrder& order = found.mapped();
  CancelWork(game, request.nEventID3);
  if (order.from_level != 0) AddTroops(game, order.type, order.from_level, order.num);
  const Next next = RunNext(game, order.barracks);
  game.Reply(Cancelled{.nEventID2 = request.nEventID3,
                       .nType3 = KindOf(order),
                       .nExcelID4 = order.type,
                       .nLevel5 = order.from_level,
                       .nNum6 = order.num,
                       .nNewEventID7 = next.event,
                       .nNewQueueID8 = next.queue,
                       .nNewType9 = KindOf(next.order),
                       .nNewTime10 = next.order.seconds,
                       .nNewExcelID11 = next.order.type,
                       .nNewLevel12 = next.order.level,
                       .nNewNum13 = next.order.num,
                       .nAutoID14 = order.barracks});
  PushNewForce(game);
}

// Nothing has been used up yet, so everything is given back.
void CancelWaiting(Game& game, const CTS_GAMECMD_CANCEL_ARMY_WAIT_QUEUE_T& request) {
  const auto found = game.Get<Army>().waiting.extract(request.nQueueID3);
  using Reply = STC_GAMECMD_CANCEL_ARMY_WAIT_QUEUE_T;
  if (found.empty()) return game.Reply(Reply{.nRst1 = Reply::RST_NO_EVENT});
  const TrainingOrder& order = found.mapped();
  Grant(game, CostOf(order));
  if (order.from_level != 0) AddTroops(game, order.type, order.from_level, order.num);
  game.Reply(Reply{.nQueueID2 = request.nQueueID3,
                   .nType3 = KindOf(order),
                   .nExcelID4 = order.type,
                   .nLevel5 = order.from_level,
                   .nNum6 = order.num,
                   .nAutoID7 = order.barracks});
  PushNewForce(game);
}

void FinishTraining(Game& game, uint64_t event) {
  const auto found = game.Get<Army>().running.extract(event);
  if (found.empty()) return;
  const TrainingOrder& order = found.mapped();
  AddTroops(game, order.type, order.level, order.num);
  const Next next = RunNext(game, order.barracks);
  game.Push(GAMECMD_TRAIN_ARMY_TE, STC_GAMECMD_TRAIN_ARMY_TE_T{.nEventID1 = event,
                                                               .nExcelID2 = order.type,
                                                               .nLevel3 = order.level,
                                                               .nNum4 = order.num,
                                                               .nNewQueueID5 = next.queue,
                                                               .nNewType6 = KindOf(next.order),
                                                               .nNewExcelID7 = next.order.type,
                                                               .nNewLevel8 = next.order.level,
                                                               .nNewNum9 = next.order.num,
                                                               .nNewEventID10 = next.event,
                                                               .nNewTime11 = next.order.seconds,
                                                               .nAutoID12 = order.barracks});
  ReportDeed(game, {.deed = Deed::kTrained,
                    .count = order.num,
                    .what = order.type,
                    .level = order.level,
                    .from_level = order.from_level});
}

Army GrownArmy() {
  return {.troops = {{1, 1, 320},
                     {1, 2, 146},
                     {1, 3, 40},
                     {2, 1, 260},
                     {2, 2, 90},
                     {3, 1, 180},
                     {3, 2, 64},
                     {4, 1, 150},
                     {4, 2, 48},
                     {4, 100, 6}},
          .hurt = {{1, 1, 58}, {2, 2, 12}}};
}

}  // namespace

void AddArmy(Game& game) {
  game.Keep("army", game.StartsGrown() ? GrownArmy() : Army{.troops = {{1, 1, 30}}});
  OnWorkDone(game, te_type_train_army, FinishTraining);
  game.Listen(PushStock);
  game.On(ListTroops);
  game.On(Heal);
  game.On(TellForce);
  game.On(Train);
  game.On(Upgrade);
  game.On(TrainAtOnce);
  game.On(UpgradeAtOnce);
  game.On(ListOrders);
  game.On(Cancel);
  game.On(CancelWaiting);
}

}  // namespace server
