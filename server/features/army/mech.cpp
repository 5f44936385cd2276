#include "server/features/army/mech.h"

#include <cmath>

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
#include "server/world/player.h"

namespace server {

namespace {

using Made = STC_GAMECMD_HATCH_ARMY_T;
using MechCancelled = STC_GAMECMD_CANCEL_TE_HATCH_ARMY_T;

struct Price {  // of one machine
  uint32_t plant_level = 0, seconds = 0;
  Goods goods{};
  uint32_t medals = 0, cube_id = 0, cube_count = 0;
};

struct TakenMechOrder {
  int32_t result = 0;
  uint64_t event = 0;
  uint32_t seconds = 0;
  std::vector<ItemUnit> items{};
};

TakenMechOrder Take(Game& game, const MechOrder& order, const Price& each) {
  const uint32_t plant = BuildingLevel(game, BuildingSort::MECHPLANT), num = order.num;
  auto& orders = game.Get<MechPlant>().orders;
  if (each.cube_id == 0) return {Made::CANNOT_HATCH};
  if (num == 0) return {Made::NUM_CANNOT_0};
  if (each.plant_level > plant) return {Made::BUILDING_LEVEL_LOW};
  // The plant takes as many orders as one barracks, where one runs and the others wait.
  if (std::ssize(orders) > VipRights(game).TrainSoldierWaitNum) return {Made::RST_QUEUE_FULL};

  const Goods cost{Times(each.goods.iron, num), Times(each.goods.oil, num),
                   Times(each.goods.silicon, num), Times(each.goods.gold, num)};
  const std::vector<ItemUnit> items{{ItemExcelID::MEDAL, Times(each.medals, num)},
                                    {each.cube_id, Times(each.cube_count, num)}};
  const Lack lack = Pay(game, cost, items);
  if (lack == Lack::kAnItem) return {Made::ITEM_NOT_ENOUGH};
  if (lack == Lack::kAResource) return {Made::RES_NOT_ENOUGH};

  const float faster = 1 + PelmCmn::GetMechPlantInfo(plant, GameTables()).TrainAcc;
  const auto seconds = ToInteger<uint32_t>(
      std::ceil(static_cast<float>(num) * (static_cast<float>(each.seconds) / faster)));
  const uint64_t event = BeginWork(game, te_type_mech, seconds);
  orders[event] = order;
  return {0, event, seconds, items};
}

void MakeMech(Game& game, const CTS_GAMECMD_HATCH_ARMY_T& request) {
  const auto& [cmd, number, type, level, num] = request;
  const MechMBInfo& mech = PelmCmn::GetMechInfo(type, level, GameTables());
  const auto whole = [](int32_t cost) { return static_cast<uint32_t>(cost); };
  const TakenMechOrder taken =
      Take(game, {type, level, num},
           {.plant_level = whole(mech.MechPlantLevel),
            .seconds = whole(mech.TrainTime),
            .goods = {whole(mech.Iron), whole(mech.Oil), whole(mech.Silicon), whole(mech.Gold)},
            .medals = whole(mech.Medal),
            .cube_id = mech.CubeID,
            .cube_count = whole(mech.CubeNum)});
  game.Reply(Made{.nRst1 = taken.result,
                  .nExcelID2 = type,
                  .nLevel3 = level,
                  .nNum4 = num,
                  .nEventID5 = taken.event,
                  .nTime6 = taken.seconds},
             taken.items);
}

void UpgradeMech(Game& game, const CTS_GAMECMD_HATCH_ARMY_UPGRADE_T& request) {
  const auto& [cmd, number, type, level, num] = request;
  const UpgradeMechInfo& mech = PelmCmn::GetUpgradeMechInfo(type, level, GameTables());
  TakenMechOrder taken{Made::SRC_ARMY_NUM};
  if (TakeTroops(game, type, mech.FromLevel, num)) {
    taken = Take(game, {.type = type, .level = level, .num = num, .from_level = mech.FromLevel},
                 {.plant_level = mech.MechPlantLevel,
                  .seconds = mech.UpgradeTime,
                  .goods = {mech.Iron, mech.Oil, mech.Silicon, mech.Gold},
                  .medals = mech.Medal,
                  .cube_id = mech.CubeID,
                  .cube_count = mech.CubeNum});
    if (taken.result != 0) AddTroops(game, type, mech.FromLevel, num);
  }
  game.Reply(STC_GAMECMD_HATCH_ARMY_UPGRADE_T{.nRst1 = taken.result,
                                              .nExcelID2 = type,
                                              .nToLevel3 = level,
                                              .nFromLevel4 = mech.FromLevel,
                                              .nNum5 = num,
                                              .nEventID6 = taken.event,
                                              .nTime7 = taken.seconds},
             taken.items);
  PushArmy(game);
}

void ListMechOrders(Game& game, const CTS_GAMECMD_GET_HATCH_ARMY_QUEUE_T&) {
  std::vector<TEHatchArmyUnit> rows;
  for (const auto& [event, order] : game.Get<MechPlant>().orders) {
    const Work& work = GetWork(game, event);
    rows.push_back({.nEventID1 = event,
                    .nExcelID2 = order.type,
                    .nLevel3 = order.level,
                    .nNum4 = order.num,
                    .nLeftTime5 = work.end - game.Now(),
                    .nTotalTime6 = work.total});
  }
  game.Reply(STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T{}, rows);
}

void CancelMech(Game& game, const CTS_GAMECMD_CANCEL_TE_HATCH_ARMY_T& request) {
  const auto found = game.Get<MechPlant>().orders.extract(request.nEventID3);
  if (found.empty()) return game.Reply(MechCancelled{.nRst1 = MechCancelled::RST_NOT_EXIST});
  const MechOrder& order = found.mapped();
  CancelWork(game, request.nEventID3);
  const bool upgrade = order.from_level != 0;
  if (upgrade) AddTroops(game, order.type, order.from_level, order.num);
  const uint32_t kind = upgrade ? MechCancelled::upgrade : MechCancelled::manufacture;
  game.Reply(MechCancelled{.nEventID2 = request.nEventID3,
                           .nType3 = kind,
                           .nExcelID4 = order.type,
                           .nFromLevel5 = order.from_level,
                           .nNum6 = order.num});
  if (upgrade) PushArmy(game);
}

void FinishMech(Game& game, uint64_t event) {
  const auto found = game.Get<MechPlant>().orders.extract(event);
  if (found.empty()) return;
  const MechOrder& order = found.mapped();
  AddTroops(game, order.type, order.level, order.num);
  game.Push(GAMECMD_TE_HATCH_ARMY,
            STC_GAMECMD_TE_HATCH_ARMY_T{event, order.type, order.level, order.num});
  ReportDeed(game, {.deed = Deed::kMadeMachines,
                    .count = order.num,
                    .what = order.type,
                    .level = order.level,
                    .from_level = order.from_level});
}

}  // namespace

void AddMech(Game& game) {
  OnWorkDone(game, te_type_mech, FinishMech);
  game.Keep<MechPlant>("mech_plant");
  game.On(MakeMech);
  game.On(UpgradeMech);
  game.On(ListMechOrders);
  game.On(CancelMech);
}

}  // namespace server
