#include "server/features/items.h"

#include "config/find.h"
#include "protocol/enums.h"

namespace server {

namespace {

void ListItems(Game& game, const CTS_GAMECMD_GET_ITEM_T&) {
  std::vector<ItemUnit> rows;
  for (const auto& [id, num] : game.Get<Bag>().items) rows.push_back({id, num});
  game.Reply(STC_GAMECMD_GET_ITEM_T{0, static_cast<int32_t>(rows.size())}, rows);
}

}  // namespace

bool TakeItems(Game& game, const std::vector<ItemUnit>& cost) {
  auto& items = game.Get<Bag>().items;
  for (const ItemUnit& each : cost) {
    if (Find(items, each.nExcelID1) < each.nNum2) return false;
  }
  for (const ItemUnit& each : cost) {
    if ((items[each.nExcelID1] -= each.nNum2) == 0) items.erase(each.nExcelID1);
  }
  return true;
}

void AddItems(Game& game) {
  constexpr uint32_t kPowerCube = 53001, kAnHourLess = 1002;
  game.Keep("bag", Bag{.items = {{ItemExcelID::MEDAL, 260},
                                 {kPowerCube, 74},
                                 {kAnHourLess, 5},
                                 {ItemExcelID::ORE_RATE_1DAY, 2},
                                 {ItemExcelID::PROTECT_8_HOURS, 1},
                                 {ItemExcelID::ADD_COM, 2},
                                 {ItemExcelID::ADD_ENERGY, 3}}});
  game.On(ListItems);
}

}  // namespace server
