#include "server/features/items/equipment.h"

#include "config/combat_rules.h"
#include "server/core/tables.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"

namespace server {

namespace {

const EquipInfo& EquipRow(uint32_t kind, uint32_t level) {
  return PelmCmn::GetEquipInfo(kind, level, GameTables());
}

void WearPiece(Game& game, const CTS_GAMECMD_EQUIP_EQUIPMENT_T& request) {
  using Reply = STC_GAMECMD_EQUIP_EQUIPMENT_T;
  Bag& bag = game.Get<Bag>();
  const auto found = bag.loose.extract(request.nEquipID3);
  if (found.empty()) return game.Reply(Reply{Reply::RST_NO_EQUIP});
  const auto [id, kind, level, exp] = found.mapped();
  const uint32_t slot = EquipRow(kind, level).Slot;
  const CharEquip old = std::exchange(
      bag.worn[slot],
      {.nEquipID1 = id, .nEquipType2 = slot, .nExcelID3 = kind, .nLevel4 = level, .nExp5 = exp});
  if (old.nEquipID1 != 0) {
    bag.loose[old.nEquipID1] = {old.nEquipID1, old.nExcelID3, old.nLevel4, old.nExp5};
  }
  game.Reply(Reply{Reply::RST_OK});
  ReportDeed(game, {Deed::kWoreEquipment, 1, kind, level});
}

bool AtTopLevel(const CharEquip& piece) {
  return EquipRow(piece.nExcelID3, piece.nLevel4 + 1).ExcelID == 0;
}

int32_t WhyNotFuse(const Bag& bag, const CharEquip& worn, const std::vector<uint64_t>& materials) {
  using Reply = STC_GAMECMD_FUSE_EQUIPMENT_T;
  if (AtTopLevel(worn)) return Reply::EQUIP_LEVEL_MAX;
  for (const uint64_t id : materials) {
    if (!bag.loose.contains(id)) return Reply::FUSED_EQUIP_NOT_EXISTS;
    const EquipInfo& row = EquipRow(bag.loose.at(id).nExcelID2, bag.loose.at(id).nLevel3);
    if (row.Slot != worn.nEquipType2) return Reply::EQUIP_TYPE_NOT_SAME;
    if (row.Quality > EquipRow(worn.nExcelID3, worn.nLevel4).Quality) return Reply::EQUIP_CLASS_LOW;
  }
  return Reply::RST_OK;
}

void Absorb(CharEquip& worn, const EquipUnit& material) {
  worn.nExp5 += PelmCmn::GetEquipSynthExp(material.nExcelID2, material.nLevel3, GameTables()) +
                material.nExp4;
  while (!AtTopLevel(worn) && worn.nExp5 >= EquipRow(worn.nExcelID3, worn.nLevel4 + 1).Exp) {
    worn.nExp5 -= EquipRow(worn.nExcelID3, ++worn.nLevel4).Exp;
  }
  if (AtTopLevel(worn)) worn.nExp5 = 0;
}

// Pieces that are not needed to reach the top level stay in the bag.
void FusePieces(Game& game, const CTS_GAMECMD_FUSE_EQUIPMENT_T& request) {
  using Reply = STC_GAMECMD_FUSE_EQUIPMENT_T;
  Bag& bag = game.Get<Bag>();
  const auto found = std::ranges::find(bag.worn, request.nEquipID3,
                                       [](const auto& each) { return each.second.nEquipID1; });
  if (found == bag.worn.end()) return game.Reply(Reply{Reply::EQUIP_NOT_EXISTS});
  CharEquip& worn = found->second;
  if (const int32_t why = WhyNotFuse(bag, worn, request.EquipArray5)) return game.Reply(Reply{why});
  std::vector<uint64_t> gone;
  for (const uint64_t id : request.EquipArray5) {
    if (AtTopLevel(worn) || !bag.loose.contains(id)) continue;
    Absorb(worn, bag.loose.extract(id).mapped());
    gone.push_back(id);
  }
  game.Reply(Reply{Reply::RST_OK, worn.nEquipID1, worn.nLevel4, worn.nExp5,
                   static_cast<int32_t>(gone.size()), gone});
}

}  // namespace

void AddEquipment(Game& game) {
  game.On(WearPiece);
  game.On(FusePieces);
}

}  // namespace server
