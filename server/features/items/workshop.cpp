#include "server/features/items/workshop.h"

#include "config/find.h"
#include "config/item_contents.h"
#include "protocol/workshop.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/features/city/city.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/rewards.h"

namespace server {

namespace workshop {
namespace {

constexpr size_t kMaxRunningItems = 2;

struct Order {
  uint64_t event = 0;  // 0: the order isn't running
  uint32_t product = 0, num = 0, seconds = 0;
};

struct Orders {
  std::map<uint64_t, Order> items{};    // by event
  std::map<uint32_t, Order> waiting{};  // by number; the lowest is next
  uint32_t last_waiting = 0;
  Order equipment{}, diamonds{};
};

struct Cost {
  Goods goods{};
  std::vector<ItemUnit> items{};
};

// The replies for items and for equipment have the same codes.
int32_t PayFor(Game& game, const Cost& cost) {
  using Codes = STC_GAMECMD_MAKE_ITEM_T;
  const Lack lack = Pay(game, cost.goods, cost.items);
  if (lack == Lack::kAnItem) return Codes::ITEM_NOT_ENOUGH;
  return lack == Lack::kAResource ? Codes::RES_NOT_ENOUGH : Codes::RST_OK;
}

Order Begin(Game& game, uint32_t kind, Order order) {
  order.event = BeginWork(game, kind, order.seconds);
  return order;
}

uint32_t CraftSeconds(Game& game, int64_t each, uint32_t num) {
  const uint32_t level = BuildingLevel(game, BuildingSort::WORKSHOP);
  return WorkshopSeconds(each, num, PelmCmn::GetWorkshopInfo(level, GameTables()).Acc);
}

// What the order cost is lost.
template <class Reply>
void StopLine(Game& game, Order& line, uint64_t event) {
  if (event == 0 || event != line.event) return game.Reply(Reply{Reply::RST_NOT_EXIST});
  CancelWork(game, event);
  line = {};
  game.Reply(Reply{Reply::RST_OK, event});
}

// ---- items

const WorkShopItem& RecipeOf(uint32_t item) {
  return FindFirst(GameTables().WorkShopItem_List,
                   [=](const WorkShopItem& recipe) { return recipe.ExcelID == item; });
}

Cost CostOfItems(uint32_t item, uint32_t num) {
  return {{.gold = Times(RecipeOf(item).Gold, num)},
          {{ItemExcelID::MEDAL, Times(RecipeOf(item).Medal, num)}}};
}

Order BeginItems(Game& game, const Order& order) {
  const Order begun = Begin(game, te_type_make_item, order);
  return game.Get<Orders>().items[begun.event] = begun;
}

// Begins the next waiting order, and returns it with its number; all zero if none waits.
std::pair<uint32_t, Order> BeginNextItems(Game& game) {
  auto& waiting = game.Get<Orders>().waiting;
  if (waiting.empty()) return {};
  const auto next = waiting.extract(waiting.begin());
  return {next.key(), BeginItems(game, next.mapped())};
}

void OrderItems(Game& game, const CTS_GAMECMD_MAKE_ITEM_T& request) {
  using Reply = STC_GAMECMD_MAKE_ITEM_T;
  const auto [cmd, number, item, num] = request;
  Orders& orders = game.Get<Orders>();
  const bool waits = orders.items.size() >= kMaxRunningItems;
  if (RecipeOf(item).ExcelID == 0 || num == 0) return game.Reply(Reply{Reply::CANNOT_MAKE});
  if (waits && std::ssize(orders.waiting) >= VipRights(game).MakeItemWaitNum) {
    return game.Reply(Reply{Reply::RST_WAIT_QUEUE_FULL});
  }
  const Cost cost = CostOfItems(item, num);
  if (const int32_t lack = PayFor(game, cost)) return game.Reply(Reply{lack});

  const Order order{0, item, num,
                    static_cast<uint32_t>(WorkshopSeconds(RecipeOf(item).MakeTime, num, 0))};
  Reply reply{.nExcelID2 = item, .nNum3 = num, .nTime6 = order.seconds, .nGold10 = cost.goods.gold};
  if (waits) {
    reply.nQueueID5 = ++orders.last_waiting;
    orders.waiting[reply.nQueueID5] = order;
  } else {
    reply.nEventID4 = BeginItems(game, order).event;
  }
  game.Reply(reply, cost.items);
}

void TellItems(Game& game, const CTS_GAMECMD_GET_MAKE_ITEM_QUEUE_T&) {
  std::vector<TEMakeItemUnit> running;
  std::vector<MakeItemWaitQueueUnit> waiting;
  for (const auto& [event, order] : game.Get<Orders>().items) {
    running.push_back({.nEventID1 = event,
                       .nExcelID2 = order.product,
                       .nNum3 = order.num,
                       .nLeftTime4 = SecondsLeft(game, event),
                       .nTotalTime5 = order.seconds});
  }
  for (const auto& [id, order] : game.Get<Orders>().waiting) {
    waiting.push_back({id, order.product, order.num});
  }
  game.Reply(STC_GAMECMD_GET_MAKE_ITEM_QUEUE_T{0, static_cast<uint32_t>(running.size()),
                                               static_cast<uint32_t>(waiting.size())},
             running, waiting);
}

void StopItems(Game& game, const CTS_GAMECMD_CANCEL_TE_MAKE_ITEM_T& request) {
  using Reply = STC_GAMECMD_CANCEL_TE_MAKE_ITEM_T;
  const uint64_t event = request.nEventID3;
  if (game.Get<Orders>().items.erase(event) == 0) return game.Reply(Reply{Reply::RST_NOT_EXIST});
  CancelWork(game, event);
  const auto [id, next] = BeginNextItems(game);
  game.Reply(Reply{.nRst1 = Reply::RST_OK,
                   .nEventID2 = event,
                   .nNewEventID3 = next.event,
                   .nNewQueueID4 = id,
                   .nNewTime5 = next.seconds,
                   .nNewExcelID6 = next.product,
                   .nNewNum7 = next.num});
}

// The work hasn't begun, so what the order cost is given back.
void DropWaiting(Game& game, const CTS_GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE_T& request) {
  using Reply = STC_GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE_T;
  const auto found = game.Get<Orders>().waiting.extract(request.nQueueID3);
  if (found.empty()) return game.Reply(Reply{Reply::RST_NOT_EXIST});
  const Cost cost = CostOfItems(found.mapped().product, found.mapped().num);
  Give(game, {.goods = cost.goods, .items = cost.items});
  game.Reply(Reply{Reply::RST_OK, request.nQueueID3});
}

void ItemsDone(Game& game, uint64_t event) {
  const auto found = game.Get<Orders>().items.extract(event);
  if (found.empty()) return;
  const Order& done = found.mapped();
  PutItems(game, {{done.product, done.num}});
  const auto [id, next] = BeginNextItems(game);
  game.Push(GAMECMD_TE_MAKE_ITEM, STC_GAMECMD_TE_MAKE_ITEM_T{.nEventID1 = event,
                                                             .nExcelID2 = done.product,
                                                             .nNum3 = done.num,
                                                             .nNewQueueID4 = id,
                                                             .nNewExcelID5 = next.product,
                                                             .nNewNum6 = next.num,
                                                             .nNewEventID7 = next.event,
                                                             .nNewTime8 = next.seconds});
  ReportDeed(game, {Deed::kMadeInWorkshop, done.num, done.product});
}

// ---- equipment

// The client shows no price in oil, so none is taken.
Cost CostOfEquipment(const EquipMakeInfo& recipe, uint32_t num) {
  const Materials materials = MaterialsOf(recipe);
  Cost cost{{.iron = Times(recipe.Iron, num),
             .silicon = Times(recipe.Silicon, num),
             .gold = Times(recipe.Gold, num)},
            {{ItemExcelID::MEDAL, Times(materials.medals, num)}}};
  for (const auto [item, each] : materials.others) cost.items.push_back({item, Times(each, num)});
  return cost;
}

void OrderEquipment(Game& game, const CTS_GAMECMD_MAKE_EQUIPMENT_T& request) {
  using Reply = STC_GAMECMD_MAKE_EQUIPMENT_T;
  const auto [cmd, number, kind, num] = request;
  const EquipMakeInfo& recipe = PelmCmn::GetEquipMakeInfo(kind, GameTables());
  Order& line = game.Get<Orders>().equipment;
  if (recipe.ExcelID == 0 || recipe.WorkShopLevel > BuildingLevel(game, BuildingSort::WORKSHOP)) {
    return game.Reply(Reply{Reply::CANNOT_MAKE});
  }
  if (num == 0) return game.Reply(Reply{Reply::NUM_CANNOT_0});
  if (line.event != 0) return game.Reply(Reply{Reply::LINE_BUSY});
  const Cost cost = CostOfEquipment(recipe, num);
  if (const int32_t lack = PayFor(game, cost)) return game.Reply(Reply{lack});
  line =
      Begin(game, te_type_make_equipment, {0, kind, num, CraftSeconds(game, recipe.MakeTime, num)});
  game.Reply(Reply{.nRst1 = Reply::RST_OK,
                   .nExcelID2 = kind,
                   .nNum3 = num,
                   .nEventID4 = line.event,
                   .nIron5 = cost.goods.iron,
                   .nSilicon7 = cost.goods.silicon,
                   .nGold8 = cost.goods.gold,
                   .nTime9 = line.seconds},
             cost.items);
}

void TellEquipment(Game& game, const CTS_GAMECMD_GET_MAKE_EQUIPMENT_QUEUE_T&) {
  const auto [event, kind, num, seconds] = game.Get<Orders>().equipment;
  game.Reply(STC_GAMECMD_GET_MAKE_EQUIPMENT_QUEUE_T{},
             std::vector{TEMakeEquipUnit{.nEventID1 = event,
                                         .nExcelID2 = kind,
                                         .nNum3 = num,
                                         .nLeftTime4 = SecondsLeft(game, event),
                                         .nTotalTime5 = seconds}});
}

void StopEquipment(Game& game, const CTS_GAMECMD_CANCEL_TE_MAKE_EQUIPMENT_T& request) {
  StopLine<STC_GAMECMD_CANCEL_TE_MAKE_EQUIPMENT_T>(game, game.Get<Orders>().equipment,
                                                   request.nEventID3);
}

void EquipmentDone(Game& game, uint64_t event) {
  const Order done = std::exchange(game.Get<Orders>().equipment, {});
  PushPieces(game, done.product, done.num);
  game.Push(GAMECMD_TE_MAKE_EQUIPMENT,
            STC_GAMECMD_TE_MAKE_EQUIPMENT_T{event, done.product, done.num});
  ReportDeed(game, {Deed::kMadeInWorkshop, done.num, done.product});
}

// ---- diamonds

void OrderDiamonds(Game& game, const CTS_GAMECMD_MAKE_DIAMOND_T& request) {
  using Reply = STC_GAMECMD_MAKE_DIAMOND_T;
  const uint32_t num = request.nNum3;
  const WorkShopCrystalItem& recipe = GameTables().WorkShopCrystalItem_Info;
  Order& line = game.Get<Orders>().diamonds;
  if (recipe.CrystalNum == 0) return game.Reply(Reply{Reply::CANNOT_MAKE});
  if (num == 0) return game.Reply(Reply{Reply::NUM_CANNOT_0});
  if (line.event != 0) return game.Reply(Reply{Reply::LINE_BUSY});
  const std::vector<ItemUnit> cost{{recipe.CrystalID, Times(recipe.CrystalNum, num)}};
  if (!TakeItems(game, cost)) return game.Reply(Reply{Reply::ITEM_NOT_ENOUGH});
  line = Begin(game, te_type_make_diamond, {0, 0, num, CraftSeconds(game, recipe.MakeTime, num)});
  game.Reply(Reply{Reply::RST_OK, num, line.event, line.seconds}, cost);
}

void TellDiamonds(Game& game, const CTS_GAMECMD_GET_MAKE_DIAMOND_QUEUE_T&) {
  const Order line = game.Get<Orders>().diamonds;
  const TEMakeDiamondUnit row{line.event, line.num, SecondsLeft(game, line.event), line.seconds};
  game.Reply(STC_GAMECMD_GET_MAKE_DIAMOND_QUEUE_T{}, std::vector{row});
}

void StopDiamonds(Game& game, const CTS_GAMECMD_CANCEL_TE_MAKE_DIAMOND_T& request) {
  StopLine<STC_GAMECMD_CANCEL_TE_MAKE_DIAMOND_T>(game, game.Get<Orders>().diamonds,
                                                 request.nEventID3);
}

void DiamondsDone(Game& game, uint64_t event) {
  const Order done = std::exchange(game.Get<Orders>().diamonds, {});
  Grant(game, {.diamonds = done.num});
  game.Push(GAMECMD_TE_MAKE_DIAMOND, STC_GAMECMD_TE_MAKE_DIAMOND_T{event, done.num});
}

}  // namespace
}  // namespace workshop

void AddWorkshop(Game& game) {
  game.Keep<workshop::Orders>("workshop");
  OnWorkDone(game, te_type_make_item, workshop::ItemsDone);
  OnWorkDone(game, te_type_make_equipment, workshop::EquipmentDone);
  OnWorkDone(game, te_type_make_diamond, workshop::DiamondsDone);
  game.On(workshop::OrderItems);
  game.On(workshop::TellItems);
  game.On(workshop::StopItems);
  game.On(workshop::DropWaiting);
  game.On(workshop::OrderEquipment);
  game.On(workshop::TellEquipment);
  game.On(workshop::StopEquipment);
  game.On(workshop::OrderDiamonds);
  game.On(workshop::TellDiamonds);
  game.On(workshop::StopDiamonds);
}

}  // namespace server
