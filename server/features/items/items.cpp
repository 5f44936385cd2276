#include "server/features/items/items.h"

#include "config/number_groups.h"
#include "protocol/items.h"
#include "server/core/tables.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/player.h"

namespace server {

namespace {

std::vector<std::pair<uint32_t, uint32_t>> WornEquipment(Game& game) {
  std::vector<std::pair<uint32_t, uint32_t>> worn;
  for (const auto& [slot, piece] : game.Get<Bag>().worn) {
    worn.emplace_back(piece.nExcelID3, piece.nLevel4);
  }
  return worn;
}

void ListItems(Game& game, const CTS_GAMECMD_GET_ITEM_T&) {
  std::vector<ItemUnit> rows;
  for (const auto& [id, num] : game.Get<Bag>().items) rows.push_back({id, num});
  game.Reply(STC_GAMECMD_GET_ITEM_T{}, rows);
}

void ListUnworn(Game& game, const CTS_GAMECMD_GET_EQUIPMENT_T&) {
  std::vector<EquipUnit> rows;
  for (const auto& [id, piece] : game.Get<Bag>().loose) rows.push_back(piece);
  game.Reply(STC_GAMECMD_GET_EQUIPMENT_T{}, rows);
}

void ListWorn(Game& game, const CTS_GAMECMD_GET_CHAR_EQUIPMENT_T&) {
  std::vector<CharEquip> rows;
  for (const auto& [slot, piece] : game.Get<Bag>().worn) rows.push_back(piece);
  game.Reply(STC_GAMECMD_GET_CHAR_EQUIPMENT_T{}, rows);
}

void BuyFromShop(Game& game, const CTS_GAMECMD_BUY_ITEM_T& request) {
  using Reply = STC_GAMECMD_BUY_ITEM_T;
  constexpr int32_t kNotSold = -1;
  const auto [cmd, number, item, num] = request;
  const uint32_t price = Times(PelmCmn::GetShopInfo(item, GameTables()).Price, num);
  if (price == 0) return game.Reply(Reply{kNotSold});
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});
  PutItems(game, {{item, num}});
  game.Reply(Reply{Reply::RST_OK, item, num, price});
}

// Something of every kind.
Bag GrownBag() {
  constexpr std::string_view kItems =
      "1002*5*1020*2*1030*1*1034*2*1101*1*2021*6*2122*3*2224*2*2322*3*3002*2*3005*3*3010*3*3011*1*"
      "4001*1*6000*2*7000*1*7002*1*8000*260*8001*2*8005*26*8006*2*8007*2*9001*3*40001*1*50000*40*"
      "52000*85*53001*74*53002*60*100001*3";
  Bag bag;
  for (const auto [id, num] : ReadGroups<2>(kItems)) bag.items[id] = num;
  for (const uint32_t kind : {101, 101, 102, 104, 201, 203, 302}) PutPiece(bag, kind);
  return bag;
}

}  // namespace

void AddItems(Game& game) {
  game.Keep("bag", game.StartsGrown() ? GrownBag() : Bag{});
  Facts(game).worn_equipment = [&game] { return WornEquipment(game); };
  game.On(BuyFromShop);
  game.On(ListItems);
  game.On(ListUnworn);
  game.On(ListWorn);
}

}  // namespace server
