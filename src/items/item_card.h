// An item's picture, name and description, and how many the player has.
#pragma once
#include "config/tables/item_tables.h"
#include "shell/engine_names.h"

std::string OwnedText(uint32_t num);  // "Owned 3"

class ItemCard : public Component {
 public:
  virtual void InitialData(const ItemInfo& item);
  void Refresh() { InitialData(now_item_info); }

  Field<Sprite> item_icon;
  Field<Label> title_label, desc_label, have_label;
  BOOST_DESCRIBE_CLASS(ItemCard, (), (item_icon, title_label, desc_label, have_label), (), ())

 protected:
  ItemInfo now_item_info;
};

// The chosen item in the bag or the shop. For a chest, it also shows what is inside.
class ShelfCard : public ItemCard {
 public:
  void InitialData(const ItemInfo& item) override;
  void ShowChestDetail();

  Field<List> contents;
  Field<Object> info_btn;
  BOOST_DESCRIBE_CLASS(ShelfCard, (ItemCard), (ShowChestDetail, contents, info_btn), (), ())
};

class MyPropsItem : public ShelfCard {
 public:
  void InitialData(const ItemInfo& item) override;
  void UseItem();

  Field<Button> use_btn;
  Field<Label> hint_label;  // shown instead of the button
  BOOST_DESCRIBE_CLASS(MyPropsItem, (ShelfCard), (UseItem, use_btn, hint_label), (), ())

 private:
  bool IsForWorkshop() const;
};

class ShopItem : public ShelfCard {
 public:
  void InitialData(const ItemInfo& item) override;
  void BuyItem();

  Field<Label> diamond_num;
  BOOST_DESCRIBE_CLASS(ShopItem, (ShelfCard), (BuyItem, diamond_num), (), ())
};
