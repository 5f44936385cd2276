#include "items/buy_items_win.h"

#include "items/items_manager.h"
#include "player/player_record.h"
#include "shell/parts/spend.h"

void BuyEquipMaterialWin::InitialShopData(const ItemInfo& item_info) {
  const uint32_t id = item_info.ExcelID;
  InitialLimitShopData(item_info, PelmCmn::GetShopInfo(id).Price, UINT32_MAX,
                       [id](uint32_t num) { ItemsManager::instance().BuyItem(id, num); });
}

void BuyEquipMaterialWin::InitialLimitShopData(const ItemInfo& item_info, uint32_t price_of_one,
                                               uint32_t max, std::function<void(uint32_t)> buy) {
  price = price_of_one;
  buy_ = std::move(buy);
  item_card->InitialData(item_info);
  const auto show_total = [this](uint32_t) { diamond_label->SetText(std::to_string(Total())); };
  const uint32_t affordable = price == 0 ? 0 : CommonData::player_online_info.Diamond / price;
  num_chooser->on_change = show_total;
  num_chooser->SetRange(1, std::min(affordable, max));
  num_chooser->Set(1);
  show_total(1);
}

void BuyEquipMaterialWin::BuyMaterial() {
  if (buy_) Spend(Total(), [this] { buy_(num_chooser->count()); });
}
