#include "items/item_card.h"

#include "config/tips.h"
#include "items/buy_items_win.h"
#include "items/chest_info_win.h"
#include "items/items_manager.h"
#include "items/workshop/workshop_win.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rewards.h"
#include "shell/parts/spend.h"

std::string OwnedText(uint32_t num) { return PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, num); }

void ItemCard::InitialData(const ItemInfo& item) {
  now_item_info = item;
  item_icon->SetArt(item.IconName);
  title_label->SetText(item.Name);
  desc_label->SetText(item.ItemDesc);
  have_label->SetText(OwnedText(ItemsManager::instance().GetItem(item.ExcelID).nNum2));
}

void ShelfCard::InitialData(const ItemInfo& item) {
  constexpr size_t kMaxContentsShown = 4;
  ItemCard::InitialData(item);
  const bool chest = item.ShowType == ItemCategory::CHESTS;
  std::vector<Reward> sure;
  for (const ChestContent& content : ContentsOf(item)) {
    if (!chest || content.random || sure.size() == kMaxContentsShown) break;
    sure.push_back({LooksOf(content).IconName, content.num});
  }
  ShowRewards(*contents, sure);
  info_btn->Show(chest);
}

void ShelfCard::ShowChestDetail() { OpenWindow<ChestInfoWin>().InitialData(now_item_info); }

// ---- in the bag

bool MyPropsItem::IsForWorkshop() const {
  return now_item_info.ExcelID == ItemExcelID::CRYSTAL ||
         now_item_info.ShowType == ItemCategory::MATERIALS;
}

void MyPropsItem::InitialData(const ItemInfo& item) {
  ShelfCard::InitialData(item);
  const bool usable = item.Use == 1;
  use_btn->object().Show(usable);
  use_btn->SetText(IsForWorkshop()                         ? "To the workshop"
                   : item.ShowType == ItemCategory::CHESTS ? "Open"
                                                           : "Use");
  EnableButton(*use_btn, ItemsManager::instance().GetItem(item.ExcelID).nNum2 != 0);
  hint_label->SetText(usable ? ""
                      : item.UseType == ItemUse::SPEED_UP
                          ? "To use it, choose Speed up on work that is under way."
                          : "It is offered wherever it is needed.");
}

void MyPropsItem::UseItem() {
  if (!IsForWorkshop()) return ItemsManager::instance().UseItem(now_item_info, false);
  const bool crystal = now_item_info.ExcelID == ItemExcelID::CRYSTAL;
  WorkshopWin::OpenAt(crystal ? WorkshopWin::PROPS_TAB : WorkshopWin::EQUIP_TAB);
}

// ---- in the shop

void ShopItem::InitialData(const ItemInfo& item) {
  ShelfCard::InitialData(item);
  diamond_num->SetText(std::to_string(PelmCmn::GetShopInfo(item.ExcelID).Price));
}

void ShopItem::BuyItem() {
  const ItemInfo& item = now_item_info;
  Spend(PelmCmn::GetShopInfo(item.ExcelID).Price, [&item] {
    if (item.ShowType == ItemCategory::MATERIALS) {
      OpenWindow<BuyEquipMaterialWin>().InitialShopData(item);
    } else if (item.ExcelID == ItemExcelID::MEDAL) {
      OpenWindow<BuyMedalWin>().InitialShopData(item);
    } else {
      ItemsManager::instance().BuyItem(item.ExcelID, 1);
    }
  });
}
