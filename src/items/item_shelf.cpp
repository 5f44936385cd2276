#include "items/item_shelf.h"

#include <algorithm>

#include "config/count_text.h"
#include "config/tables/tables.h"
#include "items/items_manager.h"
#include "shell/parts/rows.h"

void ItemShelf::ChangePanel(int32_t category) {
  category_ = category;
  chosen_ = 0;
  RefreshData();
  shelf_scroll->ToStart();
}

void ItemShelf::RefreshData() {
  constexpr size_t kColumns = 5, kLinesInSight = 4;
  const std::map<uint32_t, uint32_t> goods = Goods();
  std::vector<const ItemInfo*> items;
  for (const auto& [id, number] : goods) {
    const ItemInfo& item = PelmCmn::GetItemInfo(id);
    if (category_ == 0 ? item.ShowType != 0 : item.ShowType == category_) items.push_back(&item);
  }
  std::ranges::stable_sort(items, std::greater{}, &ItemInfo::RankID);
  FillRows<ShelfCell>(*shelf_grid, items, [&](ShelfCell& cell, const ItemInfo* item) {
    cell.InitialData(*item, goods.at(item->ExcelID));
  });
  empty_label->Show(items.empty());
  for (size_t n = items.size(); n != 0 && (n % kColumns != 0 || n < kColumns * kLinesInSight);
       ++n) {
    shelf_grid->AddRow("", "gap");
  }
  Choose(chosen_ == 0 && !items.empty() ? items.front()->ExcelID : chosen_);
}

void ItemShelf::Choose(uint32_t excel_id) {
  chosen_ = excel_id;
  for (const auto& child : shelf_grid->object().children()) {
    if (auto* const cell = child->Get<ShelfCell>()) cell->ShowChosen(chosen_);
  }
  item_card->object().Show(chosen_ != 0);
  item_card->InitialData(PelmCmn::GetItemInfo(chosen_));
}

std::map<uint32_t, uint32_t> MyPropsPanel::Goods() const {
  std::map<uint32_t, uint32_t> owned;
  for (const auto& [id, item] : ItemsManager::instance().ItemMap) owned[id] = item.nNum2;
  return owned;
}

std::map<uint32_t, uint32_t> ShopPanel::Goods() const {
  std::map<uint32_t, uint32_t> prices;
  for (const auto& [id, offer] : CommonMB::tables.ShopInfo_Map) prices[id] = offer.Price;
  return prices;
}

void ShelfCell::InitialData(const ItemInfo& item, uint32_t number) {
  excel_id_ = item.ExcelID;
  cell_icon->SetArt(item.IconName);
  cell_label->SetText(PelmCmn::GetNumStr(number));
}

void ShelfCell::ShowChosen(uint32_t chosen) {
  if (auto* const plate = object().Get<Sprite>()) {
    plate->SetArt(chosen == excel_id_ ? "row_on" : "row");
  }
}

void ShelfCell::Choose() {
  if (auto* const shelf = object().Above<ItemShelf>()) shelf->Choose(excel_id_);
}
