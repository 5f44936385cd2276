// The windows of the items that give a new name or portrait. A successful reply closes them.
#pragma once
#include "items/item_card.h"
#include "shell/windows/window.h"

class ChangeNameWin : public Window {
 public:
  static constexpr const char* kPath = "Items/ChangeNameWin";
  void InitialCharData();
  void InitialGuildData();
  void Refresh() override { item_card->Refresh(); }
  void UseItem();

  Field<ItemCard> item_card;
  Field<TextField> new_name_input;
  BOOST_DESCRIBE_CLASS(ChangeNameWin, (Window), (UseItem, item_card, new_name_input), (), ())

 private:
  void Offer(uint32_t item, int32_t title, uint32_t type);

  uint32_t type_ = 0;  // the request's type: whose name to change
};

class ChangeHeadWin : public Window {
 public:
  static constexpr const char* kPath = "Items/ChangeHeadWin";
  void InitialData();
  void ShowDetail(Object& portrait);  // selects `portrait`
  void ChangeHead();

  Field<List> head_obj;
  BOOST_DESCRIBE_CLASS(ChangeHeadWin, (Window), (InitialData, ShowDetail, ChangeHead, head_obj), (),
                       ())

 private:
  uint32_t head_id_ = 1;
};
