// Asks how many of an item to buy. Closes once they are bought, or when there is none left to buy.
#pragma once
#include <functional>

#include "items/item_card.h"
#include "shell/parts/count_chooser.h"
#include "shell/windows/window.h"

class BuyEquipMaterialWin : public Window {
 public:
  static constexpr const char* kPath = "Items/BuyEquipMaterialWin";
  void InitialShopData(const ItemInfo& item_info);
  // For a shop with a price and a stock of its own.
  void InitialLimitShopData(const ItemInfo& item_info, uint32_t price_of_one,
                            std::function<uint32_t()> stock, std::function<void(uint32_t num)> buy);
  void Refresh() override;
  void BuyMaterial();

  Field<ItemCard> item_card;
  Field<CountChooser> num_chooser;
  Field<Label> diamond_label;    // the player's diamonds or, once a number is chosen, its cost
  Field<Label> diamond_caption;  // says which of the two diamond_label shows
  Field<Label> total_label;      // the price to pay
  Field<Button> buy_btn;
  BOOST_DESCRIBE_CLASS(BuyEquipMaterialWin, (Window),
                       (BuyMaterial, item_card, num_chooser, diamond_label, diamond_caption,
                        total_label, buy_btn),
                       (), ())

 private:
  uint32_t Total() const { return price * num_chooser->count(); }

  void ShowDiamonds();

  uint32_t price = 0;
  bool has_chosen_ = false;  // the player has chosen a number
  std::function<uint32_t()> stock_;
  std::function<void(uint32_t num)> buy_;
};

class BuyMedalWin : public BuyEquipMaterialWin {
 public:
  static constexpr const char* kPath = "Items/BuyMedalWin";
  BOOST_DESCRIBE_CLASS(BuyMedalWin, (BuyEquipMaterialWin), (), (), ())
};
