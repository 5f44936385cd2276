// A tooltip for an item or a resource, shown over whatever is open until the next tap.
//
//   ItemInfoWin::OpenWindow().InitialData(excel_id);
#pragma once
#include "shell/windows/pop_up.h"

class ItemInfoWin : public PopUp {
 public:
  static constexpr const char* kPath = "Items/ItemInfoWin";
  static ItemInfoWin& OpenWindow();
  void InitialData(uint32_t excel_id);

  Field<Sprite> item_icon;
  Field<Label> name_label, desc_label;
  BOOST_DESCRIBE_CLASS(ItemInfoWin, (PopUp), (item_icon, name_label, desc_label), (), ())
};
