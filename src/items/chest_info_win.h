// What a chest holds:  OpenWindow<ChestInfoWin>().InitialData(item);
#pragma once
#include "config/item_contents.h"
#include "items/item_card.h"
#include "shell/windows/window.h"

ItemInfo LooksOf(const ChestContent& content);  // its name and picture; the rest may be unset

class ChestInfoWin : public Window {
 public:
  static constexpr const char* kPath = "Items/ChestInfoWin";
  void InitialData(const ItemInfo& chest_info);
  void Refresh() override { item_card->Refresh(); }

  Field<ItemCard> item_card;
  Field<List> item_root;
  Field<Object> random_hint, empty_label;
  BOOST_DESCRIBE_CLASS(ChestInfoWin, (Window), (item_card, item_root, random_hint, empty_label), (),
                       ())
};

class ChestItem : public Component {
 public:
  void InitialData(const ChestContent& content);

  Field<Sprite> item_icon;
  Field<Label> name_label, num_label;
  Field<Object> random_icon;
  BOOST_DESCRIBE_CLASS(ChestItem, (), (item_icon, name_label, num_label, random_icon), (), ())
};
