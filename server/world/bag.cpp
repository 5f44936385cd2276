#include "server/world/bag.h"

#include "config/find.h"
#include "protocol/items.h"

namespace server {

bool TakeItems(Game& game, const std::vector<ItemUnit>& cost) {
  auto left = game.Get<Bag>().items;  // the cost may list an item twice
  for (const auto [id, num] : cost) {
    if (Find(left, id) < num) return false;
    if ((left[id] -= num) == 0) left.erase(id);
  }
  game.Get<Bag>().items = std::move(left);
  return true;
}

Lack Pay(Game& game, const Goods& goods, const std::vector<ItemUnit>& items) {
  if (!TakeItems(game, items)) return Lack::kAnItem;
  if (Charge(game, goods)) return Lack::kNothing;
  PutItems(game, items);
  return Lack::kAResource;
}

void PutItems(Game& game, const std::vector<ItemUnit>& items) {
  for (const auto [id, num] : items) {
    if (num == 0) continue;
    uint32_t& owned = game.Get<Bag>().items[id];
    owned += std::min(num, UINT32_MAX - owned);
  }
}

EquipUnit PutPiece(Bag& bag, uint32_t kind) {
  const uint64_t id = ++bag.last_piece;
  return bag.loose[id] = {.nEquipID1 = id, .nExcelID2 = kind, .nLevel3 = 1};
}

EquipUnit PutPiece(Game& game, uint32_t kind) { return PutPiece(game.Get<Bag>(), kind); }

void PushItems(Game& game, const std::vector<ItemUnit>& items) {
  if (items.empty()) return;
  PutItems(game, items);
  game.Push(GAMECMD_NEW_ITEM, STC_GAMECMD_NEW_ITEM_T{}, items);
}

std::vector<EquipUnit> PushPieces(Game& game, uint32_t kind, uint32_t num) {
  std::vector<EquipUnit> pieces;
  while (pieces.size() < num) pieces.push_back(PutPiece(game, kind));
  game.Push(GAMECMD_NEW_EQUIPMENT, STC_GAMECMD_NEW_EQUIPMENT_T{}, pieces);
  return pieces;
}

}  // namespace server
