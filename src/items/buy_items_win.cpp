#include "items/buy_items_win.h"

#include "items/items_manager.h"
#include "player/player_record.h"
#include "shell/parts/buttons.h"
#include "shell/parts/spend.h"

void BuyEquipMaterialWin::InitialShopData(const ItemInfo& item_info) {
  const uint32_t id = item_info.ExcelID;
  InitialLimitShopData(
      item_info, PelmCmn::GetShopInfo(id).Price, [] { return UINT32_MAX; },
      [id](uint32_t num) { ItemsManager::instance().BuyItem(id, num); });
}

void BuyEquipMaterialWin::InitialLimitShopData(const ItemInfo& item_info, uint32_t price_of_one,
                                               std::function<uint32_t()> stock,
                                               std::function<void(uint32_t)> buy) {
  price = price_of_one;
  stock_ = std::move(stock);
  buy_ = std::move(buy);
  item_card->InitialData(item_info);
  num_chooser->on_change = [this](uint32_t) {
    has_chosen_ = true;
    ShowDiamonds();
  };
  Refresh();
  num_chooser->Set(1);
  has_chosen_ = false;
  ShowDiamonds();
}

void BuyEquipMaterialWin::ShowDiamonds() {
  const uint32_t owned = CommonData::player_online_info.Diamond;
  diamond_caption->SetText(has_chosen_ ? "Cost" : "You have");
  diamond_label->SetText(std::to_string(has_chosen_ ? Total() : owned));
  total_label->SetText(std::to_string(Total()));
  EnableButton(*buy_btn, num_chooser->count() != 0);
}

void BuyEquipMaterialWin::Refresh() {
  const uint32_t stock = stock_ ? stock_() : 0;
  if (stock == 0) return DismissPanel();
  item_card->Refresh();
  const uint32_t affordable = price == 0 ? 0 : CommonData::player_online_info.Diamond / price;
  num_chooser->SetRange(1, std::min(affordable, stock));
  ShowDiamonds();
}

void BuyEquipMaterialWin::BuyMaterial() {
  if (buy_) Spend(Total(), [this] { buy_(num_chooser->count()); });
}
