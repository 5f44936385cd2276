#pragma once

#include "protocol/equipment.h"
#include "protocol/units.h"
#include "server/world/player.h"

// The player's bag.
namespace server {

struct Bag {
  std::map<uint32_t, uint32_t> items{};   // the number of each, by item id
  std::map<uint64_t, EquipUnit> loose{};  // the pieces not worn, by id
  std::map<uint32_t, CharEquip> worn{};   // by slot
  uint64_t last_piece = 0;
};

// What `num` of something cost or give. Instead of wrapping around it stays at the highest number,
// which nobody can pay.
inline uint32_t Times(uint32_t each, uint32_t num) {
  return static_cast<uint32_t>(std::min<uint64_t>(uint64_t{each} * num, UINT32_MAX));
}

// Returns false, and takes nothing, if any item is lacking. The client must learn from the reply to
// the current request what it has lost.
bool TakeItems(Game& game, const std::vector<ItemUnit>& cost);
// Takes a price of goods and items. If either is lacking, returns which, and takes nothing.
enum class Lack { kNothing, kAnItem, kAResource };
Lack Pay(Game& game, const Goods& goods, const std::vector<ItemUnit>& items);

// Gains that the reply to the current request lists: the client adds them itself.
void PutItems(Game& game, const std::vector<ItemUnit>& items);
EquipUnit PutPiece(Game& game, uint32_t kind);  // a new piece of level 1
EquipUnit PutPiece(Bag& bag, uint32_t kind);
// Gains that the client hears of by a push.
void PushItems(Game& game, const std::vector<ItemUnit>& items);
std::vector<EquipUnit> PushPieces(Game& game, uint32_t kind, uint32_t num);

}  // namespace server
