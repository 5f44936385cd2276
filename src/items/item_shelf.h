// Items side by side, the highest rank first, and beside them the card of the chosen one. The bag
// and the shop each supply their own goods.
#pragma once
#include <map>

#include "items/item_card.h"

class ItemShelf : public Component {
 public:
  void ChangePanel(int32_t category);  // scrolls to the start; 0: all categories
  void RefreshData();                  // keeps the scroll position
  void Choose(uint32_t excel_id);

  Field<Scroll> shelf_scroll;
  Field<List> shelf_grid;
  Field<ShelfCard> item_card;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(ItemShelf, (), (shelf_scroll, shelf_grid, item_card, empty_label), (), ())

 protected:
  virtual std::map<uint32_t, uint32_t> Goods() const = 0;  // the number below each item

 private:
  int32_t category_ = 0;
  // Stays chosen when the last one is used up, so that one tap too many doesn't use another item.
  uint32_t chosen_ = 0;
};

class MyPropsPanel : public ItemShelf {
  BOOST_DESCRIBE_CLASS(MyPropsPanel, (ItemShelf), (), (), ())
  std::map<uint32_t, uint32_t> Goods() const override;
};

class ShopPanel : public ItemShelf {
  BOOST_DESCRIBE_CLASS(ShopPanel, (ItemShelf), (), (), ())
  std::map<uint32_t, uint32_t> Goods() const override;
};

class ShelfCell : public Component {
 public:
  void InitialData(const ItemInfo& item, uint32_t number);
  void ShowChosen(uint32_t chosen);
  void Choose();

  Field<Sprite> cell_icon;
  Field<Label> cell_label;
  BOOST_DESCRIBE_CLASS(ShelfCell, (), (Choose, cell_icon, cell_label), (), ())

 private:
  uint32_t excel_id_ = 0;
};
