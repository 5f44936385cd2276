#include "server/features/city/city.h"

#include "config/find.h"
#include "config/tables/city_tables.h"
#include "config/tables/tables.h"
#include "config/tiers.h"
#include "protocol/city.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/player.h"

namespace server {

namespace {

constexpr uint32_t kConstruction = 1, kUpgrade = 2;  // the client's BuildState while it lasts

const BuildingInfo& Row(uint32_t type, uint32_t level) {
  return PelmCmn::GetBuildingInfoFromMb(static_cast<int32_t>(type), static_cast<int32_t>(level),
                                        GameTables());
}

// Whether the building is put on a plot. All others are in the city from the start, even before
// they are built.
bool IsOnPlot(uint32_t type) { return type >= BuildingSort::SteelFactory; }

bool IsBusy(const City& city, uint32_t slot) {
  return std::any_of(city.being_built.begin(), city.being_built.end(),
                     [slot](const auto& each) { return each.second == slot; });
}

// How many buildings of the type the castle allows.
uint32_t Allowed(uint32_t type, uint32_t castle_level) {
  const CastleInfo& castle = PelmCmn::GetCastleInfo(castle_level, GameTables());
  if (type == BuildingSort::MINT) return castle.MintNum;
  if (type == BuildingSort::BARRACK) return castle.BarrackNum;
  return IsField(type) ? castle.ResNum : 1;
}

// Why the building cannot go up by one level, apart from cost and queue; RST_OK if it can.
template <class Reply>
int32_t Check(Game& game, uint32_t type, uint32_t slot) {
  const City& city = game.Get<City>();
  const BuildingInfo& first = Row(type, 1);
  const Building building = Find(city.buildings, slot);
  if (first.ID == 0 || slot < first.BeginID || slot > first.EndID || IsBusy(city, slot) ||
      (building.type != 0 && building.type != type)) {
    return Reply::RST_CANNOT_BUILD;
  }
  const uint32_t next = building.level + 1, castle = BuildingLevel(game, BuildingSort::CASTLE);
  if (Row(type, next).ID == 0) return Reply::RST_BUILDING_LEVEL_MAX;
  if (type == BuildingSort::CASTLE) return Reply::RST_OK;
  return next > castle || slot - first.BeginID >= Allowed(type, castle)
             ? Reply::RST_BUILDING_LEVEL_ERR
             : Reply::RST_OK;
}

void Build(Game& game, const CTS_GAMECMD_BUILD_BUILDING_T& request) {
  using Reply = STC_GAMECMD_BUILD_BUILDING_T;
  City& city = game.Get<City>();
  const uint32_t type = request.nExcelID3, slot = request.nAutoID4;
  const uint32_t level = Find(city.buildings, slot).level;
  const BuildingInfo& next = Row(type, level + 1);
  Reply reply{.nRst1 = Check<Reply>(game, type, slot),
              .nUseTime3 = BoostedSeconds(game, Boon::kBuilding, next.BuildTime),
              .nExcelID4 = type,
              .nAutoID5 = slot,
              .nLevel6 = level,
              .nType7 = level == 0 ? kConstruction : kUpgrade,
              .nIron8 = next.Iron,
              .nOil9 = next.Oil,
              .nSilicon10 = next.Silicon};
  if (reply.nRst1 == Reply::RST_OK && city.being_built.size() >= game.Get<Player>().queues) {
    reply.nRst1 = Reply::RST_BUILD_QUEUE_FULL;
  }
  if (reply.nRst1 == Reply::RST_OK && !Charge(game, {next.Iron, next.Oil, next.Silicon})) {
    reply.nRst1 = Reply::RST_RES_NOT_ENOUGH;
  }
  if (reply.nRst1 == Reply::RST_OK) {
    reply.nEventID2 = BeginWork(game, te_type_building, reply.nUseTime3);
    city.being_built[reply.nEventID2] = slot;
    city.buildings[slot].type = type;
  }
  game.Reply(reply);
}

// Works out what the buildings let the city produce and hold.
void UpdateProduction(Game& game) {
  const City& city = game.Get<City>();
  const CastleInfo& castle =
      PelmCmn::GetCastleInfo(BuildingLevel(game, BuildingSort::CASTLE), GameTables());
  const uint32_t storage =
      PelmCmn::GetWareHouseInfo(BuildingLevel(game, BuildingSort::WAREHOUSE), GameTables()).Storage;
  Player& player = game.Get<Player>();
  player.made = {castle.IronProduce, castle.OilProduce, castle.SiliconProduce, castle.GoldProduce};
  player.room = {castle.IronCap + storage, castle.OilCap + storage, castle.SiliconCap + storage,
                 castle.GoldCap + storage};
  const auto add = [&](uint32_t type, uint32_t Goods::*kind) {
    for (const auto& [slot, building] : city.buildings) {
      if (building.type != type) continue;
      const CityResInfo works = Find(GameTables().CityResInfo_Map, PairKey(type, building.level));
      player.made.*kind += works.Production;
      player.room.*kind += works.Capacity;
    }
  };
  add(BuildingSort::SteelFactory, &Goods::iron);
  add(BuildingSort::OilRefinery, &Goods::oil);
  add(BuildingSort::SiliconRefinery, &Goods::silicon);
  add(BuildingSort::MINT, &Goods::gold);
}

void BuildAtOnce(Game& game, const CTS_GAMECMD_DIRECT_BUILD_BUILDING_T& request) {
  using Reply = STC_GAMECMD_DIRECT_BUILD_BUILDING_T;
  City& city = game.Get<City>();
  const uint32_t type = request.nExcelID3, slot = request.nAutoID4;
  const uint32_t level = Find(city.buildings, slot).level;
  Reply reply{.nRst1 = Check<Reply>(game, type, slot),
              .nExcelID2 = type,
              .nAutoID3 = slot,
              .nDiamond4 = static_cast<uint32_t>(Row(type, level + 1).DiamondPrice),
              .nType5 = level == 0 ? kConstruction : kUpgrade};
  if (reply.nRst1 == Reply::RST_OK && !Charge(game, {.diamonds = reply.nDiamond4})) {
    reply.nRst1 = Reply::RST_DIAMOND_NOT_ENOUGH;
  }
  if (reply.nRst1 == Reply::RST_OK) {
    city.buildings[slot] = {type, level + 1};
    UpdateProduction(game);
    ReportDeed(game, {Deed::kBuilt, 1, type, level + 1});
  }
  game.Reply(reply);
}

void Cancel(Game& game, const CTS_GAMECMD_CANCEL_BUILD_BUILDING_T& request) {
  using Reply = STC_GAMECMD_CANCEL_BUILD_BUILDING_T;
  City& city = game.Get<City>();
  const auto site = city.being_built.extract(request.nEventID3);
  Reply reply{.nRst1 = Reply::EVENT_NOT_EXIST, .nEventID2 = request.nEventID3};
  if (!site.empty()) {
    const uint32_t slot = site.mapped();
    reply = {Reply::RST_OK, request.nEventID3, city.buildings[slot].type, slot};
    CancelWork(game, request.nEventID3);
    if (IsOnPlot(city.buildings[slot].type) && city.buildings[slot].level == 0)
      city.buildings.erase(slot);
  }
  game.Reply(reply);
}

void TearDown(Game& game, const CTS_GAMECMD_DESTROY_BUILDING_T& request) {
  using Reply = STC_GAMECMD_DESTROY_BUILDING_T;
  City& city = game.Get<City>();
  const Building building = Find(city.buildings, request.nAutoID3);
  const bool possible = IsField(building.type) && !IsBusy(city, request.nAutoID3);
  if (possible) {
    city.buildings.erase(request.nAutoID3);
    UpdateProduction(game);
  }
  game.Reply(
      Reply{possible ? Reply::RST_OK : Reply::RST_CANNOT_DESTROY, building.type, request.nAutoID3});
}

void Convert(Game& game, const CTS_GAMECMD_TRANSFER_RESOURCE_BUILDING_T& request) {
  using Reply = STC_GAMECMD_TRANSFER_RESOURCE_BUILDING_T;
  City& city = game.Get<City>();
  const Building building = Find(city.buildings, request.nAutoID3);
  const uint32_t price = PelmCmn::GetChangeResPrice(building.level, GameTables());
  const auto result = [&]() -> int32_t {
    if (!IsField(request.nDstExcelID4)) return Reply::DST_NOT_RESOURCE;
    if (building.level == 0) return Reply::BUILDING_NOT_EXISTS;
    if (!IsField(building.type)) return Reply::SRC_NOT_RESOURCE;
    if (building.type == request.nDstExcelID4) return Reply::DST_SRC_SAME;
    return Charge(game, {.diamonds = price}) ? Reply::RST_OK : Reply::DIAMOND_NOT_ENOUGH;
  };
  const Reply reply{.nRst1 = result(),
                    .nAutoID2 = request.nAutoID3,
                    .nDstExcelID3 = request.nDstExcelID4,
                    .nDiamond4 = price};
  if (reply.nRst1 == Reply::RST_OK) {
    city.buildings[request.nAutoID3].type = request.nDstExcelID4;
    UpdateProduction(game);
  }
  game.Reply(reply);
}

void BuyQueue(Game& game, const CTS_GAMECMD_BUY_BUILD_QUEUE_T&) {
  using Reply = STC_GAMECMD_BUY_BUILD_QUEUE_T;
  Player& player = game.Get<Player>();
  const uint32_t price = PelmCmn::GetBuildingQueuePrice(player.queues_bought + 1, GameTables());
  const int32_t vip =
      PelmCmn::GetNextVipAddBuildQueue(static_cast<int32_t>(player.queues_bought), GameTables());
  Reply reply{.nRst1 = Reply::CANNOT_BUY, .nDiamond3 = price};
  if (price != 0 && static_cast<int32_t>(player.vip) >= vip) {
    reply.nRst1 = Charge(game, {.diamonds = price}) ? Reply::RST_OK : Reply::DIAMOND_NOT_ENOUGH;
  }
  if (reply.nRst1 == Reply::RST_OK) {
    ++player.queues_bought;
    ++player.queues;
  }
  reply.nBuildQueue2 = player.queues;
  game.Reply(reply);
}

void ListBuildings(Game& game, const CTS_GAMECMD_GET_BUILDING_LIST_T&) {
  UpdateProduction(game);
  std::vector<BuildingUnit> rows;
  for (const auto& [slot, building] : game.Get<City>().buildings) {
    if (!IsOnPlot(building.type) || building.level != 0)
      rows.push_back({slot, building.type, building.level});
  }
  game.Reply(STC_GAMECMD_GET_BUILDING_LIST_T{}, rows);
}

void ListWork(Game& game, const CTS_GAMECMD_GET_BUILDING_TE_LIST_T&) {
  const City& city = game.Get<City>();
  std::vector<BuildingTEUnit> rows;
  for (const auto& [event, slot] : city.being_built) {
    const Work& work = GetWork(game, event);
    const Building building = Find(city.buildings, slot);
    rows.push_back({.nEventID1 = event,
                    .nLeftTime2 = work.end - game.Now(),
                    .nTotalTime3 = work.total,
                    .nAutoID4 = slot,
                    .nExcelID5 = building.type,
                    .nLevel6 = building.level,
                    .nType7 = building.level == 0 ? kConstruction : kUpgrade});
  }
  game.Reply(STC_GAMECMD_GET_BUILDING_TE_LIST_T{}, rows);
}

void TellTime(Game& game, const CTS_GAMECMD_GET_SERVER_TIME_T&) {
  tzset();  // otherwise a time zone that the player has changed meanwhile would go unnoticed
  game.Reply(STC_GAMECMD_GET_SERVER_TIME_T{game.Now(), ZoneOffset(game.Now())});
}

void FinishBuilding(Game& game, uint64_t event) {
  City& city = game.Get<City>();
  const auto site = city.being_built.extract(event);
  if (site.empty()) return;
  const uint32_t slot = site.mapped();
  Building& building = city.buildings[slot];
  ++building.level;
  UpdateProduction(game);
  game.Push(GAMECMD_BUILDING_TE,
            STC_GAMECMD_BUILDING_TE_T{.nEventID1 = event,
                                      .nAutoID2 = slot,
                                      .nExcelID3 = building.type,
                                      .nLevel4 = building.level,
                                      .nType5 = building.level == 1 ? kConstruction : kUpgrade});
  ReportDeed(game, {Deed::kBuilt, 1, building.type, building.level});
}

City NewCity() {
  return {.buildings = {{1, {BuildingSort::CASTLE, 1}},
                        {2, {BuildingSort::UNIVERSITY, 1}},
                        {3, {BuildingSort::WAREHOUSE, 1}},
                        {4, {BuildingSort::BARRACK, 1}},
                        {5, {BuildingSort::BARRACK, 0}},
                        {6, {BuildingSort::WORKSHOP, 1}},
                        {7, {BuildingSort::MARKET, 1}},
                        {8, {BuildingSort::CITYWALL, 1}},
                        {9, {BuildingSort::MECHPLANT, 1}}}};
}

// Earlier versions lost the second barracks when its construction was stopped.
void RestoreBarracks(Game& game) {
  game.Get<City>().buildings.try_emplace(5, Building{BuildingSort::BARRACK});
}

City GrownCity() {
  City city{.buildings = {{1, {BuildingSort::CASTLE, 8}},
                          {2, {BuildingSort::UNIVERSITY, 7}},
                          {3, {BuildingSort::WAREHOUSE, 7}},
                          {4, {BuildingSort::BARRACK, 6}},
                          {5, {BuildingSort::BARRACK, 0}},
                          {6, {BuildingSort::WORKSHOP, 5}},
                          {7, {BuildingSort::MARKET, 4}},
                          {8, {BuildingSort::CITYWALL, 5}},
                          {9, {BuildingSort::MECHPLANT, 5}}}};
  for (uint32_t i = 0; i < 3; ++i) city.buildings[200 + i] = {BuildingSort::MINT, 6 - i};
  for (uint32_t i = 0; i < 20; ++i) {
    city.buildings[100 + i] = {BuildingSort::SteelFactory + i % 3, 7 - i / 4};
  }
  return city;
}

}  // namespace

uint32_t BuildingLevel(Game& game, uint32_t type) {
  uint32_t level = 0;
  for (const auto& [slot, building] : game.Get<City>().buildings) {
    if (building.type == type) level = std::max(level, building.level);
  }
  return level;
}

void AddCity(Game& game) {
  game.Keep("city", game.StartsGrown() ? GrownCity() : NewCity());
  game.Once("second_barracks", RestoreBarracks);
  Facts(game).building_level = [&game](uint32_t type) { return BuildingLevel(game, type); };
  OnWorkDone(game, te_type_building, FinishBuilding);
  game.On(ListBuildings);
  game.On(ListWork);
  game.On(TellTime);
  game.On(Build);
  game.On(BuildAtOnce);
  game.On(Cancel);
  game.On(TearDown);
  game.On(Convert);
  game.On(BuyQueue);
}

}  // namespace server
