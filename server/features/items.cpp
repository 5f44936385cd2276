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

void ListLoose(Game& game, const CTS_GAMECMD_GET_EQUIPMENT_T&) {
  std::vector<EquipUnit> rows;
  for (const auto& [id, piece] : game.Get<Bag>().loose) rows.push_back(piece);
  game.Reply(STC_GAMECMD_GET_EQUIPMENT_T{0, static_cast<int32_t>(rows.size())}, rows);
}

void ListWorn(Game& game, const CTS_GAMECMD_GET_CHAR_EQUIPMENT_T&) {
  std::vector<CharEquip> rows;
  for (const auto& [slot, piece] : game.Get<Bag>().worn) rows.push_back(piece);
  game.Reply(STC_GAMECMD_GET_CHAR_EQUIPMENT_T{0, static_cast<int32_t>(rows.size())}, rows);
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

void PutItems(Game& game, const std::vector<ItemUnit>& items) {
  for (const auto [id, num] : items) {
    if (num == 0) continue;
    uint32_t& owned = game.Get<Bag>().items[id];
    owned += std::min(num, UINT32_MAX - owned);
  }
}

EquipUnit PutPiece(Game& game, uint32_t kind) {
  Bag& bag = game.Get<Bag>();
  const uint64_t id = ++bag.last_piece;
  return bag.loose[id] = {.nEquipID1 = id, .nExcelID2 = kind, .nLevel3 = 1};
}

void PushItems(Game& game, const std::vector<ItemUnit>& items) {
  if (items.empty()) return;
  PutItems(game, items);
  game.Push(GAMECMD_NEW_ITEM, STC_GAMECMD_NEW_ITEM_T{static_cast<uint32_t>(items.size())}, items);
}

std::vector<EquipUnit> PushPieces(Game& game, uint32_t kind, uint32_t num) {
  std::vector<EquipUnit> pieces;
  while (pieces.size() < num) pieces.push_back(PutPiece(game, kind));
  game.Push(GAMECMD_NEW_EQUIPMENT, STC_GAMECMD_NEW_EQUIPMENT_T{static_cast<int32_t>(num)}, pieces);
  return pieces;
}

std::vector<std::pair<uint32_t, uint32_t>> WornEquipment(Game& game) {
  std::vector<std::pair<uint32_t, uint32_t>> worn;
  for (const auto& [slot, piece] : game.Get<Bag>().worn) {
    worn.emplace_back(piece.nExcelID3, piece.nLevel4);
  }
  return worn;
}

void AddItems(Game& game) {
  constexpr uint32_t kPowerCube = 53001, kAnHourLess = 1002;
  game.Keep("bag", !game.Grown() ? Bag{}
                                 : Bag{.items = {{ItemExcelID::MEDAL, 260},
                                                 {kPowerCube, 74},
                                                 {kAnHourLess, 5},
                                                 {ItemExcelID::ORE_RATE_1DAY, 2},
                                                 {ItemExcelID::PROTECT_8_HOURS, 1},
                                                 {ItemExcelID::ADD_COM, 2},
                                                 {ItemExcelID::ADD_ENERGY, 3}}});
  game.On(ListItems);
  game.On(ListLoose);
  game.On(ListWorn);
}

}  // namespace server
