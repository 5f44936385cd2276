#include "items/items_manager.h"

#include <algorithm>

#include "city/building_manager.h"
#include "config/find.h"
#include "config/tables/store_tables.h"
#include "config/tables/tables.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "protocol/enums.h"
#include "protocol/equipment.h"
#include "protocol/items.h"

namespace {

const EquipInfo& RowOf(const EquipUnit& piece) {
  return PelmCmn::GetEquipInfo(piece.nExcelID2, piece.nLevel3);
}

// Higher kinds first; within a kind, higher levels first.
bool EquipCompare(const EquipUnit& a, const EquipUnit& b) {
  return std::tie(a.nExcelID2, a.nLevel3) > std::tie(b.nExcelID2, b.nLevel3);
}

void PointOutNewEquipment() {
  PlayerInfoManager::instance().show_equip_warn = false;
  PlayerInfoManager::instance().RefreshEquipWarn();
}

}  // namespace

void ItemsManager::Start() {
  ReqItemData();
  ReqEquipData();
}

void ItemsManager::ReqItemData() { Send(CTS_GAMECMD_GET_ITEM_T{}); }
void ItemsManager::ReqEquipData() { Send(CTS_GAMECMD_GET_EQUIPMENT_T{}); }

// ---- items

ItemUnit ItemsManager::GetItem(uint32_t excel_id) const { return Find(ItemMap, excel_id); }

void ItemsManager::GetItemBySort(std::vector<ItemUnit>& owned, std::vector<ItemInfo>& sold) const {
  for (const auto& [id, item] : CommonMB::tables.ItemInfo_Map) {
    if (item.UseType != ItemUse::SPEED_UP) continue;
    if (ItemMap.contains(id)) {
      owned.push_back(GetItem(id));
    } else if (CommonMB::tables.ShopInfo_Map.contains(id)) {
      sold.push_back(item);
    }
  }
}

void ItemsManager::AddItem(uint32_t excel_id, uint32_t num) {
  const uint32_t owned = GetItem(excel_id).nNum2;
  ItemMap[excel_id] = {excel_id, owned + std::min(num, UINT32_MAX - owned)};
  CheckEvent(excel_id);
}

// Animates the lottery's button when there are enough points for a draw.
void ItemsManager::CheckEvent(uint32_t excel_id) {
  constexpr uint32_t kPlainDraw = 1;
  if (excel_id != ItemExcelID::DRAW_POINT) return;
  if (GetItem(excel_id).nNum2 >= PelmCmn::GetLotteryInfo(kPlainDraw).DrawPointNum) {
    BuildingManager::instance().ShowDrawAnim();
  }
}

void ItemsManager::SubItem(uint32_t excel_id, uint32_t num) {
  const auto item = ItemMap.find(excel_id);
  if (item == ItemMap.end()) return;
  if (item->second.nNum2 > num) {
    item->second.nNum2 -= num;
  } else {
    ItemMap.erase(item);
  }
}

void ItemsManager::AddItemArray(const std::vector<ItemUnit>& item_array) {
  for (const ItemUnit& item : item_array) AddItem(item.nExcelID1, item.nNum2);
}

void ItemsManager::SubItemArray(const std::vector<ItemUnit>& item_array) {
  for (const ItemUnit& item : item_array) SubItem(item.nExcelID1, item.nNum2);
}

void ItemsManager::ReqItemDataRst(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_ITEM_T, ItemUnit>(body);
  if (head.nRst1 != 0) return;
  ItemMap.clear();
  AddItemArray(rows);
}

void ItemsManager::NewItem(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_NEW_ITEM_T, ItemUnit>(body);
  AddItemArray(rows);
}

// ---- loose equipment

EquipUnit ItemsManager::GetEquip(uint64_t equip_id) const { return Find(EquipMap, equip_id); }

uint32_t ItemsManager::GetEquipNum(uint32_t excel_id) const {
  return std::ranges::count_if(EquipMap,
                               [=](const auto& each) { return each.second.nExcelID2 == excel_id; });
}

bool ItemsManager::CheckEquipInSlot(uint32_t slot) const {
  return std::ranges::any_of(EquipMap,
                             [=](const auto& each) { return RowOf(each.second).Slot == slot; });
}

EquipUnit ItemsManager::GetTopEquip(uint32_t slot, uint32_t& quality) const {
  EquipUnit best;
  quality = 0;
  for (const auto& [id, piece] : EquipMap) {
    const EquipInfo& row = RowOf(piece);
    if (row.Slot != slot || row.Quality <= quality) continue;
    best = piece;
    quality = row.Quality;
  }
  return best;
}

std::vector<EquipUnit> ItemsManager::GetEquipForSlot(uint32_t slot) const {
  std::vector<EquipUnit> pieces;
  for (const auto& [id, piece] : EquipMap) {
    if (slot == 0 || RowOf(piece).Slot == slot) pieces.push_back(piece);
  }
  std::ranges::stable_sort(pieces, EquipCompare);
  return pieces;
}

void ItemsManager::AddEquip(const EquipUnit& equip_unit) {
  if (EquipMap.emplace(equip_unit.nEquipID1, equip_unit).second) PointOutNewEquipment();
}

EquipUnit ItemsManager::SubEquip(uint64_t equip_id) {
  const EquipUnit piece = GetEquip(equip_id);
  EquipMap.erase(equip_id);
  return piece;
}

void ItemsManager::ReqEquipDataRst(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_EQUIPMENT_T, EquipUnit>(body);
  if (head.nRst1 != 0) return;
  EquipMap.clear();
  for (const EquipUnit& row : rows) EquipMap[row.nEquipID1] = row;
  PlayerInfoManager::instance().CheckEquip();
}

void ItemsManager::NewEquip(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_NEW_EQUIPMENT_T, EquipUnit>(body);
  for (const EquipUnit& row : rows) EquipMap[row.nEquipID1] = row;
  PointOutNewEquipment();
}
