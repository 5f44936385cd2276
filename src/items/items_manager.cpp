#include "items/items_manager.h"

#include "config/find.h"
#include "config/tables/tables.h"
#include "net/codec.h"
#include "net/request.h"
#include "shell/windows/window.h"

void ItemsManager::Start() { Send(CTS_GAMECMD_GET_ITEM_T{}); }

ItemUnit ItemsManager::GetItem(uint32_t excel_id) const { return Find(ItemMap, excel_id); }

void ItemsManager::GetItemBySort(std::vector<ItemUnit>& owned, std::vector<ItemInfo>& sold) const {
  for (const auto& [id, item] : CommonMB::tables.ItemInfo_Map) {
    if (item.UseType != kTakesTimeOff) continue;
    if (ItemMap.contains(id)) {
      owned.push_back(GetItem(id));
    } else if (CommonMB::tables.ShopInfo_Map.contains(id)) {
      sold.push_back(item);
    }
  }
}

void ItemsManager::AddItem(uint32_t excel_id, uint32_t num) {
  if (num != 0) ItemMap[excel_id] = {excel_id, GetItem(excel_id).nNum2 + num};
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

void ItemsManager::ReqItemDataRst(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_ITEM_T, ItemUnit>(body);
  if (head.nRst1 != 0) return;
  ItemMap.clear();
  for (const ItemUnit& row : rows) AddItem(row.nExcelID1, row.nNum2);
}

void ItemsManager::NewItem(Body body) {
  const auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_NEW_ITEM_T, ItemUnit>(body);
  for (const ItemUnit& row : rows) AddItem(row.nExcelID1, row.nNum2);
  PelmCmn::SendMessage(PrefabName::ItemsWin, "InitialData");
}
